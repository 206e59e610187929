/*
 * Turns each operation on assets, their types, categories, custom fields and imports into one call
 * to the platform. JSON calls go through assetsRequest, which adds the time limit and names the
 * path in a timeout error; files go through assetsDownload, which returns a Blob. Paths are
 * written relative to the module's root, with uids encoded by assetPath and filters added by
 * withQuery. Types and categories are also filled with defaults on reading, so that their forms
 * can save them again.
 */
import type { ImportMapping, ImportPreview } from "@/business/spreadsheets/records/importPreview";
import { activeEspaceFetch } from "@/core/api/activeEspace";
import { formBody } from "@/core/api/formBody";
import { moduleRequest } from "@/core/api/moduleRequest";
import { create, createOnce, read, update } from "@/core/api/requestInits";
import { withQuery } from "@/core/api/withQuery";
import { ApiNetworkError } from "@/core/records/apiErrors";
import type {
  Asset,
  AssetCreateInput,
  AssetListQuery,
  AssetListResult,
  AssetUpdateInput,
  OfAsset,
  ValueOverrideInput,
} from "./records/asset";
import { type AssetType, type AssetTypeInput, assetTypeDefaults } from "./records/assetType";
import type { AssetBundle } from "./records/bundle";
import { type AssetCategory, type AssetCategoryInput, assetCategoryDefaults } from "./records/category";
import type { AssetCustomField, AssetCustomFieldInput } from "./records/customField";
import type { AssetsDashboard } from "./records/dashboard";
import type { AssetEventForm } from "./records/event";
import { withDefaults } from "./records/fields";
import type { AssetRepair, AssetRepairBody, AssetUpgradeForm } from "./records/repair";
import type { AssetTransfer, AssetTransferInput } from "./records/transfer";

const root = "/api/assets";
/**
 * In milliseconds. It applies to the calls made through assetsRequest; assetsDownload does not
 * pass it on.
 */
const timeoutMs = 45_000;

const request = moduleRequest("assets");

/**
 * The path starts after the root: "" is the asset collection itself, "/types" its types. Data
 * stays unknown for operations that declare no result type, so a caller cannot read fields from
 * their answer by accident.
 */
const assetsRequest = async <Data = unknown>(path: string, init: RequestInit) => {
  try {
    return await request<Data>(path, { ...init, timeoutMs });
  } catch (error) {
    // It stays a network error, which knows whether a write may have been saved.
    if (error instanceof ApiNetworkError && error.cause instanceof DOMException && error.cause.name === "TimeoutError")
      error.message = `assets_request_timeout: ${root}${path}`;
    // The same error object is thrown on, timeout or not, so its class, cause and mayBeSaved reach
    // the caller unchanged.
    throw error;
  }
};

/**
 * activeEspaceFetch needs the root in front, unlike request. A refused answer arrives here as an
 * ordinary response, so the status must be checked before the body is read, or an error body would
 * be returned as the file. A 403 gives "assets_download_http_error_403".
 */
const assetsDownload = async (path: string) => {
  const answer = await activeEspaceFetch(root + path, read);
  if (!answer.ok) throw new Error(`assets_download_http_error_${answer.status}`);
  return answer.blob();
};

/**
 * The mapping travels as JSON text beside the file. Preview and commit both use this form, so the
 * same file and mapping are sent in the same shape.
 */
const assetsImportForm = (file: File, mapping: ImportMapping) => formBody({ file, mapping: JSON.stringify(mapping) });

/**
 * Encodes the uid only: "a/b?c" with "/events" gives "/a%2Fb%3Fc/events". The rest is appended as
 * it stands, so it must already be a valid path.
 */
const assetPath = (uid: string, rest = "") => `/${encodeURIComponent(uid)}${rest}`;

type ActiveQuery = { active?: boolean };
type LimitQuery = { limit?: number };

/** One operation for each route that the module’s pages call. */
export const assetsApi = Object.freeze({
  dashboard: () => assetsRequest<AssetsDashboard>("/dashboard", read),

  // The path before the query is empty, so { page: 1 } asks for "/api/assets?page=1".
  list: (query: AssetListQuery = {}) => assetsRequest<AssetListResult>(withQuery("", query), read),
  // The creationId comes from the caller and is not made here, so a repeated attempt can carry the
  // same one.
  create: (input: AssetCreateInput, creationId: string) => assetsRequest<Asset>("", createOnce(input, creationId)),
  detail: (uid: string) => assetsRequest<AssetBundle>(assetPath(uid), read),
  update: (uid: string, input: AssetUpdateInput) => assetsRequest(assetPath(uid), update(input)),
  setValueOverride: (uid: string, input: ValueOverrideInput) =>
    assetsRequest(assetPath(uid, "/value-override"), create(input)),
  // Sends no input, yet counts as a write: after a timeout its error says that the change may have
  // been saved.
  recalculate: (uid: string) => assetsRequest<AssetBundle>(assetPath(uid, "/recalculate"), create()),

  createEvent: (uid: string, input: AssetEventForm, creationId: string) =>
    assetsRequest(assetPath(uid, "/events"), createOnce(input, creationId)),
  repairs: (query: LimitQuery = {}) => assetsRequest<OfAsset<AssetRepair>[]>(withQuery("/repairs", query), read),
  createRepair: (uid: string, input: AssetRepairBody, creationId: string) =>
    assetsRequest(assetPath(uid, "/repairs"), createOnce(input, creationId)),
  createUpgrade: (uid: string, input: AssetUpgradeForm, creationId: string) =>
    assetsRequest(assetPath(uid, "/upgrades"), createOnce(input, creationId)),
  transfers: (query: LimitQuery = {}) => assetsRequest<OfAsset<AssetTransfer>[]>(withQuery("/transfers", query), read),
  createTransfer: (uid: string, input: AssetTransferInput, creationId: string) =>
    assetsRequest(assetPath(uid, "/transfers"), createOnce(input, creationId)),

  // The names are optional. An undefined or empty one spreads nothing, so the form then has no
  // such key at all and holds just the file and the names that were given.
  uploadFile: (
    uid: string,
    file: File,
    creationId: string,
    { fileName, fileType }: { fileName?: string; fileType?: string } = {},
  ) =>
    assetsRequest(
      assetPath(uid, "/files"),
      createOnce(formBody({ file, ...(fileName && { fileName }), ...(fileType && { fileType }) }), creationId),
    ),
  fileBlob: (uid: string, fileId: number) => assetsDownload(assetPath(uid, `/files/${fileId}/download`)),
  qrCodeBlob: (uid: string) => assetsDownload(assetPath(uid, "/qr-code")),

  // Stored types may lack fields that the form's schema expects, so each row is completed before
  // anyone sees it. Without a query no active filter is sent; { active: false } is sent as
  // "?active=false".
  types: async (query: ActiveQuery = {}) =>
    (await assetsRequest<AssetType[]>(withQuery("/types", query), read)).map((type) =>
      withDefaults(type, assetTypeDefaults),
    ),
  createType: (input: AssetTypeInput, creationId: string) =>
    assetsRequest<AssetType>("/types", createOnce(input, creationId)),
  // An update names its row by id and therefore takes no creationId, unlike createType.
  updateType: (id: number, input: AssetTypeInput) => assetsRequest<AssetType>(`/types/${id}`, update(input)),
  deactivateType: (id: number) => assetsRequest(`/types/${id}/deactivate`, create()),
  reactivateType: (id: number) => assetsRequest(`/types/${id}/reactivate`, create()),

  // Completes each row as types does, with the defaults of a category, so an older category can be
  // opened in its form and saved.
  categories: async (query: ActiveQuery = {}) =>
    (await assetsRequest<AssetCategory[]>(withQuery("/categories", query), read)).map((category) =>
      withDefaults(category, assetCategoryDefaults),
    ),
  createCategory: (input: AssetCategoryInput, creationId: string) =>
    assetsRequest<AssetCategory>("/categories", createOnce(input, creationId)),
  updateCategory: (id: number, input: AssetCategoryInput) =>
    assetsRequest<AssetCategory>(`/categories/${id}`, update(input)),
  deactivateCategory: (id: number) => assetsRequest(`/categories/${id}/deactivate`, create()),
  reactivateCategory: (id: number) => assetsRequest(`/categories/${id}/reactivate`, create()),

  customFields: () => assetsRequest<AssetCustomField[]>("/custom-fields", read),
  createCustomField: (input: AssetCustomFieldInput, creationId: string) =>
    assetsRequest("/custom-fields", createOnce(input, creationId)),

  exportExcelBlob: (query: LimitQuery = {}) => assetsDownload(withQuery("/exports/xlsx", query)),
  // Uses create, without an id, whereas the commit goes through createOnce with an importId. Both
  // are typed to answer with an ImportPreview, so one view can show either result.
  previewExcelImport: (file: File, mapping: ImportMapping) =>
    assetsRequest<ImportPreview>("/imports/preview", create(assetsImportForm(file, mapping))),
  commitExcelImport: (file: File, mapping: ImportMapping, importId: string) =>
    assetsRequest<ImportPreview>("/imports/commit", createOnce(assetsImportForm(file, mapping), importId)),
});
