import * as v from "valibot";
import { optionalText, recordId, requiredText } from "@/core/records/inputs";
import type { Words } from "@/core/values/words";
import { amount, productCatalogSchema } from "./articleCatalog";

export const articleTypes = ["stockable", "consumable", "service"] as const;
export type ArticleType = (typeof articleTypes)[number];

export const articleTypeWords = {
  stockable: "Stockable",
  consumable: "Consommable",
  service: "Service",
} satisfies Words<ArticleType>;

/** A product or a service. */
export type Article = {
  id: number;
  name: string;
  sku: string;
  reference: string | null;
  barcode: string | null;
  articleType: ArticleType;
  categoryId: number | null;
  unitId: number | null;
  salePrice: number;
  costPrice: number;
  saleDescription: string | null;
  purchaseDescription: string | null;
  active: boolean;
  imageUrl?: string | null;
  salesTaxId?: number | null;
  /** False forbids the article on a sale line. */
  sellable?: boolean;
};

/** The body that creates or changes an article. A picker's shorter body leaves out what is optional here. */
export const articlePayloadSchema = v.object({
  name: requiredText(180),
  sku: requiredText(80),
  reference: optionalText(120),
  barcode: optionalText(96),
  categoryId: v.optional(recordId()),
  unitId: v.optional(v.nullable(recordId())),
  articleType: v.picklist(articleTypes),
  salePrice: amount,
  costPrice: amount,
  saleDescription: optionalText(4000),
  purchaseDescription: optionalText(4000),
  active: v.optional(v.boolean(), true),
  catalog: v.optional(productCatalogSchema),
});
export type ArticlePayload = v.InferInput<typeof articlePayloadSchema>;

export type ArticleUnit = { id: number; code: string; name: string };

export const articleUnitPayloadSchema = v.strictObject({
  code: v.pipe(v.string(), v.trim(), v.regex(/^[A-Z0-9_]{1,32}$/)),
  name: requiredText(120),
  category: v.nullable(requiredText(80)),
  ratio: v.pipe(v.number(), v.gtValue(0), v.maxValue(1e9)),
});
export type ArticleUnitPayload = v.InferOutput<typeof articleUnitPayloadSchema>;

export type ProductCategory = ProductCategoryPayload & {
  categoryId: number;
  /** A `system` category is never edited or archived. */
  categoryType: "system" | "imported" | "custom";
  active: boolean;
};

export const productCategoryPayloadSchema = v.object({
  name: requiredText(120),
  code: v.pipe(
    v.string(),
    v.trim(),
    v.regex(
      /^[A-Z0-9](?:[A-Z0-9_]{0,62}[A-Z0-9])?$/,
      "Saisissez 1 à 64 majuscules, chiffres ou « _ », sans « _ » au début ni à la fin.",
    ),
  ),
  description: optionalText(2000),
  parentId: v.nullable(recordId()),
});
export type ProductCategoryPayload = v.InferOutput<typeof productCategoryPayloadSchema>;
