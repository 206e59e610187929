import type { DemoData } from "@platform/core/area";
import { todayOf } from "@platform/core/calendar/todayOf";
import { demo } from "@platform/core/demo";
import { ownedBy } from "@platform/core/own";
import { orRefuse } from "@platform/core/refusal";
import { subtractAmounts } from "@/core/values/amounts";
import { accountFor } from "../books/accounts";
import { cashRegisters, journals } from "../books/collections";
import { addDays, ensurePeriod, monthsFrom } from "../books/periods";
import { cashBalanceOn } from "./cashRegisterRoutes";

/** The shop’s register is counted at the end of each month. Last month it was 500 Ar short. */
export const cashRegistersDemo: DemoData = (store) => {
  const own = ownedBy(store, demo.epicerie);
  const { accountId } = accountFor(own, "cash");
  const { journalId } = orRefuse(own(journals).find({ journalCategory: "cash" }), "Le journal de caisse est absent.");
  const register = { lieuId: demo.boutique, journalId, accountId };
  const { name, startDate, endDate } = ensurePeriod(own, monthsFrom(todayOf(own), -1, 1).startDate);

  own(cashRegisters).add({
    ...register,
    name: `Caisse de la boutique, ${name.toLowerCase()}`,
    openingDate: startDate,
    closingDate: endDate,
    actualClosingBalance: subtractAmounts(cashBalanceOn(own, accountId, endDate), 500),
  });
  own(cashRegisters).add({
    ...register,
    name: "Caisse de la boutique",
    openingDate: addDays(endDate, 1),
    closingDate: null,
    actualClosingBalance: null,
  });
};
