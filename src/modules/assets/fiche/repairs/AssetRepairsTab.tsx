import { ArrowUp, Wrench } from "lucide-react";
import { useState } from "react";
import { Button } from "@/ui/buttons/Button";
import { SectionHeader } from "@/ui/page/SectionHeader";
import { AssetDetailsWorkspace } from "../AssetDetailsWorkspace";
import { useAssetBundle, useAssetRouteId } from "../useAssetBundle";
import { AssetRepairModal } from "./AssetRepairModal";
import { AssetRepairsTable, AssetUpgradesTable } from "./AssetRepairsTables";
import { AssetUpgradeModal } from "./AssetUpgradeModal";

const AssetRepairsTab = () => {
  const state = useAssetBundle(useAssetRouteId());
  const [dialog, setDialog] = useState<"repair" | "upgrade" | null>(null);
  const close = () => setDialog(null);
  return (
    <AssetDetailsWorkspace
      titre="Réparations du bien"
      infos="Consultez les interventions et travaux réalisés sur ce bien."
      state={state}
    >
      {({ asset, repairs, upgrades = [] }) => (
        <>
          <section className="grid gap-3">
            <SectionHeader
              titre="Réparations"
              infos="Historique des réparations de l’asset"
              action={
                state.mayChange && (
                  <Button icon={Wrench} onClick={() => setDialog("repair")}>
                    Nouvelle réparation
                  </Button>
                )
              }
            />
            <AssetRepairsTable repairs={repairs} currency={state.currency} />
          </section>
          <section className="mt-2 grid gap-3">
            <SectionHeader
              titre="Upgrades / capitalisations"
              infos="Historique des upgrades et capitalisations de l’asset"
              action={
                state.mayChange && (
                  <Button icon={ArrowUp} onClick={() => setDialog("upgrade")}>
                    Nouvel upgrade
                  </Button>
                )
              }
            />
            <AssetUpgradesTable upgrades={upgrades} currency={state.currency} />
          </section>
          <AssetRepairModal uid={asset.uid} state={state} open={dialog === "repair"} onClose={close} />
          <AssetUpgradeModal uid={asset.uid} state={state} open={dialog === "upgrade"} onClose={close} />
        </>
      )}
    </AssetDetailsWorkspace>
  );
};

export default AssetRepairsTab;
