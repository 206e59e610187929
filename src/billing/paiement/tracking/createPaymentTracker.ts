import { createBackoff } from "@/core/realtime/createBackoff";
import { createStore } from "@/core/session/createStore";
import { toError } from "@/core/session/toError";
import { paymentsApi } from "../../paymentsApi";
import { type PapiPaymentUpdate, paymentUpdatedEvent } from "../../records/papiPayment";
import type { PapiPaymentSession } from "./papiPaymentSession";
import { papiPaymentSocket } from "./papiPaymentSocket";
import { isSignalFrom, openPapiPaymentWindow } from "./papiPaymentWindow";
import { isOutdated } from "./paymentState";

export type TrackerOptions = {
  /** The pop-up that already shows the payment form. */
  popup?: Window | null;
  /** Only the connection clears an error: a manual check that succeeds doesn't prove that it is back. */
  keepsErrorOnCheck?: boolean;
  notFoundText?: string;
  /** The text for a thrown value that isn't an error. */
  failureText?: string;
};

type Tracking = { update: PapiPaymentUpdate | null; isChecking: boolean; error: Error | null };

/** Follows one payment through its connection, its pop-up's signal and manual checks, in whatever order they answer. */
export const createPaymentTracker = (session: PapiPaymentSession, options: TrackerOptions = {}) => {
  const {
    notFoundText = "Le paiement PAPI est introuvable.",
    failureText = "Le suivi du paiement PAPI a produit une erreur non conforme.",
  } = options;
  const { referencePaiement, trackingToken } = session;
  const store = createStore<Tracking>({ update: null, isChecking: false, error: null });
  const change = (changes: Partial<Tracking>) => store.set({ ...store.get(), ...changes });
  const fail = (error: unknown) => change({ error: toError(error, failureText) });

  let popup = options.popup ?? null;
  /** Grows with each read and each event: the answer of a read that one of them has overtaken is dropped. */
  let turn = 0;

  const apply = (update: PapiPaymentUpdate | null, clearsError = true) => {
    if (update?.referencePaiement !== referencePaiement)
      return fail(new Error("La mise à jour PAPI ne correspond pas au paiement suivi."));
    const held = store.get().update;
    if (clearsError) change({ error: null });
    if (held && isOutdated(update, held)) return;
    turn += 1;
    change({ update, isChecking: false });
  };

  const read = async (clearsError: boolean) => {
    const ownTurn = ++turn;
    change({ isChecking: true });
    try {
      const tracking = await paymentsApi.tracking(referencePaiement, trackingToken);
      if (tracking.status === "notFound") throw new Error(notFoundText);
      if (ownTurn === turn) apply(tracking, clearsError);
    } catch (error) {
      if (ownTurn === turn) fail(error);
    }
    if (ownTurn === turn) change({ isChecking: false });
  };
  const check = () => read(!options.keepsErrorOnCheck);

  /** Returns the function that stops following. */
  const start = () => {
    const socket = papiPaymentSocket(referencePaiement, trackingToken);
    const backoff = createBackoff();
    let retry: ReturnType<typeof setTimeout> | undefined;
    // The client retries a broken connection by itself, but not one that the server has refused or ended.
    const retryIfRefused = () => {
      if (!socket.active) retry = setTimeout(() => socket.connect(), backoff.takeDelay());
    };
    const onMessage = (message: MessageEvent) => {
      if (isSignalFrom(popup, message)) void check();
    };

    socket.on("connect", () => {
      backoff.noteConnection();
      void read(true);
    });
    socket.on("connect_error", (cause) => {
      fail(new Error("La connexion au suivi du paiement est interrompue. Elle reprendra automatiquement.", { cause }));
      retryIfRefused();
    });
    socket.on("disconnect", retryIfRefused);
    socket.on(paymentUpdatedEvent, (update) => apply(update));
    window.addEventListener("message", onMessage);
    socket.connect();

    return () => {
      clearTimeout(retry);
      window.removeEventListener("message", onMessage);
      socket.off().disconnect();
    };
  };

  return {
    get: store.get,
    subscribe: store.subscribe,
    start,
    check,
    /** After a failure: a new check, whose success proves that all is well again. */
    retry: () => {
      change({ error: null });
      void check();
    },
    showWindow: () => {
      try {
        popup = openPapiPaymentWindow(session.popupName, session.paymentLink);
        popup.focus();
        change({ error: null });
      } catch (error) {
        fail(error);
      }
    },
    closeWindow: () => popup?.close(),
  };
};
