/*
 * Follows a started payment in a dialog until it succeeds or ends otherwise. The tracker supplies
 * updates, which become a payment state, and the state picks the wording, the buttons and whether
 * the dialog can be closed. A paid payment takes another route: it shows nothing, announces the
 * purchase, clears the session and leaves, with the toast as the last step.
 */
import { useEffect, useEffectEvent } from "react";
import { Button } from "@/ui/buttons/Button";
import { Modal } from "@/ui/modal/Modal";
import { ErrorPage } from "@/ui/page/status/ErrorPage";
import { showToast } from "@/ui/toasts/showToast";
import { type NoticeTexts, PaymentNotice } from "../PaymentNotice";
import { clearPapiPaymentSession } from "../tracking/papiPaymentSession";
import {
  announcePurchase,
  confirmationText,
  type PaymentState,
  paymentStateOf,
  pendingText,
} from "../tracking/paymentState";
import { usePaymentTracker } from "../tracking/usePaymentTracker";
import type { StartedPayment } from "./startPayment";

/**
 * A screen with a `loading` text counts as unfinished, and that alone keeps the dialog from being
 * closed: giving one to an outcome would remove its close button.
 */
const screens: Record<Exclude<PaymentState, "paid"> | "checking", NoticeTexts> = {
  pending: { title: "Paiement sécurisé PAPI", loading: "Suivi du paiement PAPI", text: pendingText },
  checking: {
    title: "Paiement sécurisé PAPI",
    loading: "Vérification du paiement",
    text: "Nous vérifions la confirmation du paiement.",
  },
  provisioning: {
    title: "Activation en cours",
    loading: "Activation de l’achat",
    text: "Le paiement est confirmé. Votre achat est en cours d’activation.",
  },
  failed: { title: "Paiement refusé", text: "Le paiement n’a pas été confirmé. Aucun achat n’a été activé." },
  expired: { title: "Paiement expiré", text: "Le lien de paiement a expiré. Aucun achat n’a été activé." },
  cancelled: { title: "Paiement annulé", text: "La tentative de paiement a été annulée." },
  review: {
    title: "Paiement en contrôle",
    text: "Le paiement est en cours de contrôle. Aucun provisionnement supplémentaire ne sera effectué pendant cette vérification.",
  },
};

type PapiTrackingModalProps = StartedPayment & { onPaid: () => void; onClose: () => void };

/** Follows the payment that the checkout has started. It can't be closed before the payment has an outcome. */
export const PapiTrackingModal = ({ session, paymentWindow, onPaid, onClose }: PapiTrackingModalProps) => {
  const { update, isChecking, error, tracker } = usePaymentTracker(session, {
    popup: paymentWindow,
    keepsErrorOnCheck: true,
  });
  const known = update ? paymentStateOf(update) : "pending";

  // The session is cleared before `onPaid`, which leaves the page.
  const finish = useEffectEvent(() => {
    announcePurchase();
    clearPapiPaymentSession(session.referencePaiement);
    onPaid();
  });
  // Null for the other states, so their updates don't rerun the effect below.
  const paidUpdate = known === "paid" ? update : null;
  useEffect(() => {
    if (!paidUpdate) return;
    finish();
    // Shown once the page has gone: the move to a workspace's host remounts the frame, and its toasts with it.
    return () => void showToast("success", confirmationText(paidUpdate));
  }, [paidUpdate]);
  // Comes after the hooks, and renders nothing rather than unmounting, so the effect's cleanup
  // waits for the page to go.
  if (known === "paid") return null;

  // A check in progress hides the known state, even an outcome, and so takes closing away until it
  // ends.
  const state = isChecking ? "checking" : known;
  // The title goes to the dialog, so the notice gets none and draws no second heading.
  const { title, ...texts } = screens[state];
  const hasEnded = !texts.loading;
  const close = () => {
    clearPapiPaymentSession(session.referencePaiement);
    onClose();
  };

  const actions = hasEnded ? (
    <Button look="main" onClick={close}>
      Fermer
    </Button>
  ) : (
    <>
      {state !== "provisioning" && <Button onClick={tracker.showWindow}>Afficher PAPI</Button>}
      <Button look="main" onClick={tracker.check}>
        {state === "provisioning" ? "Vérifier l’activation" : "Vérifier"}
      </Button>
    </>
  );
  return (
    <Modal open titre={title} onClose={hasEnded ? close : undefined} actions={actions}>
      <PaymentNotice state={state} {...texts} />
      <ErrorPage mode="banner" error={error} onRetry={tracker.retry} />
    </Modal>
  );
};
