import { useEffect } from "react";
import { pushApplicationRoute } from "@/core/navigation/applicationNavigation";
import { useWorkspaceRouter, useWorkspaceSearchParams } from "@/core/navigation/workspaceNavigation";
import { useEspaceActive } from "@/core/workspace/contextEspaceActive";
import { Button } from "@/ui/buttons/Button";
import { useAction } from "@/ui/data/useAction";
import { ErrorPage } from "@/ui/page/status/ErrorPage";
import { BillingFrame } from "../BillingFrame";
import type { PapiPaymentUpdate } from "../records/papiPayment";
import { returnUrlOf } from "./checkout/checkoutAddress";
import { type NoticeTexts, PaymentCard, PaymentNotice } from "./PaymentNotice";
import { clearPapiPaymentSession, type PapiPaymentSession } from "./tracking/papiPaymentSession";
import { announcePurchase, confirmationText, type PaymentState, paymentStateOf } from "./tracking/paymentState";
import { usePaymentTracker } from "./tracking/usePaymentTracker";
import { useStoredSession } from "./tracking/useStoredSession";

/** Shows the outcome of a stored payment, and leads back to where the purchase started. */
const PaiementRetourPage = () => {
  const session = useStoredSession("La référence du paiement est absente.");
  return (
    <BillingFrame title="Retour de paiement">
      {session instanceof Error ? (
        <CheckFailure error={session} />
      ) : (
        <PaymentOutcome key={session.referencePaiement} session={session} />
      )}
    </BillingFrame>
  );
};

const CheckFailure = (props: { error: Error; onRetry?: () => void }) => (
  <>
    <h1 className="sr-only">Retour de paiement</h1>
    <ErrorPage mode="banner" title="Vérification impossible" showRetry={props.onRetry !== undefined} {...props} />
  </>
);

type Screen = NoticeTexts & { button: string };

const screensFor = (update: PapiPaymentUpdate, isAnnouncedPaid: boolean): Record<PaymentState, Screen> => ({
  paid: { title: "Paiement confirmé", text: confirmationText(update), button: "Continuer" },
  provisioning: {
    title: "Paiement confirmé, activation en cours",
    text: "Le paiement est enregistré. Votre achat est en cours d’activation sécurisée.",
    loading: "Activation de l’achat",
    button: "Vérifier l’activation",
  },
  failed: {
    title: "Paiement non validé",
    text: "Le paiement n’a pas été confirmé. Aucun achat n’a été activé.",
    button: "Retour",
  },
  expired: {
    title: "Lien de paiement expiré",
    text: "Cette tentative est terminée. Aucun achat n’a été activé.",
    button: "Retour",
  },
  cancelled: {
    title: "Tentative de paiement annulée",
    text: "Cette tentative a été annulée. Aucun achat n’a été activé.",
    button: "Retour",
  },
  review: {
    title: "Paiement en cours de contrôle",
    text: "La tentative est conservée pour vérification. Aucun provisionnement supplémentaire ne sera effectué pendant ce contrôle.",
    button: "Continuer",
  },
  pending: {
    title: "Paiement en attente",
    text: isAnnouncedPaid
      ? "Le paiement a été effectué, mais sa confirmation finale est encore en cours."
      : "La confirmation finale du paiement est encore en cours.",
    button: "Vérifier à nouveau",
  },
});

const PaymentOutcome = ({ session }: { session: PapiPaymentSession }) => {
  const router = useWorkspaceRouter();
  const isAnnouncedPaid = useWorkspaceSearchParams().get("status") === "success";
  const { update, isChecking, error, tracker } = usePaymentTracker(session, {
    notFoundText: "Le paiement est introuvable.",
    failureText: "La vérification du paiement a produit une erreur non conforme.",
  });
  const state = update && paymentStateOf(update);

  const isPaid = state === "paid";
  useEffect(() => {
    if (isPaid) announcePurchase();
  }, [isPaid]);

  const { espaces } = useEspaceActive();
  const leave = useAction(async () => {
    const { referencePaiement, returnPath, espaceId } = session;
    clearPapiPaymentSession(referencePaiement);
    const espace = espaces.find((other) => other.espaceId === espaceId);
    pushApplicationRoute(router, espace ? returnUrlOf(returnPath, espace) : returnPath);
  });

  if (error) return <CheckFailure error={error} onRetry={tracker.retry} />;
  if (!update || !state || isChecking)
    return (
      <PaymentCard>
        <PaymentNotice
          state="checking"
          title="Vérification du paiement"
          loading="Vérification du paiement"
          text="Nous vérifions la confirmation du paiement."
        />
      </PaymentCard>
    );

  const { button, ...texts } = screensFor(update, isAnnouncedPaid)[state];
  const isOpen = state === "pending" || state === "provisioning";
  return (
    <PaymentCard>
      <PaymentNotice state={state} {...texts} />
      <Button look="main" onClick={isOpen ? tracker.retry : () => leave.run()}>
        {button}
      </Button>
    </PaymentCard>
  );
};

export default PaiementRetourPage;
