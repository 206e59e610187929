import type { Lieu } from "@/core/records/lieu";
import { getErrorMessage } from "@/ui/toasts/getErrorMessage";
import { useToastFeedback } from "@/ui/toasts/useToastFeedback";
import { useActiveLieux } from "@/workspace/widgets/useActiveLieux";
import { useAssetCategories, useAssetTypes } from "../assetsQueries";
import type { AssetType } from "../records/assetType";
import type { AssetCategory } from "../records/category";

export type AssetReferences = {
  types: AssetType[];
  categories: AssetCategory[];
  lieux: Pick<Lieu, "id" | "nom">[];
};

/** The active types, categories and places; null until all three have come. A failure shows as a toast. */
export const useAssetReferences = () => {
  const types = useAssetTypes({ active: true });
  const categories = useAssetCategories({ active: true });
  const lieux = useActiveLieux();
  const queries = [types, categories, lieux];
  const failed = queries.filter(({ error }) => error);
  const error =
    (failed[0] && getErrorMessage(failed[0].error, "assets_frontend_error_invalid")) ??
    checkList(types.data, "assets_types_response_invalid") ??
    checkList(categories.data, "assets_categories_response_invalid");
  useToastFeedback({ error });

  const references: AssetReferences | null =
    Array.isArray(types.data) && Array.isArray(categories.data) && lieux.data
      ? { types: types.data, categories: categories.data, lieux: lieux.data }
      : null;
  return {
    references,
    isLoading: queries.some(({ isLoading }) => isLoading),
    isReloading: queries.some(({ isFetching }) => isFetching),
    retryFailed: () => Promise.all(failed.map(({ refetch }) => refetch())),
  };
};

const checkList = (answer: unknown, error: string) =>
  answer === undefined || Array.isArray(answer) ? undefined : error;
