import * as v from "valibot";
import { inputConfig } from "@/core/records/inputs";
import type { ArticleType } from "../../references/records/article";
import { type ArticleCatalog, productCatalogSchema } from "../../references/records/articleCatalog";

const entryLabels = new Map<unknown, string>([
  ["variants", "Variante"],
  ["suppliers", "Approvisionnement"],
]);

const fieldLabels = new Map<unknown, string>([
  ["brand", "Marque"],
  ["weightKg", "Poids"],
  ["lengthCm", "Longueur"],
  ["widthCm", "Largeur"],
  ["heightCm", "Hauteur"],
  ["salesTaxId", "Taxe de vente"],
  ["purchaseTaxId", "Taxe d’achat"],
  ["attributes", "Attributs"],
  ["warrantyMonths", "Garantie"],
  ["shelfLifeDays", "Durée de conservation"],
  ["durationMinutes", "Durée estimée"],
  ["scope", "Périmètre de la prestation"],
  ["label", "Nom"],
  ["sku", "SKU"],
  ["barcode", "Code-barres"],
  ["salePrice", "Prix de vente"],
  ["costPrice", "Coût d’achat"],
  ["partnerId", "Fournisseur"],
  ["supplierSku", "Référence chez le fournisseur"],
  ["purchasePrice", "Prix d’achat négocié"],
  ["leadTimeDays", "Délai d’approvisionnement"],
]);

/** "Variante 2, SKU" for variants / 1 / sku. */
const nameField = ([section, ...rest]: unknown[]) => {
  const [position, field] = typeof rest[0] === "number" ? rest : [null, rest[0]];
  const entry = typeof position === "number" && `${entryLabels.get(section)} ${position + 1}`;
  return [entry, fieldLabels.get(field)].filter(Boolean).join(", ");
};

const lowerFirst = (text: string) => text.charAt(0).toLowerCase() + text.slice(1);

/** The catalogue's first fault, with the key of the section that holds it. */
export const findCatalogFault = (catalog: ArticleCatalog, type?: ArticleType) => {
  if (type && catalog.typeDetails?.type !== type) {
    const message = "Les caractéristiques ne correspondent pas au type de produit sélectionné.";
    return { section: "typeDetails", message };
  }
  const issue = v.safeParse(productCatalogSchema, catalog, inputConfig).issues?.[0];
  if (!issue) return null;
  const path = issue.path?.map(({ key }) => key) ?? [];
  const place = nameField(path);
  return { section: String(path[0]), message: place ? `${place} : ${lowerFirst(issue.message)}` : issue.message };
};

export const validateProductCatalog = (catalog: ArticleCatalog, type?: ArticleType) =>
  findCatalogFault(catalog, type)?.message ?? null;
