import * as v from "valibot";
import { recordId, requiredText } from "@/core/records/inputs";
import type { ArticleType } from "./article";
import type { FiscalTax } from "./fiscal";
import type { BusinessPartner, PartnerType } from "./partner";

export const largestAmount = 1e12;
export const amount = v.pipe(v.number(), v.minValue(0), v.maxValue(largestAmount, "Ce nombre est trop élevé."));

const integerOrNull = (lowest: number, highest = Number.MAX_SAFE_INTEGER) =>
  v.nullable(v.pipe(v.number(), v.integer(), v.minValue(lowest), v.maxValue(highest)));

const attributes = v.record(requiredText(80), requiredText(2000));

const detailsSchema = v.strictObject({
  brand: v.nullable(requiredText(120)),
  weightKg: v.nullable(amount),
  lengthCm: v.nullable(amount),
  widthCm: v.nullable(amount),
  heightCm: v.nullable(amount),
  /** Null for the workspace's default, like the next one. */
  salesTaxId: v.nullable(recordId()),
  purchaseTaxId: v.nullable(recordId()),
  sellable: v.boolean(),
  purchasable: v.boolean(),
  attributes,
});
export type ArticleCatalogDetails = v.InferOutput<typeof detailsSchema>;

const typeDetailsSchema = v.variant("type", [
  v.strictObject({
    type: v.literal("stockable"),
    trackingMode: v.picklist(["none", "serial", "lot"]),
    warrantyMonths: integerOrNull(0, 1200),
  }),
  v.strictObject({ type: v.literal("consumable"), lotTracking: v.boolean(), shelfLifeDays: integerOrNull(1, 36_500) }),
  v.strictObject({
    type: v.literal("service"),
    billingMode: v.picklist(["flat", "hour", "day", "session"]),
    durationMinutes: integerOrNull(1, 525_600),
    deliveryMode: v.picklist(["onsite", "remote", "hybrid"]),
    scope: v.nullable(requiredText(2000)),
  }),
]);
export type ArticleTypeDetails = v.InferOutput<typeof typeDetailsSchema>;

const variantSchema = v.strictObject({
  /** Absent until the variant is saved. */
  id: v.optional(recordId()),
  label: requiredText(160),
  sku: requiredText(80),
  barcode: v.nullable(requiredText(96)),
  salePrice: amount,
  costPrice: amount,
  attributes,
  active: v.boolean(),
});
export type ArticleVariant = v.InferOutput<typeof variantSchema>;

const supplierSchema = v.strictObject({
  /** The link's own id, absent until it is saved. */
  id: v.optional(recordId()),
  partnerId: recordId(),
  supplierSku: v.nullable(requiredText(80)),
  purchasePrice: v.nullable(amount),
  leadTimeDays: integerOrNull(0),
  preferred: v.boolean(),
});
export type ArticleSupplier = v.InferOutput<typeof supplierSchema>;

/** Reports each entry that repeats an earlier one's value of `key`, at that entry. */
const distinct = <Entry extends Record<string, unknown>>(key: keyof Entry & string, message: string) =>
  v.rawCheck<Entry[]>(({ dataset, addIssue }) => {
    if (!dataset.typed) return;
    const entries = dataset.value;
    const values = entries.map(({ [key]: value }) =>
      typeof value === "string" ? value.toLocaleLowerCase("fr") : value,
    );
    entries.forEach((entry, index) => {
      if (values[index] === undefined || values.indexOf(values[index]) === index) return;
      addIssue({
        message,
        path: [
          { type: "array", origin: "value", input: entries, key: index, value: entry },
          { type: "object", origin: "value", input: entry, key, value: entry[key] },
        ],
      });
    });
  });

/** Of variants, and of suppliers. */
export const mostCatalogEntries = 100;

export const productCatalogSchema = v.strictObject({
  details: detailsSchema,
  typeDetails: v.optional(typeDetailsSchema),
  variants: v.pipe(
    v.array(variantSchema),
    v.maxLength(mostCatalogEntries),
    distinct<ArticleVariant>("sku", "Déjà utilisé par une autre variante."),
    distinct<ArticleVariant>("id", "Déjà présente dans le catalogue."),
  ),
  suppliers: v.pipe(
    v.array(supplierSchema),
    v.maxLength(mostCatalogEntries),
    distinct<ArticleSupplier>("partnerId", "Déjà choisi dans un autre approvisionnement."),
    distinct<ArticleSupplier>("id", "duplicate_supplier_link_id"),
    v.check(
      (links) => links.filter(({ preferred }) => preferred).length <= 1,
      "Un seul fournisseur peut être le principal.",
    ),
  ),
});
export type ArticleCatalog = v.InferOutput<typeof productCatalogSchema>;

export type ArticleMedia = {
  id: number;
  /** Null for a document, which is fetched with the session. */
  url: string | null;
  fileName: string;
  mimeType: string;
  isPrimary: boolean;
  sortOrder: number;
};

/** The catalogue as the server answers it. */
export type ArticleCatalogWithMedia = Required<ArticleCatalog> & { media: ArticleMedia[] };

export const supplierTypes: readonly PartnerType[] = ["fournisseur", "partenaire"];

/** Whether a product can be linked to this partner. */
export const isSupplier = ({ actif, type }: Pick<BusinessPartner, "actif" | "type">) =>
  actif && supplierTypes.includes(type);

export const isTaxFor = (use: "sales" | "purchase", { active, taxType }: Pick<FiscalTax, "active" | "taxType">) =>
  active && (taxType === use || taxType === "exempt");

export const defaultArticleTypeDetails = (type: ArticleType): ArticleTypeDetails => {
  if (type === "stockable") return { type, trackingMode: "none", warrantyMonths: null };
  if (type === "consumable") return { type, lotTracking: false, shelfLifeDays: null };
  return { type, billingMode: "flat", durationMinutes: null, deliveryMode: "onsite", scope: null };
};

export const emptyProductCatalog = (type: ArticleType = "stockable"): Required<ArticleCatalog> => ({
  details: {
    brand: null,
    weightKg: null,
    lengthCm: null,
    widthCm: null,
    heightCm: null,
    salesTaxId: null,
    purchaseTaxId: null,
    sellable: true,
    purchasable: true,
    attributes: {},
  },
  typeDetails: defaultArticleTypeDetails(type),
  variants: [],
  suppliers: [],
});
