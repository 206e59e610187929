/*
 * Runs the outboxes of conversations against a fake platform that fails on demand. The tests
 * follow the attempts that leave, with their request ids, and what stands in the field afterwards.
 * They cover refusals, a lost network and a change of the signed-in person. Outboxes are shared by
 * the whole module, so the tests reach them through `outboxOf`, by conversation id.
 */
import { beforeEach, expect, test, vi } from "vitest";
import { ApiNetworkError } from "@/core/records/apiErrors";
import type { OutgoingMessage } from "./outbox";
import { outboxOf } from "./outboxes";
import { outboxOwner } from "./outboxOwner";
import { messageOf } from "./testMessage";

vi.mock("@/ui/toasts/showToast", () => ({ showToast: vi.fn() }));

const unreachable = new ApiNetworkError(new Error("offline"));
const refused = new Error("Le message est refusé.");

/** Answers each attempt in turn; further ones succeed. */
const platform = (...failures: (Error | null)[]) => {
  const attempts: OutgoingMessage[] = [];
  const send = async (message: OutgoingMessage) => {
    attempts.push(message);
    // A null entry lets its attempt succeed, as does an empty list.
    const failure = failures.shift();
    if (failure) throw failure;
    // The id follows the number of attempts, failed ones included: a success at the second attempt
    // returns 102.
    return messageOf(100 + attempts.length, { content: message.content });
  };
  return { attempts, send };
};
/** Each attempt as its text and a letter that stands for its request id. */
const describeAttempts = (attempts: OutgoingMessage[]) => {
  const ids = [...new Set(attempts.map(({ requestId }) => requestId))];
  // Letters follow the first appearance of each id, so "A a", "A a" is one message tried twice,
  // and "B b", "B c" are two messages with the same words.
  return attempts.map(({ content, requestId }) => `${content} ${"abcdef"[ids.indexOf(requestId)]}`);
};
const isIdle = (conversationId: number) =>
  vi.waitFor(() => expect(outboxOf(conversationId).get().underway).toEqual([]));

beforeEach(() => {
  // `networkReturn` needs only the event methods of `window`.
  vi.stubGlobal("window", new EventTarget());
  // Offline, the wait for another try lasts 5 seconds, so in these tests it is the "online" event
  // that ends it, not the timer.
  vi.stubGlobal("navigator", { onLine: false });
  outboxOwner.set(1);
});

/** Types and sends each text once the one before has been taken or refused. */
test.each<[failures: (Error | null)[], texts: string[], attempts: string[]]>([
  [[refused], ["A", "A"], ["A a", "A a"]],
  [
    [refused, null, null],
    ["A", "B", "B"],
    ["A a", "B b", "B c"],
  ],
  [
    [refused, null, null],
    ["A", "B", "A"],
    ["A a", "B b", "A c"],
  ],
  [[], ["  A  ", "   "], ["A a"]],
])("after the failures %j, the texts %j leave as %j", async (failures, texts, expected) => {
  const { attempts, send } = platform(...failures);
  // A refused text keeps its id only if it is the very next one sent: in A, B, A, sending B
  // forgets the refusal and the last A gets a new id. Surrounding spaces are trimmed, and a blank
  // text sends nothing.
  for (const text of texts) {
    outboxOf(7).write(text);
    outboxOf(7).send(0, send);
    await isIdle(7);
  }
  expect(describeAttempts(attempts)).toEqual(expected);
});

test("what is written without network leaves when it is back, in order, each message under one id", async () => {
  const { attempts, send } = platform(unreachable);
  const outbox = outboxOf(7);
  for (const text of ["Un", "Deux"]) {
    outbox.write(text);
    outbox.send(40, send);
  }
  expect(outbox.get()).toMatchObject({ text: "", underway: [{ content: "Un" }, { content: "Deux" }] });
  // The doubt is set just before the outbox starts to listen for the network. An event sent
  // earlier would be missed.
  await vi.waitFor(() => expect(outbox.get().underway[0]?.isInDoubt).toBe(true));
  window.dispatchEvent(new Event("online"));
  await isIdle(7);
  expect(describeAttempts(attempts)).toEqual(["Un a", "Un a", "Deux b"]);
  // The second comes after the first, which a search for it must not find in its place.
  expect(attempts.map(({ after }) => after)).toEqual([40, 40, 102]);
});

test("a refused text goes back to its own field, before what was typed since", async () => {
  const { send } = platform(refused);
  outboxOf(7).write("Refusé");
  outboxOf(7).send(0, send);
  // Typed before the refusal is handled, as the failure only arrives in a later microtask.
  outboxOf(7).write("Suite");
  await isIdle(7);
  expect(outboxOf(7).get()).toMatchObject({ text: "Refusé\nSuite", refused: { reason: refused.message } });
  expect(outboxOf(8).get().text).toBe("");
});

test("nothing of what somebody wrote is sent or shown once another person is signed in", async () => {
  const { attempts, send } = platform(unreachable);
  const outbox = outboxOf(7);
  outbox.write("Secret");
  outbox.send(0, send);
  await vi.waitFor(() => expect(outbox.get().underway[0]?.isInDoubt).toBe(true));
  outboxOwner.set(2);
  window.dispatchEvent(new Event("online"));
  // Leaves the old delivery time to wake up and, if it still could, send again before the attempts
  // are counted.
  await new Promise((resolve) => setTimeout(resolve, 20));
  expect(attempts).toHaveLength(1);
  // The change of owner cleared the map, so this is a new outbox, not the one held above.
  expect(outboxOf(7).get()).toEqual({ text: "", underway: [], refused: null });
});
