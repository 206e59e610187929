import { expect, test } from "vitest";
import { accountBranch, accountRows } from "./accountRows";

const account = (accountId: number, code: string, parentAccountId: number | null = null) => ({
  accountId,
  code,
  parentAccountId,
});

test("accounts are listed by their codes as numbers, each at its own depth", () => {
  const chart = [account(1, "4010", 2), account(2, "401", 4), account(3, "402"), account(4, "40"), account(5, "5")];
  expect(accountRows(chart).map(({ code, depth }) => [code, depth])).toEqual([
    ["5", 0],
    ["40", 0],
    ["401", 1],
    ["402", 0],
    ["4010", 2],
  ]);
});

test("a branch holds an account and all below it, even in a cyclic hierarchy", () => {
  const chart = [
    account(1, "4456", 2),
    account(2, "445", 3),
    account(3, "44"),
    account(4, "442", 3),
    account(5, "5", 5),
  ];
  expect([3, 2, 5].map((accountId) => [...accountBranch(chart, accountId)])).toEqual([[3, 2, 4, 1], [2, 1], [5]]);
});

test.each([
  [[account(1, "1", 1)], "Le plan comptable contient une hiérarchie cyclique."],
  [[account(1, "1", 2), account(2, "2", 3), account(3, "3", 2)], "Le plan comptable contient une hiérarchie cyclique."],
  [[account(1, "1", 2), account(2, "2", 9)], "Le compte parent 9 est introuvable."],
])("a broken hierarchy is refused (%#)", (chart, sentence) => {
  expect(() => accountRows(chart)).toThrow(sentence);
});
