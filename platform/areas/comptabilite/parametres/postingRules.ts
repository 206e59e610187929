/*
 * Creates posting rules, adds versions to them and shapes them for reading. Both ways of writing
 * go through checkRule, which refuses a faulty definition and swaps account codes for account ids;
 * toPostingRule makes the reverse swap. Versions of a rule are separate records that share a code,
 * so replacing one means archiving it or giving it an end date.
 */
import { todayOf } from "@platform/core/calendar/todayOf";
import type { Own } from "@platform/core/own";
import {
  type AccountingPostingRule,
  expectedValues,
  fieldsOfEvent,
  type PostingRuleInput,
  postingEvents,
} from "@/modules/comptabilite/records/postingRule";
import { accounts, journals, postingRules, type StoredPostingRule } from "../books/collections";
import { journalsInOrder } from "../books/journals";
import { addDays } from "../books/periods";
import { invalidAt } from "./parseDefinition";

export const addPostingRule = (own: Own, input: PostingRuleInput) => {
  // The search ignores status, so the code of an archived rule stays taken.
  if (own(postingRules).find({ code: input.code }))
    throw invalidAt("code", `La règle ${input.code} existe déjà : changez le code, ou créez une version.`);
  return own(postingRules).add({ ...checkRule(own, input), version: 1 });
};

/** An active version replaces those before it: at once, or from its own date where that is still to come. */
export const versionPostingRule = (own: Own, { code }: StoredPostingRule, input: PostingRuleInput) => {
  if (input.code !== code) throw invalidAt("code", `Une version garde le code de sa règle, ${code}.`);
  // The check comes before any change: if it throws, the earlier versions are still as they were.
  const checked = checkRule(own, input);
  const versions = own(postingRules).where({ code });
  const lastDay = addDays(input.effectiveFrom, -1);
  // A version that is not active replaces nothing, so the current one stays in force while it is
  // prepared.
  const replaced = input.status === "active" ? versions.filter(({ status }) => status === "active") : [];
  for (const { postingRuleId, effectiveFrom, effectiveTo } of replaced) {
    // With today 10 June and a new version from 1 July, lastDay is 30 June: an open-ended version
    // begun in January stays active until then, one that ends on 15 June is left alone, and one
    // that starts on 1 July is archived. A new version from 10 June gives 9 June, already past, so
    // the earlier ones are archived at once.
    if (lastDay < todayOf(own) || lastDay < effectiveFrom)
      own(postingRules).change(postingRuleId, { status: "archived" });
    else if (effectiveTo === null || effectiveTo > lastDay)
      own(postingRules).change(postingRuleId, { effectiveTo: lastDay });
  }
  return own(postingRules).add({ ...checked, version: versions.length + 1 });
};

export const toPostingRule = (own: Own, { espaceId, ...rule }: StoredPostingRule): AccountingPostingRule => ({
  ...rule,
  lines: rule.lines.map(({ accountId, ...line }) => ({
    accountCode: own(accounts).get(accountId)?.code ?? "",
    ...line,
  })),
});

/** A faulty rule would block the operations that it matches, so it is refused when it is written. */
const checkRule = (own: Own, input: PostingRuleInput) => {
  if (!own(journals).get(input.journalId)?.active) {
    const choices = journalsInOrder(own).flatMap(({ active, journalId, code }) =>
      active ? [`${journalId} (${code})`] : [],
    );
    throw invalidAt("journalId", expectedValues(choices));
  }
  // A null end leaves the rule open-ended, and an end equal to the start makes a rule of one day.
  if (input.effectiveTo !== null && input.effectiveTo < input.effectiveFrom)
    throw invalidAt("effectiveTo", "La fin ne peut pas précéder le début.");
  checkConditions(input);
  checkAmounts(input);

  const lines = input.lines.map(({ accountCode, ...line }, index) => {
    const account = own(accounts).find({ code: accountCode, active: true, locked: false });
    if (!account)
      throw invalidAt(`lines.${index}.accountCode`, `Le compte ${accountCode} est inconnu, désactivé ou verrouillé.`);
    return { accountId: account.accountId, ...line };
  });
  return { ...input, lines };
};

const checkConditions = ({ eventCode, conditions }: PostingRuleInput) => {
  const fields = fieldsOfEvent(eventCode);
  for (const [index, { field, operator, value }] of conditions.entries()) {
    const at = `conditions.${index}`;
    if (!fields.includes(field)) throw invalidAt(`${at}.field`, expectedValues(fields));
    const isText = postingEvents[eventCode].attributes.includes(field);
    if (isText && operator !== "=" && operator !== "!=") throw invalidAt(`${at}.operator`, expectedValues(["=", "!="]));
    // The value's type must agree with the field: text for an attribute of the event, a number for
    // an amount.
    if (isText !== (typeof value === "string"))
      throw invalidAt(`${at}.value`, isText ? "Indiquez un texte." : "Indiquez un nombre.");
  }
};

const checkAmounts = ({ eventCode, lines }: PostingRuleInput) => {
  const { amounts } = postingEvents[eventCode];
  const names = Object.keys(amounts);
  // This must come first, because the balance check below counts an unknown amount as nothing.
  const unknown = lines.findIndex(({ amount }) => !names.includes(amount));
  if (unknown >= 0) throw invalidAt(`lines.${unknown}.amount`, expectedValues(names));

  // Each amount stands for a list of named parts, and the two sides must add up to the same parts.
  // If a total were made of net and tax, debiting the total and crediting net and tax separately
  // would give "net + tax" on both sides. Sorting makes the order of the lines irrelevant, and a
  // part used twice counts twice.
  const partsOn = (side: string) =>
    lines
      .flatMap((line) => (line.side === side ? (amounts[line.amount] ?? []) : []))
      .sort()
      .join(" + ") || "rien";
  const [debit, credit] = [partsOn("debit"), partsOn("credit")];
  if (debit !== credit)
    throw invalidAt("lines", `La règle n’est pas équilibrée : ${debit} au débit, ${credit} au crédit.`);
};
