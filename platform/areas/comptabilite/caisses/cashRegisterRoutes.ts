import type { Area } from "@platform/core/area";
import { todayOf } from "@platform/core/calendar/todayOf";
import type { Own } from "@platform/core/own";
import { sumAmounts, totalsOf } from "@/core/values/amounts";
import type { AccountingCashRegister } from "@/modules/comptabilite/records/cashRegister";
import { lieuRecords } from "../../workspace/lieux";
import { postedLines } from "../books/balances";
import { cashRegisters, type StoredCashRegister } from "../books/collections";
import { addDays } from "../books/periods";
import { baseCurrencyOf } from "../books/settings";
import { mayRead } from "../scopes";

export const cashRegisterRoutes: Area = ({ get }) =>
  get("/api/comptabilite/treasury/cash-registers", mayRead, ({ own }) =>
    own(cashRegisters)
      .all()
      .sort((one, other) => other.openingDate.localeCompare(one.openingDate))
      .map((register) => toCashRegister(own, register)),
  );

/** What a till should hold at the end of a day: what was last counted in it, and what the books have moved since. */
export const cashBalanceOn = (own: Own, accountId: number, endDate: string) => {
  const counted = own(cashRegisters)
    .where((register) => register.accountId === accountId && register.closingDate !== null)
    .filter(({ closingDate }) => (closingDate ?? "") <= endDate)
    .sort((one, other) => one.openingDate.localeCompare(other.openingDate))
    .at(-1);
  const startDate = counted?.closingDate ? addDays(counted.closingDate, 1) : undefined;
  return sumAmounts([counted?.actualClosingBalance ?? 0, movedIn(own, accountId, { startDate, endDate })]);
};

const movedIn = (own: Own, accountId: number, span: Parameters<typeof postedLines>[1]) =>
  totalsOf(postedLines(own, span).filter((line) => line.accountId === accountId)).balance;

const toCashRegister = (own: Own, register: StoredCashRegister): AccountingCashRegister => {
  const { cashRegisterId, name, lieuId, accountId, openingDate, closingDate, actualClosingBalance } = register;
  const lieu = lieuId === null ? undefined : own(lieuRecords).get(lieuId);
  const openingBalance = cashBalanceOn(own, accountId, addDays(openingDate, -1));
  const moved = movedIn(own, accountId, { startDate: openingDate, endDate: closingDate ?? todayOf(own) });
  return {
    cashRegisterId,
    name,
    lieuNom: lieu?.nom ?? null,
    lieuAdresse: lieu?.adresse ?? null,
    openingBalance,
    theoreticalBalance: sumAmounts([openingBalance, moved]),
    closingDate,
    actualClosingBalance,
    currency: baseCurrencyOf(own),
    status: closingDate === null ? "open" : "closed",
  };
};
