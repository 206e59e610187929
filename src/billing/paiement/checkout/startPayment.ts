/*
 * Starts a payment from a checkout token. A blank pop-up opens first, then the server initializes
 * the payment, and its answer, joined to the return path and the workspace, becomes the session
 * handed back with the window. One random id both names the pop-up and identifies the
 * initialization. A failure after the opening closes the pop-up and is thrown again to the caller.
 */
import { paymentsApi } from "../../paymentsApi";
import type { PapiProvider } from "../../records/papiPayment";
import { type PapiPaymentSession, papiPopupName, savePapiPaymentSession } from "../tracking/papiPaymentSession";
import { openPapiPaymentWindow, redirectPapiPaymentWindow } from "../tracking/papiPaymentWindow";

type PaymentStart = {
  checkoutToken: string;
  provider: PapiProvider;
  /** Where the purchase began, and in which workspace. */
  returnPath: string;
  espaceId: number | null;
};

export type StartedPayment = { session: PapiPaymentSession; paymentWindow: Window };

/** Opens the pop-up before any request, while the browser still counts the press, then sends it to the payment form. */
export const startPayment = async ({
  checkoutToken,
  provider,
  returnPath,
  espaceId,
}: PaymentStart): Promise<StartedPayment> => {
  const initializationId = crypto.randomUUID();
  const popupName = papiPopupName(initializationId);
  const paymentWindow = openPapiPaymentWindow(popupName, "about:blank");
  try {
    const answer = await paymentsApi.initialize({ checkoutToken, initializationId, provider });
    const { paymentLink, referencePaiement, trackingToken } = answer;
    const session = { popupName, paymentLink, referencePaiement, trackingToken, returnPath, espaceId };
    // There is no form to show here, but the session is still saved by hand, because the redirect
    // that would have saved it is skipped.
    if (answer.status === "paid" || paymentWindow.closed) {
      savePapiPaymentSession(session);
      paymentWindow.close();
    } else redirectPapiPaymentWindow(paymentWindow, session);
    return { session, paymentWindow };
  } catch (error) {
    paymentWindow.close();
    throw error;
  }
};
