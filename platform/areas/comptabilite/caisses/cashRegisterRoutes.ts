import type { Area } from "@platform/core/area";
import type { Own } from "@platform/core/own";
import { totalsOf } from "@/modules/comptabilite/records/amounts";
import type { AccountingCashRegister } from "@/modules/comptabilite/records/cashRegister";
import { todayInUtc } from "@/modules/comptabilite/records/fields";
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

/** What the books say that a cash account holds at the end of a day. */
export const cashBalanceOn = (own: Own, accountId: number, endDate: string) =>
  totalsOf(postedLines(own, { endDate }).filter((line) => line.accountId === accountId)).balance;

const toCashRegister = (own: Own, register: StoredCashRegister): AccountingCashRegister => {
  const { cashRegisterId, name, lieuId, accountId, openingDate, closingDate, actualClosingBalance } = register;
  const lieu = lieuId === null ? undefined : own(lieuRecords).get(lieuId);
  return {
    cashRegisterId,
    name,
    lieuNom: lieu?.nom ?? null,
    lieuAdresse: lieu?.adresse ?? null,
    openingBalance: cashBalanceOn(own, accountId, addDays(openingDate, -1)),
    theoreticalBalance: cashBalanceOn(own, accountId, closingDate ?? todayInUtc()),
    actualClosingBalance,
    currency: baseCurrencyOf(own),
    status: closingDate === null ? "open" : "closed",
  };
};
