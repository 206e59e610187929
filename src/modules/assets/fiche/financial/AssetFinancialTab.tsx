/*
 * Shows the financial panel for the asset named by the route and, to a user who may change it, a
 * button that recalculates the figures. The bundle state supplies the currency, the permission and
 * the setter that receives the result.
 */
import { RefreshCw } from "lucide-react";
import { Button } from "@/ui/buttons/Button";
import { useAction } from "@/ui/data/useAction";
import { assetsApi } from "../../assetsApi";
import { AssetDetailsWorkspace } from "../AssetDetailsWorkspace";
import { type AssetBundleState, useAssetBundle, useAssetRouteId } from "../useAssetBundle";
import { AssetFinancialPanel } from "./AssetFinancialPanel";

const AssetFinancialTab = () => {
  const state = useAssetBundle(useAssetRouteId());
  return (
    <AssetDetailsWorkspace
      titre="Valeur du bien"
      infos="Suivez la valeur de ce bien et son évolution dans le temps."
      state={state}
    >
      {(bundle) => (
        <AssetFinancialPanel
          bundle={bundle}
          currency={state.currency}
          action={state.mayChange && <RecalculateButton uid={bundle.asset.uid} state={state} />}
        />
      )}
    </AssetDetailsWorkspace>
  );
};

/**
 * A component of its own, so that its action hook does not run inside the frame's render callback.
 */
const RecalculateButton = ({ uid, state }: { uid: string; state: AssetBundleState }) => {
  // The value of invalidates is taken out of the options and handed over as reloadsIfLost instead,
  // because a successful call already delivers its result to setBundle.
  const { invalidates, ...options } = state.writeOptions(
    "Calcul financier relancé.",
    "Le recalcul financier a produit une erreur invalide.",
  );
  const recalculate = useAction(() => assetsApi.recalculate(uid), {
    ...options,
    reloadsIfLost: invalidates,
    onSuccess: state.setBundle,
  });
  return (
    <Button icon={RefreshCw} busy={recalculate.isPending} onClick={() => recalculate.run()}>
      {recalculate.isPending ? "Calcul..." : "Recalculer"}
    </Button>
  );
};

export default AssetFinancialTab;
