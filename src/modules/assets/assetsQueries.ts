import { useEspaceQuery } from "@/ui/data/useEspaceQuery";
import { assetsApi } from "./assetsApi";

// The queries that several of the module’s pages share.

/** The accounting shows the assets too, and books their purchases. */
export const changedByAssetWrites = [["assets"], ["comptabilite"]];

export const useAssetTypes = (query: { active?: boolean } = {}) =>
  useEspaceQuery(["assets", "types", query], () => assetsApi.types(query));

export const useAssetCategories = (query: { active?: boolean } = {}) =>
  useEspaceQuery(["assets", "categories", query], () => assetsApi.categories(query));
