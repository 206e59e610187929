/*
 * Loads the checkout of a signed address and sends it down one of two paths: an amount of zero is
 * finalised at once, any other goes to the payment form. Both leave through the same guarded
 * navigation, to a destination worked out from the return path and the checkout's workspace. The
 * query cache holds the current checkout, and applying a promotion replaces it there.
 */
import { useQuery, useQueryClient } from "@tanstack/react-query";
import { useEffect, useEffectEvent, useRef, useState } from "react";
import { pushApplicationRoute, replaceApplicationRoute } from "@/core/navigation/applicationNavigation";
import { useWorkspaceRouter } from "@/core/navigation/workspaceNavigation";
import { useEspaceActive } from "@/core/workspace/contextEspaceActive";
import { useAction } from "@/ui/data/useAction";
import { LoadingBubble } from "@/ui/feedback/LoadingBubble";
import { showToast } from "@/ui/toasts/showToast";
import { paymentsApi } from "../../paymentsApi";
import { PaymentCard, PaymentNotice } from "../PaymentNotice";
import { announcePurchase, confirmationText } from "../tracking/paymentState";
import { CheckoutFailure } from "./CheckoutFailure";
import { checkoutQuery, returnDestinationOf } from "./checkoutAddress";
import { InAppPurchaseGate } from "./InAppPurchaseGate";

export const PaiementCheckout = ({ address, returnPath }: { address: URLSearchParams; returnPath: string }) => {
  const router = useWorkspaceRouter();
  const queryClient = useQueryClient();
  const { espaces, selectionStatus } = useEspaceActive();

  const queryKey = ["paiement", "checkout", address.toString()];
  // Being async, it turns the throw for a missing signed parameter into a rejection, which reaches
  // the failure screen as the query's error.
  const load = async (promoCode: string) => paymentsApi.checkout(checkoutQuery(address, promoCode));
  // Never reloaded behind the person's back: that would drop the promotion, and a failure the payment's dialog.
  const { data: checkout, error } = useQuery({
    queryKey,
    queryFn: () => load(address.get("promoCode") ?? ""),
    staleTime: Number.POSITIVE_INFINITY,
    gcTime: 0,
  });
  // Without a checkout there is no workspace to look up, so the raw path serves, which lets the
  // failure screen still go back.
  const destination = checkout
    ? returnDestinationOf(returnPath, checkout.espaceId, { espaces, isLoading: selectionStatus === "loading" })
    : returnPath;

  // Fetches again with the address's own code, not one applied since.
  const reload = () => void queryClient.resetQueries({ queryKey });
  // The new checkout is written under the unchanged key only once loaded, so a refused code leaves
  // the current one in place.
  const applyPromo = async (code: string) => void queryClient.setQueryData(queryKey, await load(code));
  // A ref, since a second call before the next render must already see it: the first departure
  // wins, whether by the back button or at the end.
  const hasLeft = useRef(false);
  const leaveWith = (navigate: typeof pushApplicationRoute) => () => {
    if (hasLeft.current || destination === null) return;
    hasLeft.current = true;
    navigate(router, destination);
  };
  const goBack = leaveWith(pushApplicationRoute);

  if (error) return <CheckoutFailure error={error} onRetry={reload} onBack={goBack} />;
  if (!checkout || destination === null) return <LoadingBubble label="Préparation du paiement" />;
  if (checkout.montant === 0) {
    // Shown again, it would be finalised again.
    const finish = leaveWith(replaceApplicationRoute);
    return <FreeCheckout token={checkout.checkoutToken} onRetry={reload} onBack={goBack} onDone={finish} />;
  }
  return <InAppPurchaseGate checkout={checkout} returnPath={returnPath} onPromoApply={applyPromo} onClose={goBack} />;
};

type FreeCheckoutProps = { token: string; onRetry: () => void; onBack: () => void; onDone: () => void };

/** A checkout that a promotion covers is finalised as soon as it is shown. */
const FreeCheckout = ({ token, onRetry, onBack, onDone }: FreeCheckoutProps) => {
  const [isDone, setIsDone] = useState(false);
  const finalize = useAction(paymentsApi.finalizeFreeCheckout, { inlineError: true, onSuccess: () => setIsDone(true) });

  // An effect event keeps `run` out of the dependencies, so that a mere rerender doesn't start
  // another finalisation.
  const start = useEffectEvent(finalize.run);
  useEffect(() => void start(token), [token]);

  // In an effect, so that an answer that comes after the page has gone leads nowhere.
  const finish = useEffectEvent(() => {
    announcePurchase();
    window.dispatchEvent(new Event("payments:changed"));
    onDone();
  });
  // `isDone` never returns to false, so the cleanup runs when the component unmounts.
  useEffect(() => {
    if (!isDone) return;
    finish();
    // Shown once the page has gone, like that of a payment.
    return () => void showToast("success", confirmationText());
  }, [isDone]);

  if (finalize.error) return <CheckoutFailure error={new Error(finalize.error)} onRetry={onRetry} onBack={onBack} />;
  return (
    <PaymentCard>
      <PaymentNotice
        state="checking"
        loading="Validation de l’offre"
        title="Validation de votre offre"
        text="La promotion couvre la totalité de la commande. Brevantil finalise directement l’achat sans passer par un prestataire de paiement."
      />
    </PaymentCard>
  );
};
