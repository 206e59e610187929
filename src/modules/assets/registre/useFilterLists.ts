import { useWorkspaceSearchParams } from "@/core/navigation/workspaceNavigation";
import { useEspaceQuery } from "@/ui/data/useEspaceQuery";
import { assetsApi } from "../assetsApi";
import type { AssetReferences } from "./useAssetReferences";

export type FilterLists = Pick<AssetReferences, "types" | "categories">;

const loadAllLists = async (): Promise<FilterLists> => {
  const [types, categories] = await Promise.all([assetsApi.types(), assetsApi.categories()]);
  return { types, categories };
};

/** The register is filtered by the active types and categories, or by all of them when the address names another one. */
export const useFilterLists = (references: AssetReferences | null) => {
  const params = useWorkspaceSearchParams();
  const lacks = (name: string, rows: readonly { id: number }[]) =>
    params.has(name) && !rows.some(({ id }) => String(id) === params.get(name));
  const needsAll =
    references !== null && (lacks("typeId", references.types) || lacks("categoryId", references.categories));
  const all = useEspaceQuery(["assets", "filter-lists"], needsAll ? loadAllLists : null);
  return { lists: all.data ?? references, isLoading: all.isLoading };
};
