/*
 * Serves the articles and their catalogues, and gives other code addArticle, storeArticle and
 * searchArticles to work with. A write parses its input, then runs checkArticle for the fields of
 * the article and toStoredCatalog for the catalogue; both throw before anything is stored. What
 * goes out as an Article passes through toArticle, which drops the internal fields. The catalogue
 * routes return the catalogue itself, and the read adds the gallery to it.
 */
import type { Area } from "@platform/core/area";
import { queryNumber } from "@platform/core/http/inputs";
import type { Own } from "@platform/core/own";
import { invalidField } from "@platform/core/refusal";
import * as v from "valibot";
import { type Article, articlePayloadSchema } from "@/business/references/records/article";
import { productCatalogSchema } from "@/business/references/records/articleCatalog";
import { parseInput } from "@/core/records/inputs";
import { closestFirst, searchRows } from "@/core/values/searchRows";
import { articles, categories, requireArticle, type StoredArticle, units } from "./articleRecords";
import { toStoredCatalog } from "./catalog";
import { listMedia } from "./media";
import { referenceScope, references } from "./referenceScope";

export type ArticleInput = v.InferOutput<typeof articlePayloadSchema>;

const path = `${references}/articles`;
/**
 * With numeric set, digits compare as numbers: "Riz 5 kg" sorts before "Riz 25 kg".
 */
const byName = new Intl.Collator("fr", { numeric: true });

const listQuery = v.object({ limit: v.optional(queryNumber) });

export const articleRoutes: Area = ({ get, post, put }) => {
  get(path, referenceScope("read"), ({ own, query }) => {
    const listed = own(articles).where(query.includeInactive === "true" ? {} : { active: true });
    const { limit } = parseInput(listQuery, query);
    const found = searchArticles(own, listed, query.search);
    // The limit is applied after the ranking, so it keeps the closest matches. Without a limit,
    // slice returns the whole list.
    return closestFirst(found, query.search, textsOf).slice(0, limit).map(toArticle);
  });

  get(`${path}/:id`, referenceScope("read"), ({ own, params }) => toArticle(requireArticle(own, params.id)));

  post(path, referenceScope("create"), ({ own, body }) =>
    toArticle(addArticle(own, parseInput(articlePayloadSchema, body))),
  );

  put(`${path}/:id`, referenceScope("update"), ({ own, params, body }) => {
    const before = requireArticle(own, params.id);
    const input = parseInput(articlePayloadSchema, body);
    // The stored catalogue has details that depend on the type, so a change of type is refused
    // before anything else is checked.
    if (input.articleType !== before.articleType)
      throw invalidField("articleType", "Le type d’un produit est fixé à sa création.");
    checkArticle(own, input, before);
    const catalog = toStoredCatalog(own, before.articleType, input.catalog, before.catalog);
    // The form leaves out a category that was emptied.
    return toArticle(own(articles).change(before.id, { ...input, categoryId: input.categoryId ?? null, catalog }));
  });

  get(`${path}/:id/catalog`, referenceScope("read"), ({ own, params }) => {
    const article = requireArticle(own, params.id);
    // The gallery is read from its own collection at each request; it is not part of the stored
    // catalogue.
    return { ...article.catalog, media: listMedia(own, article) };
  });

  put(`${path}/:id/catalog`, referenceScope("update"), ({ own, params, body }) => {
    const before = requireArticle(own, params.id);
    const catalog = toStoredCatalog(own, before.articleType, parseInput(productCatalogSchema, body), before.catalog);
    return own(articles).change(before.id, { catalog }).catalog;
  });
};

type NewArticle = ArticleInput & { minStock?: number };

export const addArticle = (own: Own, input: NewArticle) => {
  checkArticle(own, input);
  return storeArticle(own, input);
};

/** Adds what was checked already, as an import does for all its rows at once. */
export const storeArticle = (own: Own, { minStock = 0, ...input }: NewArticle) =>
  own(articles).add({
    ...input,
    categoryId: input.categoryId ?? null,
    unitId: input.unitId ?? null,
    imageUrl: null,
    minStock,
    catalog: toStoredCatalog(own, input.articleType, input.catalog),
  });

const textsOf = ({ name, sku, reference, barcode }: StoredArticle) => [name, sku, reference, barcode];

/** The articles whose name and codes hold the search, then those that also need their category's name for it. */
export const searchArticles = (own: Own, rows: StoredArticle[], search: string | undefined) => {
  const sorted = rows.toSorted((one, other) => byName.compare(one.name, other.name));
  const categoryNames = new Map(
    own(categories)
      .all()
      .map(({ categoryId, name }) => [categoryId, name]),
  );
  const named = searchRows(sorted, search, textsOf);
  // Articles without a category look up id 0 and simply add no category name to their texts.
  const all = searchRows(sorted, search, (article) => [
    ...textsOf(article),
    categoryNames.get(article.categoryId ?? 0),
  ]);
  // A Set keeps the order of first insertion, so the matches by name lead and their repeats in the
  // second list vanish. This compares objects by identity, so both searches must return the rows
  // themselves, not copies.
  return [...new Set([...named, ...all])];
};

/** An article may stay in a category that has been archived since, but not enter one. */
const checkArticle = (own: Own, input: ArticleInput, before?: StoredArticle) => {
  const { sku, barcode, categoryId, unitId, active } = input;
  const lowerSku = sku.toLowerCase();
  // Inactive articles count as well, so their SKU stays taken. On an update the article's own row
  // is skipped; on a creation there is none to skip.
  if (own(articles).find((other) => other.id !== before?.id && other.sku.toLowerCase() === lowerSku))
    throw invalidField("sku", "Un autre produit porte déjà cette référence interne (SKU).");
  // Two that share one already can still be saved: only the code that is typed, or back in use, is refused.
  const isKept = before?.active && before.barcode === barcode;
  // Only active products are searched, and an article being saved can't find itself: either it is
  // inactive in the store, or its stored barcode differs from the new one. An empty barcode or an
  // inactive article skips the search.
  const namesake = active && barcode && !isKept && own(articles).find({ barcode, active });
  if (namesake) throw invalidField("barcode", `« ${namesake.name} » porte déjà ce code-barres.`);
  if (categoryId && categoryId !== before?.categoryId && !own(categories).get(categoryId)?.active)
    throw invalidField("categoryId", "Choisissez une catégorie active de votre espace.");
  if (unitId && !own(units).get(unitId)) throw invalidField("unitId", "Choisissez une unité de votre espace.");
};

const toArticle = ({ espaceId, minStock, catalog, ...article }: StoredArticle): Article => ({
  ...article,
  salesTaxId: catalog.details.salesTaxId,
  sellable: catalog.details.sellable,
});
