import { activeEspaceBlob, activeEspaceRequest } from "@/core/api/activeEspace";
import { formBody } from "@/core/api/formBody";
import { create, createOnce, read, remove, replace, update, withJsonType } from "@/core/api/requestInits";
import { withQuery } from "@/core/api/withQuery";
import type { ConsumerModule as Module } from "@/core/records/consumerModules";
import type {
  Article,
  ArticlePayload,
  ArticleUnit,
  ArticleUnitPayload,
  ProductCategory,
  ProductCategoryPayload,
} from "./records/article";
import type { ArticleCatalog, ArticleCatalogWithMedia } from "./records/articleCatalog";
import type { FiscalConfiguration } from "./records/fiscal";
import type { BusinessPartner, PartnerCreatePayload } from "./records/partner";

/**
 * The answers aren't checked here: each caller checks what it relies on. The fields that look something up say themselves
 * that it failed, and the form around them stays in use.
 */
const request = <Data = unknown>(module: Module, path: string, init: RequestInit) =>
  activeEspaceRequest(`/business-references/${module}${path}`, {
    ...withJsonType(init),
    keepsPageShown: true,
  }) as Promise<Data>;

/** `types`, separated by commas, asks for the active partners of these types. A server may answer with others too. */
type PartnerFilter = { search?: string; types?: string; limit?: number };
type ArticleFilter = { search?: string; includeInactive?: true; limit?: number };

/** The partners, articles and taxes of the active workspace, on behalf of one of the modules that share them. */
export const businessReferencesApi = Object.freeze({
  fiscalConfiguration: (module: Module) => request<FiscalConfiguration>(module, "/fiscal-configuration", read),

  partners: (module: Module, filter: PartnerFilter = {}) =>
    request<BusinessPartner[]>(module, withQuery("/partenaires", filter), read),
  partner: (module: Module, id: number) => request<BusinessPartner>(module, `/partenaires/${id}`, read),
  createPartner: (module: Module, partner: PartnerCreatePayload, creationId: string) =>
    request<BusinessPartner>(module, "/partenaires", createOnce(partner, creationId)),
  uploadPartnerPhoto: (module: Module, photo: File) =>
    request<{ success: true; photoProfil: string }>(module, "/partenaires/photo", create(formBody({ photo }))),

  articleUnits: (module: Module) => request<ArticleUnit[]>(module, "/article-units", read),
  createArticleUnit: (module: Module, unit: ArticleUnitPayload, creationId: string) =>
    request<ArticleUnit>(module, "/article-units", createOnce(unit, creationId)),

  articleCategories: (module: Module) => request<ProductCategory[]>(module, "/article-categories", read),
  createArticleCategory: (module: Module, category: ProductCategoryPayload, creationId: string) =>
    request<ProductCategory>(module, "/article-categories", createOnce(category, creationId)),
  updateArticleCategory: (module: Module, id: number, category: ProductCategoryPayload) =>
    request<ProductCategory>(module, `/article-categories/${id}`, update(category)),
  archiveArticleCategory: (module: Module, id: number) =>
    request(module, `/article-categories/${id}/archive`, create()),

  articles: (module: Module, filter: ArticleFilter = {}) =>
    request<Article[]>(module, withQuery("/articles", filter), read),
  article: (module: Module, id: number) => request<Article>(module, `/articles/${id}`, read),
  createArticle: (module: Module, article: ArticlePayload, creationId: string) =>
    request<Article>(module, "/articles", createOnce(article, creationId)),
  updateArticle: (module: Module, id: number, article: ArticlePayload) =>
    request(module, `/articles/${id}`, replace(article)),
  uploadArticlePhoto: (module: Module, id: number, photo: File, mode: "create" | "edit" = "create") =>
    request<{ imageUrl: string }>(
      module,
      `/articles/${id}/photo`,
      (mode === "create" ? create : replace)(formBody({ photo })),
    ),

  catalog: (module: Module, id: number) => request<ArticleCatalogWithMedia>(module, `/articles/${id}/catalog`, read),
  saveCatalog: (module: Module, id: number, catalog: ArticleCatalog) =>
    request(module, `/articles/${id}/catalog`, replace(catalog)),
  uploadCatalogMedia: (module: Module, id: number, media: File, primary = false) =>
    request(module, `/articles/${id}/media`, create(formBody({ media, primary: String(primary) }))),
  downloadCatalogMedia: (module: Module, id: number, mediaId: number) =>
    activeEspaceBlob(`/business-references/${module}/articles/${id}/media/${mediaId}/content`, read),
  makeCatalogMediaPrimary: (module: Module, id: number, mediaId: number) =>
    request(module, `/articles/${id}/media/${mediaId}/primary`, replace()),
  deleteCatalogMedia: (module: Module, id: number, mediaId: number) =>
    request(module, `/articles/${id}/media/${mediaId}`, remove),
});
