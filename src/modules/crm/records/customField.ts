import * as v from "valibot";
import type { Words } from "@/core/values/words";
import { boundedText } from "./fields";

export const crmCustomFieldKinds = ["text", "number", "boolean", "date", "select"] as const;
export type CrmCustomFieldKind = (typeof crmCustomFieldKinds)[number];

export const crmCustomFieldKindWords = {
  text: "Texte",
  number: "Nombre",
  boolean: "Booléen",
  date: "Date",
  select: "Liste",
} satisfies Words<CrmCustomFieldKind>;

export const mostCustomFields = 50;

const fieldKey = v.pipe(
  v.string(),
  v.regex(/^[a-z][a-z0-9_]{0,47}$/, "Commencez par une minuscule, puis utilisez des minuscules, des chiffres ou _."),
);

export const crmCustomFieldInputSchema = v.object({
  key: fieldKey,
  label: boundedText(2, 100),
  kind: v.picklist(crmCustomFieldKinds),
  /** The choices of a select. */
  options: v.pipe(
    v.array(v.pipe(v.string(), v.trim(), v.nonEmpty())),
    v.check(
      (options) => options.length <= 30 && options.every((option) => option.length <= 80),
      "Utilisez au maximum 30 choix de 80 caractères.",
    ),
  ),
});
export type CrmCustomFieldInput = v.InferOutput<typeof crmCustomFieldInputSchema>;

export type CrmCustomFieldDefinition = CrmCustomFieldInput & { id: number };

const fieldValue = v.union([
  v.pipe(v.string(), v.maxLength(2000, "Ce champ accepte 2000 caractères au plus.")),
  v.pipe(v.number(), v.finite()),
  v.boolean(),
  v.null(),
]);

export const crmCustomFieldValuesSchema = v.pipe(
  v.record(fieldKey, fieldValue),
  v.maxEntries(mostCustomFields, "50 champs au maximum"),
);
export type CrmCustomFieldValues = v.InferOutput<typeof crmCustomFieldValuesSchema>;
