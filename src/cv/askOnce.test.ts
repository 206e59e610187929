/*
 * Gives `askOnce` a sender that loses its first two answers, then compares the request ids that
 * the sender received.
 */
import { expect, test } from "vitest";
import { ApiNetworkError } from "@/core/records/apiErrors";
import { askOnce } from "./askOnce";

test("only the same question keeps its id, until it is answered", async () => {
  const ids: string[] = [];
  const ask = askOnce(async (question: string, requestId: string) => {
    ids.push(requestId);
    if (ids.length < 3) throw new ApiNetworkError(null, true);
    return question;
  });
  await expect(ask("Reformuler")).rejects.toThrow("ne sera pas débitée deux fois");
  await expect(ask("Nouvelle version")).rejects.toThrow();
  expect(await ask("Nouvelle version")).toBe("Nouvelle version");
  await ask("Nouvelle version");
  // Four calls make three ids: the third call reuses the second's, and the fourth gets a new one
  // because its question was answered by then.
  const [first, changed, again, next] = ids;
  expect(again).toBe(changed);
  expect(new Set([first, changed, next]).size).toBe(3);
});
