import { isPlainObject } from "@/core/values/isPlainObject";
import { papiPaymentFormOrigin } from "../../records/papiPayment";
import { arePurchasesAllowed } from "../arePurchasesAllowed";
import { checkPopupName, type PapiPaymentSession, savePapiPaymentSession } from "./papiPaymentSession";

/** Opens the named pop-up, or reuses it. */
export const openPapiPaymentWindow = (popupName: string, address: string) => {
  if (!arePurchasesAllowed()) throw new Error("Les achats ne sont pas disponibles dans cette application.");
  const popup = window.open(address, checkPopupName(popupName), "popup,width=500,height=700");
  if (!popup) throw new Error("La fenêtre de paiement PAPI a été bloquée par le navigateur.");
  return popup;
};

/** Saves first: no payment form is shown that a later page couldn't follow. */
export const redirectPapiPaymentWindow = (popup: Window, session: PapiPaymentSession) => {
  savePapiPaymentSession(session);
  popup.location.replace(session.paymentLink);
};

export const isPaymentStatusMessage = (data: unknown) =>
  isPlainObject(data) && Object.keys(data).join() === "type" && data.type === "PAYMENT_STATUS";

/** Whether the provider's form, in this very pop-up, says that the payment has changed. */
export const isSignalFrom = (popup: Window | null, { origin, source, data }: MessageEvent) =>
  popup !== null && source === popup && origin === papiPaymentFormOrigin() && isPaymentStatusMessage(data);
