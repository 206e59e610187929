import type { Own } from "@platform/core/own";
import { invalidField } from "@platform/core/refusal";
import type { ArticleType } from "@/business/references/records/article";
import {
  type ArticleCatalog,
  emptyProductCatalog,
  isSupplier,
  isTaxFor,
} from "@/business/references/records/articleCatalog";
import { taxes } from "../fiscal/taxRecords";
import { partners } from "../partenaires/partnerRecords";

/** The catalogue to store. Its lists replace the stored ones as a whole, so that a repeated save doubles nothing. */
export const toStoredCatalog = (
  own: Own,
  articleType: ArticleType,
  catalog: ArticleCatalog | undefined,
  before = emptyProductCatalog(articleType),
): Required<ArticleCatalog> => {
  if (!catalog) return before;
  const { details, typeDetails = before.typeDetails, variants, suppliers } = catalog;
  if (typeDetails.type !== articleType)
    throw invalidField("catalog", "Les caractéristiques ne correspondent pas au type de produit sélectionné.");
  checkTax(own, details.salesTaxId, before.details.salesTaxId, "sales");
  checkTax(own, details.purchaseTaxId, before.details.purchaseTaxId, "purchase");
  for (const { partnerId } of suppliers) {
    const partner = own(partners).get(partnerId);
    const wasLinked = before.suppliers.some((link) => link.partnerId === partnerId);
    if (!wasLinked && !(partner && isSupplier(partner)))
      throw invalidField("catalog", "Choisissez un fournisseur actif de votre espace.");
  }
  return {
    details,
    typeDetails,
    variants: withIds(variants, before.variants),
    suppliers: withIds(suppliers, before.suppliers),
  };
};

/** A tax that was chosen before stays valid, whatever became of it. */
const checkTax = (own: Own, taxId: number | null, storedTaxId: number | null, use: "sales" | "purchase") => {
  if (taxId === null || taxId === storedTaxId) return;
  const tax = own(taxes).get(taxId);
  if (!tax || !isTaxFor(use, tax)) throw invalidField("catalog", "Choisissez une taxe active de votre espace.");
};

/** An entry keeps an id that the stored list knows; the others get new ones. */
const withIds = <Entry extends { id?: number }>(entries: Entry[], stored: Entry[]) => {
  const knownIds = stored.map(({ id = 0 }) => id);
  let lastId = Math.max(0, ...knownIds);
  return entries.map((entry) => (entry.id && knownIds.includes(entry.id) ? entry : { ...entry, id: ++lastId }));
};
