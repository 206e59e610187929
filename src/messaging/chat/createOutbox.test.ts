/*
 * Drives the outbox with send functions whose answers the tests control. The first test runs
 * random sequences of typing, sending and answers, and after each step compares the typed words
 * with those stored, waiting or in the field. The other two cover a sign-out during a send, and
 * the request id of a text that came back.
 */
import fc from "fast-check";
import { expect, test } from "vitest";
import { closeDocuments } from "@/core/session/openDocuments";
import { createOutbox, type OutgoingMessage } from "./createOutbox";

const events = fc.array(fc.constantFrom("type", "enter", "answer", "refuse", "loseAnswer"), { maxLength: 30 });

test("whatever fails, each word is stored or still there to be sent, in its order, and only a lost answer can store it twice", async () => {
  const property = fc.asyncProperty(events, async (steps) => {
    const outbox = createOutbox();
    const stored = new Map<string, string>();
    const words: string[] = [];
    // The one message in flight, with the function that answers it.
    let sent: (OutgoingMessage & { answer: (isStored: boolean) => void }) | null = null;
    const send = (message: OutgoingMessage) =>
      new Promise<boolean>((answer) => {
        // Fails if a second message leaves before the first is answered.
        expect(sent).toBe(null);
        sent = { ...message, answer };
      });
    const settle = async (isStored: boolean, isAnswered: boolean) => {
      const message = sent;
      sent = null;
      // Keyed by request id, so a text sent again under its former id counts once, as on a
      // platform that recognises the id.
      if (isStored && message) stored.set(message.requestId, message.content);
      message?.answer(isAnswered);
      // Lets the outbox act on the answer, and perhaps send its next message, before the next
      // step.
      await Promise.resolve();
      await Promise.resolve();
    };
    for (const step of steps) {
      if (step === "type") {
        const { text } = outbox.get();
        // Numbered words (w0, w1, …) are all different, so a loss, a repeat or a swap shows in the
        // comparison.
        words.push(`w${words.length}`);
        outbox.write(`${text} ${words.at(-1)}`);
      }
      if (step === "enter") outbox.submit(send);
      if (step === "answer") await settle(true, true);
      if (step === "refuse") await settle(false, false);
      if (step === "loseAnswer") await settle(true, false);
      const { text, waiting } = outbox.get();
      // Stored, waiting, then the field: this is the order of typing, because a failed message
      // goes back before the newer text.
      const texts = [...stored.values(), ...waiting.map(({ content }) => content), text];
      const found = texts.join(" ").split(" ").filter(Boolean);
      // After type, enter and loseAnswer, w0 is both stored and back in the field. The set drops
      // such repeats but keeps the order of first appearance; without a lost answer, no repeat is
      // accepted.
      expect(steps.includes("loseAnswer") ? [...new Set(found)] : found).toEqual(words);
    }
  });
  await fc.assert(property, { numRuns: 500 });
});

test("after a sign-out nothing more leaves, and the person finds it again", async () => {
  const outbox = createOutbox();
  const answers: ((isStored: boolean) => void)[] = [];
  for (const text of ["Oui", "Non"]) {
    outbox.write(text);
    outbox.submit(() => new Promise((resolve) => answers.push(resolve)));
  }
  closeDocuments();
  closeDocuments();
  // The answer comes after the text was taken back. The outbox sees that its first waiting message
  // is no longer the one it sent, and stops, so "Non" never leaves.
  answers[0]?.(true);
  await Promise.resolve();
  expect([answers.length, outbox.get().text]).toEqual([1, "Oui Non "]);
});

test("after a failure, a text keeps its id until somebody types", async () => {
  const outbox = createOutbox();
  const sent: OutgoingMessage[] = [];
  const fail = async (message: OutgoingMessage) => {
    sent.push(message);
    return false;
  };
  const submit = async () => {
    outbox.submit(fail);
    await Promise.resolve();
    await Promise.resolve();
  };
  outbox.write("Merci");
  await submit();
  await submit();
  // Any write drops the former id, even when the same word is typed again afterwards.
  outbox.write("");
  outbox.write("Merci");
  await submit();
  const [first, again, anew] = sent.map(({ requestId }) => requestId);
  expect([again === first, anew === first]).toEqual([true, false]);
});
