import * as v from "valibot";
import { fullDate, optionalId, requiredText } from "@/core/records/inputs";
import { hasFourDecimalsAtMost } from "@/core/values/amounts";
import type { Words } from "@/core/values/words";
import { metadataField } from "./fields";

export const taxTypes = ["sales", "purchase", "withholding", "exempt", "custom"] as const;
export const taxTypeWords = {
  sales: "Vente",
  purchase: "Achat",
  withholding: "Retenue à la source",
  exempt: "Exonérée",
  custom: "Autre",
} satisfies Words<(typeof taxTypes)[number]>;

export const calculationMethodWords = { percentage: "Pourcentage" } satisfies Words;
export const roundingMethodWords = { line: "par ligne", document: "par document" } satisfies Words;

/** Sent as typed: the platform trims it. */
const codeOrName = (longest: number) =>
  v.pipe(
    v.string(),
    v.regex(/\S/, "Le code et le nom sont obligatoires."),
    v.maxLength(longest, `Ce champ accepte ${longest} caractères au plus.`),
  );

export const taxInputSchema = v.object({
  code: codeOrName(32),
  name: codeOrName(120),
  taxType: v.picklist(taxTypes, "Type de taxe invalide."),
  rate: v.pipe(
    v.number("Saisissez un taux."),
    v.minValue(0, "Le taux ne peut pas être négatif."),
    v.maxValue(100, "Le taux ne peut pas dépasser 100 %."),
    v.check(hasFourDecimalsAtMost, "Un taux a quatre décimales au plus."),
  ),
  calculationMethod: requiredText(32),
  roundingMethod: requiredText(32),
  collectedAccountId: optionalId,
  deductibleAccountId: optionalId,
  payableAccountId: optionalId,
  active: v.boolean(),
  effectiveFrom: fullDate,
  effectiveTo: v.nullable(fullDate),
  metadata: metadataField,
});
export type TaxInput = v.InferOutput<typeof taxInputSchema>;
export type AccountingTax = TaxInput & { taxId: number };

export const emptyTaxForm = (today: string): TaxInput => ({
  code: "",
  name: "",
  taxType: "sales",
  rate: 0,
  calculationMethod: "percentage",
  roundingMethod: "document",
  collectedAccountId: null,
  deductibleAccountId: null,
  payableAccountId: null,
  active: true,
  effectiveFrom: today,
  effectiveTo: null,
  metadata: {},
});
