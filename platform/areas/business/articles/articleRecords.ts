/*
 * Declares what is stored for articles, their categories, their units and their gallery, one
 * collection for each. Every stored row carries the espaceId of its workspace, and callers reach
 * the rows through an Own.
 */
import type { Own } from "@platform/core/own";
import { collection, type RecordId } from "@platform/core/store";
import type { Article, ArticleUnitPayload, ProductCategory } from "@/business/references/records/article";
import type { ArticleCatalog } from "@/business/references/records/articleCatalog";

/**
 * salesTaxId and sellable are left out because catalog.details already holds them; toArticle in
 * articles.ts copies them back into what the API returns.
 */
export type StoredArticle = Omit<Article, "imageUrl" | "salesTaxId" | "sellable"> & {
  espaceId: number;
  imageUrl: string | null;
  /** The inventory raises an alert below this quantity. */
  minStock: number;
  catalog: Required<ArticleCatalog>;
};
export const articles = collection<StoredArticle>()("articles", "id");

export const requireArticle = (own: Own, id: RecordId) => own(articles).require(id, "Ce produit n’existe pas.");

export type StoredCategory = ProductCategory & { espaceId: number };
/**
 * Rows are keyed by categoryId here, not by id as in the other collections.
 */
export const categories = collection<StoredCategory>()("articleCategories", "categoryId");

export type StoredUnit = ArticleUnitPayload & { id: number; espaceId: number };
export const units = collection<StoredUnit>()("articleUnits", "id");

/** A picture or a document of an article's gallery; `path` names its file in the store. */
export type StoredMedia = {
  id: number;
  espaceId: number;
  articleId: number;
  path: string;
  fileName: string;
  mimeType: string;
};
export const articleMedia = collection<StoredMedia>()("articleMedia", "id");
