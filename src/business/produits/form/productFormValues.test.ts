import * as v from "valibot";
import { expect, test } from "vitest";
import { inputConfig } from "@/core/records/inputs";
import { type ArticleCatalog, emptyProductCatalog } from "../../references/records/articleCatalog";
import { validateCatalogMedia } from "../catalog/validateCatalogMedia";
import {
  buildArticlePayload,
  emptyProductFormValues,
  type ProductFormValues,
  productFormSchema,
  withProductType,
} from "./productFormValues";

const valid = { ...emptyProductFormValues, name: " Thé ", sku: "THE" };
const withCatalog = (changes: Partial<ArticleCatalog>) => ({ catalog: { ...emptyProductCatalog(), ...changes } });
const variant = { label: "Vrac", barcode: null, salePrice: 0, costPrice: 0, attributes: {}, active: true };
const link = { supplierSku: null, purchasePrice: null, leadTimeDays: null, preferred: true };
const file = (type: string, size = 1) => new File([new Uint8Array(size)], "f", { type });

test.each<[Partial<ProductFormValues>, string]>([
  [{ name: "  ", productType: "service" }, "Le nom du produit est obligatoire."],
  [{ sku: "x".repeat(81) }, "Un identifiant ou le nom du produit dépasse la longueur maximale autorisée."],
  [{ costPrice: -1 }, "Le coût d’achat doit être un nombre positif ou nul."],
  [{ productType: "service" }, "Les caractéristiques ne correspondent pas au type de produit sélectionné."],
  [
    withCatalog({ variants: ["É1", "é1"].map((sku) => ({ ...variant, sku })) }),
    "Variante 2, SKU : déjà utilisé par une autre variante.",
  ],
  [
    withCatalog({ suppliers: [1, 2].map((partnerId) => ({ ...link, partnerId })) }),
    "Un seul fournisseur peut être le principal.",
  ],
  [
    {
      productType: "consumable",
      ...withCatalog({ typeDetails: { type: "consumable", lotTracking: false, shelfLifeDays: 0 } }),
    },
    "Durée de conservation : cette valeur est absente ou invalide.",
  ],
  [{ photo: file("application/pdf") }, "La photo principale doit être une image."],
])("the form refuses case %# with its first fault", (fault, message) => {
  expect(v.safeParse(productFormSchema, { ...valid, ...fault }, inputConfig).issues?.[0].message).toBe(message);
});

test("the body has no category key without a category, and null for what is blank", () => {
  const payload = buildArticlePayload(v.parse(productFormSchema, { ...valid, reference: " " }));
  expect(payload).toMatchObject({ name: "Thé", reference: null, unitId: null });
  expect(payload).not.toHaveProperty("categoryId");
});

test("a product that becomes a service loses its measures, and only those", () => {
  const { catalog } = withCatalog({ details: { ...emptyProductCatalog().details, brand: "Lova", weightKg: 2 } });
  expect(withProductType(catalog, "consumable").details).toEqual(catalog.details);
  expect(withProductType(catalog, "service")).toMatchObject({
    details: { brand: "Lova", weightKg: null },
    typeDetails: { type: "service", billingMode: "flat" },
  });
});

test.each([
  ["IMAGE/PNG", 5_242_880, null],
  ["application/pdf", 5_242_881, "Chaque média doit être non vide et limité à 5 Mo : f"],
  ["image/png", 0, "Chaque média doit être non vide et limité à 5 Mo : f"],
  ["text/plain", 0, "Format de fichier non pris en charge : f"],
])("a media of type %s and %i bytes", (type, size, message) => {
  expect(validateCatalogMedia([file(type, size)])).toBe(message);
});
