import { type PapiPaymentUpdate, papiProviders } from "../../records/papiPayment";

export type PaymentState = "pending" | "provisioning" | "paid" | "failed" | "expired" | "cancelled" | "review";

export const paymentStateOf = ({ status, reviewRequired, provisioned }: PapiPaymentUpdate): PaymentState => {
  if (reviewRequired) return "review";
  if (status === "paid") return provisioned ? "paid" : "provisioning";
  return status === "ambiguous" || status === "reconciling" ? "pending" : status;
};

/** Whether an update can only be older than the one that is held: a payment never goes backwards. */
export const isOutdated = (update: PapiPaymentUpdate, held: PapiPaymentUpdate) => {
  const [next, current] = [paymentStateOf(update), paymentStateOf(held)];
  if (current === "paid") return true;
  if (current === "provisioning") return next !== "paid" && next !== "provisioning" && next !== "review";
  return update.status === "pending" && next === "pending" && current !== "pending" && current !== "review";
};

/** Without an update, that of an order which a promotion has made free. */
export const confirmationText = (update?: PapiPaymentUpdate) => {
  // An event's payload is applied unchecked, so its provider may be unknown.
  const label = update && papiProviders[update.provider]?.label;
  return `Le paiement ${label ? `${label} ` : ""}est confirmé et votre achat est disponible.`;
};

export const pendingText =
  "Finalisez le paiement dans la fenêtre PAPI. Brevantil recevra sa confirmation serveur même si cette page ou votre session se ferme.";

/** Tells the rest of the application that what the workspace owns has changed. */
export const announcePurchase = () => {
  for (const event of ["credits:changed", "subscription:changed", "modules:changed"])
    window.dispatchEvent(new Event(event));
};
