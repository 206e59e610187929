/*
 * Tests the tracker, its window and the parsing of stored sessions without a network or a browser
 * window. A helper starts a tracker on a fake socket, a fake pop-up and reads that stay unanswered
 * until a test resolves them. Tests can therefore choose the order in which events and answers
 * arrive, which is what most of them are about. Timers are fake too, so retries run on demand.
 */
import { EventEmitter } from "node:events";
import { stubBridge } from "@tests/helpers/components/stubBridge";
import { afterEach, beforeEach, expect, test, vi } from "vitest";
import { paymentsApi } from "../../paymentsApi";
import type { PapiPaymentTracking, PapiPaymentUpdate } from "../../records/papiPayment";
import { createPaymentTracker } from "./createPaymentTracker";
import { parsePapiPaymentSession } from "./papiPaymentSession";
import { paymentStateOf } from "./paymentState";

/**
 * Hoisted with the mock, which runs before the imports. The mock looks up `fake.socket` at each
 * call, so every test can put its own socket there.
 */
const fake = vi.hoisted(() => ({ socket: {} }));
vi.mock("./papiPaymentSocket", () => ({ papiPaymentSocket: () => fake.socket }));

const origin = "https://papi.test";
/**
 * Valid in every field, so that each refused variant further down fails for its own change alone.
 */
const session = {
  popupName: "brevantil-papi-payment-1",
  paymentLink: `${origin}/form`,
  referencePaiement: "A",
  trackingToken: "t".repeat(43),
  returnPath: "/tarification",
};
const pending: PapiPaymentUpdate = {
  status: "pending",
  referencePaiement: "A",
  transactionId: null,
  provider: "MVOLA",
  reviewRequired: false,
  provisioned: false,
};
/**
 * Named after the state each one is shown as, not after its status: `provisioning` is paid but not
 * yet provisioned, and `review` comes from the flag, whatever the status.
 */
const updates = {
  pending,
  provisioning: { ...pending, status: "paid" },
  paid: { ...pending, status: "paid", provisioned: true },
  failed: { ...pending, status: "failed" },
  review: { ...pending, status: "reconciling", reviewRequired: true },
} satisfies Record<string, PapiPaymentUpdate>;

beforeEach(() => void vi.useFakeTimers().stubEnv("NEXT_PUBLIC_PAPI_FORM_ORIGIN", origin));
afterEach(() => void vi.useRealTimers().unstubAllEnvs().unstubAllGlobals().restoreAllMocks());

/**
 * Starts a tracker and returns the handles to drive it. `start` calls `socket.connect` once, but
 * nothing is read until a test emits `connect` or posts a signal.
 */
const follow = () => {
  const events = new EventEmitter();
  const socket = {
    active: true,
    on: events.on.bind(events),
    // The tracker stops with `off().disconnect()`, so `off` has to return something that can be
    // disconnected.
    off: () => ({ disconnect: () => events.removeAllListeners() }),
    connect: vi.fn(),
  };
  fake.socket = socket;
  // The real `EventTarget` lets a test dispatch messages to the tracker's own listener. `open`
  // refers to `popup` before its declaration, which works because it isn't called until
  // `showWindow`.
  vi.stubGlobal("window", Object.assign(new EventTarget(), { open: () => popup }));
  const popup = { focus: () => {} };
  // Holds the resolver of each read, in order of request: `reads[0]` answers the first one.
  const reads: ((tracking: PapiPaymentTracking) => void)[] = [];
  vi.spyOn(paymentsApi, "tracking").mockImplementation(() => new Promise((resolve) => reads.push(resolve)));

  const tracker = createPaymentTracker(session);
  const stop = tracker.start();
  const state = () => paymentStateOf(tracker.get().update ?? expect.fail("No update was applied"));
  return { tracker, stop, socket, events, popup, reads, state };
};

// In the third row, `pending` arrives while `failed` is held, so it counts as outdated and is
// dropped. In the last one, `review` gives way to `provisioning`, which gives way to `paid`.
test.each<[sent: (keyof typeof updates)[], shown: string]>([
  [["paid", "provisioning", "pending", "failed"], "paid"],
  [["provisioning", "pending", "failed"], "provisioning"],
  [["failed", "pending"], "failed"],
  [["review", "provisioning", "paid"], "paid"],
])("the events %j leave the payment %s", (sent, shown) => {
  const { events, state } = follow();
  for (const name of sent) events.emit("papi:payment:updated", updates[name]);
  expect(state()).toBe(shown);
});

// The read takes turn 1 and the event raises it to 2, so the answer is dropped. For `review` this
// is the only protection, since `isOutdated` would let a pending update replace it.
test.each(["paid", "review"] as const)("the answer of an earlier read doesn’t undo the event %s", async (name) => {
  const { events, reads, state, tracker } = follow();
  events.emit("connect");
  events.emit("papi:payment:updated", updates[name]);
  reads[0]?.(pending);
  await vi.runAllTimersAsync();
  expect([reads.length, state(), tracker.get().isChecking]).toEqual([1, name, false]);
});

// The second error replaces the first: connecting starts a read, whose `notFound` answer is turned
// into a thrown error.
test("another payment’s event and an unknown payment are errors", async () => {
  const { events, reads, tracker } = follow();
  events.emit("papi:payment:updated", { ...updates.paid, referencePaiement: "B" });
  expect(tracker.get()).toMatchObject({
    update: null,
    error: { message: expect.stringContaining("ne correspond pas") },
  });
  events.emit("connect");
  reads[0]?.({ status: "notFound" });
  await vi.runAllTimersAsync();
  expect(tracker.get()).toMatchObject({ isChecking: false, error: { message: "Le paiement PAPI est introuvable." } });
});

test("only the exact signal of the tracker’s own pop-up starts a read", () => {
  const { tracker, popup, reads } = follow();
  const signal = { origin, source: popup, data: { type: "PAYMENT_STATUS" } };
  const post = (changes = {}) => window.dispatchEvent(Object.assign(new Event("message"), signal, changes));
  post();
  // No pop-up is held yet, so this null source equals the tracker's null. It is refused only
  // because a null pop-up is ruled out first.
  post({ source: null });
  tracker.showWindow();
  post({ source: {} });
  post({ origin: "https://ailleurs.test" });
  // An extra key is enough to refuse the message, even with the right type.
  post({ data: { type: "PAYMENT_STATUS", status: "paid" } });
  expect(reads).toHaveLength(0);
  post();
  expect(reads).toHaveLength(1);
});

// Two calls are expected: the one from `start` and the first retry. The second error schedules
// another retry, which `stop` clears before the timers run.
test("a refused handshake is tried again, until the tracking stops", () => {
  const { socket, events, stop } = follow();
  socket.active = false;
  events.emit("connect_error", new Error("forbidden"));
  vi.runAllTimers();
  events.emit("connect_error", new Error("forbidden"));
  stop();
  vi.runAllTimers();
  expect(socket.connect).toHaveBeenCalledTimes(2);
});

// The keys are checked first, then the reference, then each field. The return path starts with a
// slash, yet a browser would read `//ailleurs.test` as another host. The blank name fails as empty
// before its prefix is looked at.
test.each([
  [{ more: "x" }, "Le contrat de la session PAPI est invalide."],
  [{ referencePaiement: "B" }, "La session PAPI ne correspond pas au paiement demandé."],
  [{ trackingToken: "t".repeat(42) }, "Le jeton de suivi PAPI est invalide."],
  [{ paymentLink: "javascript:alert(1)" }, "L’origine du lien de paiement PAPI est invalide."],
  [{ returnPath: "//ailleurs.test" }, "Le chemin de retour PAPI est invalide."],
  [{ popupName: " " }, "La session PAPI contient un champ popupName invalide."],
])("a stored session with %j is refused", (changes, message) =>
  expect(() => parsePapiPaymentSession("A", JSON.stringify({ ...session, ...changes }))).toThrow(message),
);

// The first call succeeds with the same switch, so the error of the second can come only from the
// change of `MODE`.
test("inside the shell, a production build opens no payment window, whatever the switch says", () => {
  const { tracker } = follow();
  stubBridge();
  Object.assign(window, { browserShell: { allowsPurchases: true } });
  tracker.showWindow();
  expect(tracker.get().error).toBeNull();
  vi.stubEnv("MODE", "production");
  tracker.showWindow();
  expect(tracker.get().error?.message).toBe("Les achats ne sont pas disponibles dans cette application.");
});
