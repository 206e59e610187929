import type { DemoData } from "@platform/core/area";
import { todayOf } from "@platform/core/calendar/todayOf";
import { demo } from "@platform/core/demo";
import { ownedBy } from "@platform/core/own";
import { orRefuse } from "@platform/core/refusal";
import { accounts } from "../books/collections";
import { monthsFrom } from "../books/periods";
import { addBudget } from "./budgets";
import { addReportDefinition } from "./reportDefinitions";

/** Budgets over the twelve months of the grocery’s books: the rent went past its own. */
export const pilotageDemo: DemoData = (store) => {
  const own = ownedBy(store, demo.epicerie);
  const twelveMonths = monthsFrom(todayOf(own), -11, 12);
  const planned = [
    ["Objectif de ventes", "707", 250_000_000],
    ["Réassort de la boutique", "607", 165_000_000],
    ["Loyer des locaux", "613", 1_200_000],
  ] as const;
  for (const [name, code, plannedAmount] of planned) {
    const { accountId } = orRefuse(own(accounts).find({ code }), "Ce compte n’existe pas.");
    addBudget(own, { name, accountId, plannedAmount, ...twelveMonths });
  }
  addReportDefinition(own, { name: "Livre de trésorerie", kind: "general_ledger", accountFilter: "51, 53" });
};
