import * as v from "valibot";
import { recordId } from "@/core/records/inputs";
import { type Article, type ArticlePayload, type ArticleType, articleTypes } from "../../references/records/article";
import {
  type ArticleCatalog,
  type ArticleCatalogWithMedia,
  defaultArticleTypeDetails,
  emptyProductCatalog,
  largestAmount,
} from "../../references/records/articleCatalog";
import { validateProductPhoto } from "../catalog/validateCatalogMedia";
import { validateProductCatalog } from "../catalog/validateProductCatalog";

const trimmed = v.pipe(v.string(), v.trim());
const identifier = (longest: number) =>
  v.pipe(trimmed, v.maxLength(longest, "Un identifiant ou le nom du produit dépasse la longueur maximale autorisée."));
const price = (message: string) =>
  v.pipe(v.number(message), v.minValue(0, message), v.maxValue(largestAmount, "Ce prix est trop élevé."));

const fieldsSchema = v.object({
  name: v.pipe(identifier(180), v.nonEmpty("Le nom du produit est obligatoire.")),
  sku: v.pipe(identifier(80), v.nonEmpty("La référence interne (SKU) est obligatoire.")),
  reference: identifier(64),
  barcode: identifier(96),
  categoryId: v.nullable(recordId("La catégorie sélectionnée est invalide.")),
  unitId: v.nullable(recordId("L’unité de mesure est invalide.")),
  productType: v.picklist(articleTypes),
  salePrice: price("Le prix de vente doit être un nombre positif ou nul."),
  costPrice: price("Le coût d’achat doit être un nombre positif ou nul."),
  saleDescription: trimmed,
  purchaseDescription: trimmed,
  active: v.boolean(),
  /** Checked below, with the product's type, and sent as it is held. */
  catalog: v.custom<ArticleCatalog>(() => true),
  /** The main photo, picked and not yet sent. */
  photo: v.nullable(v.file()),
  /** The gallery's files, while the product doesn't exist. */
  pendingFiles: v.array(v.file()),
});
export type ProductFormValues = v.InferOutput<typeof fieldsSchema>;

const rule = (validate: (values: ProductFormValues) => string | null) =>
  v.rawCheck<ProductFormValues>(({ dataset, addIssue }) => {
    const message = dataset.typed && validate(dataset.value);
    if (message) addIssue({ message });
  });

export const productFormSchema = v.pipe(
  fieldsSchema,
  v.forward(
    rule(({ catalog, productType }) => validateProductCatalog(catalog, productType)),
    ["catalog"],
  ),
  v.forward(
    rule(({ photo }) => validateProductPhoto(photo)),
    ["photo"],
  ),
);

export const emptyProductFormValues: ProductFormValues = {
  name: "",
  sku: "",
  reference: "",
  barcode: "",
  categoryId: null,
  unitId: null,
  productType: "stockable",
  salePrice: 0,
  costPrice: 0,
  saleDescription: "",
  purchaseDescription: "",
  active: true,
  catalog: emptyProductCatalog(),
  photo: null,
  pendingFiles: [],
};

export const toProductFormValues = (article: Article, catalog: ArticleCatalogWithMedia): ProductFormValues => ({
  ...emptyProductFormValues,
  name: article.name,
  sku: article.sku,
  reference: article.reference ?? "",
  barcode: article.barcode ?? "",
  categoryId: article.categoryId,
  unitId: article.unitId ?? null,
  productType: article.articleType,
  salePrice: article.salePrice,
  costPrice: article.costPrice,
  saleDescription: article.saleDescription ?? "",
  purchaseDescription: article.purchaseDescription ?? "",
  active: article.active,
  catalog: cloneProductCatalog(catalog),
});

export const cloneProductCatalog = ({ details, typeDetails, variants, suppliers }: ArticleCatalogWithMedia) =>
  structuredClone({ details, typeDetails, variants, suppliers });

/** The catalogue after a change of type. A service has no weight and no dimensions. */
export const withProductType = (catalog: ArticleCatalog, type: ArticleType): ArticleCatalog => ({
  ...catalog,
  typeDetails: defaultArticleTypeDetails(type),
  details: {
    ...catalog.details,
    ...(type === "service" && { weightKg: null, lengthCm: null, widthCm: null, heightCm: null }),
  },
});

/** Takes the output of `productFormSchema`, whose texts are trimmed. */
export const buildArticlePayload = (values: ProductFormValues): ArticlePayload => ({
  name: values.name,
  sku: values.sku,
  reference: values.reference || null,
  barcode: values.barcode || null,
  ...(values.categoryId !== null && { categoryId: values.categoryId }),
  unitId: values.unitId,
  articleType: values.productType,
  salePrice: values.salePrice,
  costPrice: values.costPrice,
  saleDescription: values.saleDescription || null,
  purchaseDescription: values.purchaseDescription || null,
  active: values.active,
  catalog: values.catalog,
});
