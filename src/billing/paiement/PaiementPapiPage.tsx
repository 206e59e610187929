import { useEffect } from "react";
import { pushApplicationRoute } from "@/core/navigation/applicationNavigation";
import { useWorkspaceRouter } from "@/core/navigation/workspaceNavigation";
import { Button } from "@/ui/buttons/Button";
import { ErrorPage } from "@/ui/page/status/ErrorPage";
import { BillingFrame } from "../BillingFrame";
import type { PapiPaymentUpdate } from "../records/papiPayment";
import { PaymentCard, PaymentNotice } from "./PaymentNotice";
import { clearPapiPaymentSession, type PapiPaymentSession } from "./tracking/papiPaymentSession";
import { pendingText } from "./tracking/paymentState";
import { usePaymentTracker } from "./tracking/usePaymentTracker";
import { useStoredSession } from "./tracking/useStoredSession";

const title = "Paiement sécurisé PAPI";

/** Follows a stored payment that is still open, then hands over to the return page. */
const PaiementPapiPage = () => {
  const session = useStoredSession("La référence du paiement PAPI est absente.");
  return (
    <BillingFrame title={title}>
      {session instanceof Error ? (
        <TrackingCard error={session} />
      ) : (
        <OpenPayment key={session.referencePaiement} session={session} />
      )}
    </BillingFrame>
  );
};

const outcomeOf = ({ status, reviewRequired }: PapiPaymentUpdate) => {
  if (status === "paid") return "success";
  return status !== "pending" || reviewRequired ? "failure" : null;
};

const OpenPayment = ({ session }: { session: PapiPaymentSession }) => {
  const router = useWorkspaceRouter();
  const { update, error, tracker } = usePaymentTracker(session);
  const reference = session.referencePaiement;
  const outcome = update && outcomeOf(update);

  useEffect(() => {
    if (!outcome) return;
    tracker.closeWindow();
    pushApplicationRoute(router, `/paiement/retour?status=${outcome}&reference=${encodeURIComponent(reference)}`);
  }, [outcome, reference, router, tracker]);

  const quit = () => {
    clearPapiPaymentSession(reference);
    tracker.closeWindow();
    router.push("/espace/facturation-credits");
  };
  return <TrackingCard error={error} onRetry={tracker.retry} onShow={tracker.showWindow} onQuit={quit} />;
};

/** Without a stored payment there is nothing to do. */
type TrackingCardProps = { error: Error | null; onRetry?: () => void; onShow?: () => void; onQuit?: () => void };

const TrackingCard = ({ error, onRetry, onShow, onQuit }: TrackingCardProps) => (
  <PaymentCard>
    <PaymentNotice state="pending" title={title} text={pendingText} loading="Suivi du paiement PAPI" />
    <ErrorPage mode="banner" error={error} showRetry={onRetry !== undefined} onRetry={onRetry} />
    <Button look="main" disabled={!onShow} onClick={onShow}>
      Afficher la fenêtre PAPI
    </Button>
    <Button disabled={!onQuit} onClick={onQuit}>
      Quitter le suivi
    </Button>
  </PaymentCard>
);

export default PaiementPapiPage;
