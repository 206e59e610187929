import * as v from "valibot";
import { inputConfig } from "@/core/records/inputs";
import type { ArticleType } from "../../references/records/article";
import { type ArticleCatalog, productCatalogSchema } from "../../references/records/articleCatalog";

/** The catalogue's first fault, with the key of the section that holds it. */
export const findCatalogFault = (catalog: ArticleCatalog, type?: ArticleType) => {
  if (type && catalog.typeDetails?.type !== type) {
    const message = "Les caractéristiques ne correspondent pas au type de produit sélectionné.";
    return { section: "typeDetails", message };
  }
  const issue = v.safeParse(productCatalogSchema, catalog, inputConfig).issues?.[0];
  if (!issue) return null;
  const path = issue.path?.map(({ key }) => String(key)) ?? [];
  return { section: path[0], message: `Catalogue : ${path.join(" / ")} — ${issue.message}` };
};

export const validateProductCatalog = (catalog: ArticleCatalog, type?: ArticleType) =>
  findCatalogFault(catalog, type)?.message ?? null;
