/*
 * Serves the posting rules over HTTP: list, creation, new version, archiving and a trial run.
 * Bodies go through parseDefinition, so a faulty definition comes back as a sentence that gives
 * the path of the fault. Stored rules pass through toPostingRule on their way out, which puts
 * account codes back in place of ids.
 */
import type { Area } from "@platform/core/area";
import { todayOf } from "@platform/core/calendar/todayOf";
import type { Own } from "@platform/core/own";
import type { RecordId } from "@platform/core/store";
import * as v from "valibot";
import { totalsOf } from "@/core/values/amounts";
import { amountField } from "@/modules/comptabilite/records/fields";
import {
  postingEventSchema,
  postingEvents,
  postingRuleDefinitionSchema,
} from "@/modules/comptabilite/records/postingRule";
import { journals, postingRules } from "../books/collections";
import { mayConfigure, mayRead } from "../scopes";
import { applyPostingRules } from "./applyPostingRules";
import { invalidAt, parseDefinition } from "./parseDefinition";
import { addPostingRule, toPostingRule, versionPostingRule } from "./postingRules";

const path = "/api/comptabilite/posting-rules";

/**
 * The version and archive routes both look the rule up here first, so an unknown id is refused
 * before anything is written.
 */
const requireRule = (own: Own, id: RecordId) =>
  own(postingRules).require(id, "Cette règle de comptabilisation n’existe pas.");

export const postingRuleRoutes: Area = ({ get, post }) => {
  get(path, mayRead, ({ own }) =>
    own(postingRules)
      .all()
      .map((rule) => toPostingRule(own, rule)),
  );

  post(path, mayConfigure, ({ own, body }) =>
    toPostingRule(own, addPostingRule(own, parseDefinition(postingRuleDefinitionSchema, body))),
  );

  post(`${path}/:id/versions`, mayConfigure, ({ own, params, body }) => {
    const rule = requireRule(own, params.id);
    return toPostingRule(own, versionPostingRule(own, rule, parseDefinition(postingRuleDefinitionSchema, body)));
  });

  // The id names one version. Other versions under the same code keep their status.
  post(`${path}/:id/archive`, mayConfigure, ({ own, params }) =>
    toPostingRule(own, own(postingRules).change(requireRule(own, params.id).postingRuleId, { status: "archived" })),
  );

  post(`${path}/simulate`, mayConfigure, ({ own, body }) => {
    const { event } = parseDefinition(v.object({ event: postingEventSchema }), body);
    // The event code decides which amounts must be given. They are checked here so that a missing
    // one is reported under its own name, before a rule tries to use it.
    for (const name of Object.keys(postingEvents[event.eventCode].amounts))
      if (!v.is(amountField, event.values[name])) throw invalidAt(`event.values.${name}`, "Indiquez un montant.");

    // An event without a date is tried against the rules as of today.
    const applied = applyPostingRules(own, event, event.date ?? todayOf(own));
    if (!applied)
      return { rule: null, message: "Aucune règle active ne correspond : l’écriture standard serait enregistrée." };
    const { code, version, journalId } = applied.rule;
    const { debit, credit, balance } = totalsOf(applied.lines);
    return {
      rule: { code, version },
      journal: own(journals).require(journalId).code,
      lines: applied.lines.map(({ account, label, ...sides }) => ({
        account: `${account.code} ${account.name}`,
        ...(label && { label }),
        ...sides,
      })),
      totalDebit: debit,
      totalCredit: credit,
      balanced: balance === 0,
    };
  });
};
