import * as v from "valibot";
import { calendarDate, optionalText, recordId, requiredText, wholeNumber } from "@/core/records/inputs";
import type { Words } from "@/core/values/words";
import { metadataField } from "./fields";

export const postingEventCodes = ["invoice.issued", "payment.received"] as const;
export type PostingEventCode = (typeof postingEventCodes)[number];
export const postingEventWords = {
  "invoice.issued": "Facture émise",
  "payment.received": "Paiement reçu",
} satisfies Words<PostingEventCode>;

type PostingEventFields = {
  /** What a line may post. Each amount lists the parts that it adds up, from which a rule is known to balance. */
  amounts: Record<string, string[]>;
  /** What a condition may test besides the amounts. */
  attributes: string[];
};

export const postingEvents: Record<PostingEventCode, PostingEventFields> = {
  "invoice.issued": { amounts: { total: ["net", "tax"], net: ["net"], tax: ["tax"] }, attributes: ["partnerName"] },
  "payment.received": { amounts: { amount: ["amount"] }, attributes: ["method", "partnerName"] },
};

export const fieldsOfEvent = (eventCode: PostingEventCode) => {
  const { amounts, attributes } = postingEvents[eventCode];
  return [...Object.keys(amounts), ...attributes];
};

export const expectedValues = (values: readonly string[]) => `Valeurs possibles : ${values.join(", ")}.`;

/** A rule is typed as JSON, with no list to choose from: a refusal names the choices. */
const oneOf = <const Value extends string>(values: readonly Value[]) => v.picklist(values, expectedValues(values));

const eventValue = v.union([v.pipe(v.number(), v.finite()), v.string()], "Indiquez un nombre ou un texte.");

export const postingEventSchema = v.object({
  eventCode: oneOf(postingEventCodes),
  date: v.optional(calendarDate),
  values: v.record(v.string(), eventValue),
});
export type PostingEvent = Omit<v.InferOutput<typeof postingEventSchema>, "date">;

const conditionSchema = v.object({
  field: v.string(),
  operator: oneOf(["=", "!=", "<", "<=", ">", ">="]),
  value: eventValue,
});
export type PostingCondition = v.InferOutput<typeof conditionSchema>;

const ruleLineSchema = v.object({
  accountCode: requiredText(32),
  side: oneOf(["debit", "credit"]),
  amount: v.string(),
  label: optionalText(180),
});
export type PostingRuleLine = v.InferOutput<typeof ruleLineSchema>;

export const postingRuleDefinitionSchema = v.object({
  code: requiredText(64),
  name: requiredText(180),
  eventCode: oneOf(postingEventCodes),
  journalId: recordId(),
  /** Of the rules that match an event, the highest applies. */
  priority: v.optional(wholeNumber(0, 1_000_000), 0),
  /** All of them must hold. */
  conditions: v.nullish(v.array(conditionSchema), []),
  lines: v.pipe(
    v.array(ruleLineSchema),
    v.minLength(2, "Une règle a au moins deux lignes."),
    v.maxLength(100, "Une règle accepte 100 lignes au plus."),
  ),
  status: v.optional(oneOf(["active", "draft"]), "active"),
  effectiveFrom: calendarDate,
  effectiveTo: v.nullish(calendarDate, null),
  metadata: v.nullish(metadataField, {}),
});
export type PostingRuleInput = v.InferOutput<typeof postingRuleDefinitionSchema>;

export type AccountingPostingRuleDefinition = Omit<PostingRuleInput, "status"> & {
  status: PostingRuleInput["status"] | "archived";
};

export const postingRuleStatusWords = {
  active: ["Actif", "good"],
  draft: "Brouillon",
  archived: "Archivé",
} satisfies Words<AccountingPostingRuleDefinition["status"]>;

/** Turns a business event into journal lines. */
export type AccountingPostingRule = AccountingPostingRuleDefinition & { postingRuleId: number; version: number };
