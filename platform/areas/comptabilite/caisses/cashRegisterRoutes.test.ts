import { startTestPlatform } from "@tests/helpers/platformClient";
import { expect, test } from "vitest";
import { accountingApi as api } from "@/modules/comptabilite/accountingApi";
import { cashRegisters } from "../books/collections";
import { postOperation } from "../books/postOperation";

test("a count is compared with the books as they are now, and the next register opens with what was counted", async () => {
  const platform = await startTestPlatform();
  platform.become("hanta");
  const own = platform.own();
  const balances = async () =>
    (await api.cashRegisters()).flatMap((row) => [row.openingBalance, row.theoreticalBalance]);
  const before = await balances();
  // The open register comes first.
  expect(before[0]).toBe((await api.cashRegisters())[1]?.actualClosingBalance);

  for (const { openingDate, closingDate } of own(cashRegisters).all()) {
    const amount = closingDate ? 100 : 7;
    postOperation(own, {
      integration: "billingToAccounting",
      source: { sourceModule: "treasury", sourceEntityType: "receipt", sourceEntityId: amount },
      journal: "cash",
      date: closingDate ?? openingDate,
      reference: null,
      description: "Recette",
      lines: [
        { account: "cash", debit: amount },
        { account: "sales", credit: amount },
      ],
    });
  }

  expect((await balances()).map((balance, index) => balance - (before[index] ?? 0))).toEqual([0, 7, 0, 100]);
});
