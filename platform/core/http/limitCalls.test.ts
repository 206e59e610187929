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
  ["texts too long to keep", (attempt: number) => "a".repeat(300) + attempt, 101],
  ["a code, which names no account", () => undefined, 301],
  ["each account once", (attempt: number) => `${attempt}@example.test`, 301],
])("who tries %s is stopped", (_, emailOf, refused) => {
  expect(countUntilRefused(emailOf)).toBe(refused);
});

test("a new password allows the codes of its account again, once an hour", () => {
  const { countForAccount, forgiveAccount } = createCallLimit();
  const countAll = () => {
    for (let attempt = 1; attempt <= 100; attempt++) countForAccount("twoFactorCode", "hanta@example.test");
  };
  countAll();
  forgiveAccount("twoFactorCode", "hanta@example.test");
  countAll();
  forgiveAccount("twoFactorCode", "hanta@example.test");
  expect(countAll).toThrow("Trop de tentatives.");
});
