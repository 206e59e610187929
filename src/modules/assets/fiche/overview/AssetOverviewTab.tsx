import { hasLeftFleet } from "../../records/asset";
import { AssetDetailsWorkspace } from "../AssetDetailsWorkspace";
import { useAssetBundle, useAssetRouteId } from "../useAssetBundle";
import { AssetOverviewPanel } from "./AssetOverviewPanel";

const AssetOverviewTab = () => {
  const state = useAssetBundle(useAssetRouteId());
  const asset = state.query.data?.asset;
  const mayLeave = state.mayChange && asset && !hasLeftFleet(asset.status);
  return (
    <AssetDetailsWorkspace
      titre="Fiche du bien"
      infos={`Consultez l’état de ce bien, son emplacement et son historique.${mayLeave ? " Perdu ou jeté ? Ajoutez-le dans « Timeline »." : ""}`}
      state={state}
    >
      {({ asset, financial }) => <AssetOverviewPanel asset={asset} financial={financial} currency={state.currency} />}
    </AssetDetailsWorkspace>
  );
};

export default AssetOverviewTab;
