import { expect, test } from "vitest";
import { createCallLimit } from "./limitCalls";

const path = "/auth/login";

/** The first call that is refused. */
const countUntilRefused = (emailOf: (attempt: number) => unknown) => {
  const { countCall } = createCallLimit();
  for (let attempt = 1; attempt <= 1000; attempt++)
    try {
      countCall(path, "127.0.0.1", emailOf(attempt));
    } catch {
      return attempt;
    }
  return null;
};

test.each([
  ["one account", () => "hanta@example.test", 101],
  ["one account under several spellings", (attempt: number) => `${attempt % 2 ? "H" : "h"}anta@example.test `, 101],
  ["a code, which names no account", () => undefined, 301],
  ["each account once", (attempt: number) => `${attempt}@example.test`, 301],
])("who tries %s is stopped", (_, emailOf, refused) => {
  expect(countUntilRefused(emailOf)).toBe(refused);
});
