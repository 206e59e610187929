import { useQueryClient } from "@tanstack/react-query";
import { useState } from "react";
import { useWorkspaceParams } from "@/core/navigation/workspaceNavigation";
import { useEspaceActive } from "@/core/workspace/contextEspaceActive";
import { useMay } from "@/core/workspace/useMay";
import { describeError } from "@/ui/data/useAction";
import { espaceQueryKey, useEspaceQuery } from "@/ui/data/useEspaceQuery";
import { useAccountingCurrency } from "@/ui/money/AccountingCurrencyProvider";
import { getErrorMessage } from "@/ui/toasts/getErrorMessage";
import { assetsApi } from "../assetsApi";
import { changedByAssetWrites } from "../assetsQueries";
import type { AssetBundle } from "../records/bundle";

export const useAssetRouteId = () => {
  const { id } = useWorkspaceParams();
  if (!id?.trim()) throw new Error("L’identifiant de l’asset est obligatoire.");
  return id;
};

export type AssetBundleState = ReturnType<typeof useAssetBundle>;

/** A tab’s dialog stays mounted while it is closed, and so keeps what was typed. */
export type AssetDialogProps = { uid: string; state: AssetBundleState; open: boolean; onClose: () => void };

/** The queries of a tab’s selects, and the text for a failure that has no message. */
type OptionLists = { queries: readonly { error: unknown; refetch: () => unknown }[]; failure: string };

/** What a tab and its frame share. Each asset has its own query: one’s data never shows at another’s address. */
export const useAssetBundle = (uid: string, lists?: OptionLists) => {
  const queryClient = useQueryClient();
  const espaceId = useEspaceActive().contexte?.espace.espaceId;
  const currency = useAccountingCurrency();
  const may = useMay();
  const key = ["assets", "bundle", uid, currency];
  const query = useEspaceQuery(key, () => loadBundle(uid, currency), { noCache: true });
  const failedLists = lists?.queries.filter(({ error }) => error) ?? [];
  const listError = lists && failedLists[0] ? getErrorMessage(failedLists[0].error, lists.failure) : null;
  const bundleError = query.error ? getErrorMessage(query.error, "Erreur serveur") : null;
  const loadError = query.isFetching ? null : (bundleError ?? listError);

  // A failed write stays in the banner until a retry, or until the asset has changed.
  const [failedWrite, setFailedWrite] = useState<{ message: string; bundle: AssetBundle | undefined }>();
  const writeError = failedWrite && failedWrite.bundle === query.data ? failedWrite.message : null;

  return {
    query,
    currency,
    mayChange: may("assets.update"),
    error: writeError ?? loadError,
    /** Whether the form, or a toast, has said it. */
    isErrorTold: writeError !== null,
    retry: () => {
      setFailedWrite(undefined);
      return Promise.all([query, ...failedLists].map(({ refetch }) => refetch()));
    },
    /** The options of a tab’s `useAction` or `useSchemaForm`: its toasts, the frame’s banner and the reload. */
    writeOptions: (success: string, failure: string) => ({
      success,
      failure,
      invalidates: changedByAssetWrites,
      onError: (error: unknown) => setFailedWrite({ message: describeError(error, failure), bundle: query.data }),
    }),
    /** Stores the bundle that a write answered, in place of any load that left before it. */
    setBundle: (bundle: AssetBundle) => {
      const queryKey = espaceQueryKey(key, espaceId);
      void queryClient.cancelQueries({ queryKey });
      queryClient.setQueryData(queryKey, bundle);
    },
  };
};

const loadBundle = async (uid: string, currency: string) => {
  const bundle = await assetsApi.detail(uid);
  if (bundle.asset.currency !== currency) throw new Error("asset_currency_mismatch");
  return bundle;
};
