/*
 * Adds one sample posting rule to the demo space through addPostingRule, so it passes the same
 * checks as a rule typed by a user. The journals and accounts that it names must already be in the
 * store, or the call throws.
 */
import type { DemoData } from "@platform/core/area";
import { todayOf } from "@platform/core/calendar/todayOf";
import { demo } from "@platform/core/demo";
import { ownedBy } from "@platform/core/own";
import { orRefuse } from "@platform/core/refusal";
import { journals } from "../books/collections";
import { addPostingRule } from "./postingRules";

export const postingRulesDemo: DemoData = (store) => {
  const own = ownedBy(store, demo.epicerie);
  // Both lines post the same amount on opposite sides, which is what lets the rule pass the
  // balance check.
  addPostingRule(own, {
    code: "GROS-REGLEMENT",
    name: "Gros règlements hors espèces, en attente du relevé bancaire",
    eventCode: "payment.received",
    journalId: orRefuse(own(journals).find({ code: "BQ" }), "Le journal de banque est absent.").journalId,
    priority: 10,
    conditions: [
      { field: "method", operator: "!=", value: "cash" },
      { field: "amount", operator: ">=", value: 5_000_000 },
    ],
    lines: [
      { accountCode: "471", side: "debit", amount: "amount", label: "À rapprocher du relevé" },
      { accountCode: "411", side: "credit", amount: "amount", label: null },
    ],
    status: "active",
    effectiveFrom: todayOf(own),
    effectiveTo: null,
    metadata: {},
  });
};
