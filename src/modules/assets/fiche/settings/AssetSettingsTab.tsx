import { Pencil } from "lucide-react";
import { useRef, useState } from "react";
import { Button } from "@/ui/buttons/Button";
import { ListSkeleton } from "@/ui/feedback/ListSkeleton";
import { type SchemaForm, useSchemaForm } from "@/ui/form/useSchemaForm";
import { useActiveLieux } from "@/workspace/widgets/useActiveLieux";
import { assetsApi } from "../../assetsApi";
import { useAssetCategories, useAssetTypes } from "../../assetsQueries";
import { type Asset, hasLeftFleet } from "../../records/asset";
import type { AssetReferences } from "../../registre/useAssetReferences";
import { AssetDetailsWorkspace } from "../AssetDetailsWorkspace";
import { type AssetBundleState, useAssetBundle, useAssetRouteId } from "../useAssetBundle";
import { useExitReminder } from "../useExitReminder";
import { AssetSettingsModal } from "./AssetSettingsModal";
import { AssetSettingsSummary } from "./AssetSettingsSummary";
import {
  type AssetSettings,
  type AssetSettingsForm,
  assetSettingsFormFromAsset,
  assetSettingsSchema,
  saveAssetSettings,
} from "./assetSettings";

const AssetSettingsTab = () => {
  const types = useAssetTypes();
  const categories = useAssetCategories();
  const lieux = useActiveLieux();
  const queries = [types, categories, lieux];
  const state = useAssetBundle(useAssetRouteId(), {
    queries,
    failure: "Le chargement des paramètres a produit une erreur invalide.",
  });
  const stored = state.query.data?.asset;
  // The asset keeps what was deactivated since.
  const references: AssetReferences = {
    types: types.data?.filter(({ id, active }) => active !== false || id === stored?.typeId) ?? [],
    categories: categories.data?.filter(({ id, active }) => active !== false || id === stored?.categoryId) ?? [],
    lieux: withPlaceOf(stored, lieux.data ?? []),
  };
  // The form must not start from the bundle that another tab left in the cache.
  const isReady = state.query.isFetchedAfterMount && !queries.some(({ isLoading }) => isLoading);

  // Each new bundle rebuilds the form, but never under the hands of somebody who is typing.
  const [isEditing, setEditing] = useState(false);
  const [formTime, setFormTime] = useState(0);
  if (!isEditing && formTime !== state.query.dataUpdatedAt) setFormTime(state.query.dataUpdatedAt);

  return (
    <AssetDetailsWorkspace
      titre="Paramètres du bien"
      infos="Mettez à jour les informations et les réglages de ce bien."
      isReadOnly={!state.mayChange}
      state={state}
      action={
        <Button look="main" icon={Pencil} onClick={() => setEditing(true)}>
          Modifier
        </Button>
      }
    >
      {({ asset }) =>
        isReady ? (
          <AssetSettingsPanel
            key={formTime}
            asset={asset}
            state={state}
            references={references}
            modalOpen={isEditing}
            onClose={() => setEditing(false)}
          />
        ) : (
          <div role="status" aria-busy aria-label="Chargement des paramètres de l’asset">
            <ListSkeleton />
          </div>
        )
      }
    </AssetDetailsWorkspace>
  );
};

const withPlaceOf = (asset: Asset | undefined, lieux: AssetReferences["lieux"]) =>
  !asset?.locationId || lieux.some(({ id }) => id === asset.locationId)
    ? lieux
    : [...lieux, { id: asset.locationId, nom: asset.locationName ?? "" }];

type AssetSettingsPanelProps = {
  asset: Asset;
  state: AssetBundleState;
  references: AssetReferences;
  modalOpen: boolean;
  onClose: () => void;
};

const AssetSettingsPanel = ({ asset, state, references, modalOpen, onClose }: AssetSettingsPanelProps) => {
  // As the latest save found it: a retry doesn’t send an override that is stored by now.
  const stored = useRef(asset);
  const exitReminder = useExitReminder(state.query.data);
  const form: SchemaForm<AssetSettingsForm, AssetSettings> = useSchemaForm(
    assetSettingsSchema,
    assetSettingsFormFromAsset(asset),
    {
      ...state.writeOptions("Asset mis à jour.", "La mise à jour de l’asset a produit une erreur invalide."),
      success: (_answer, { status }) =>
        exitReminder && hasLeftFleet(status) && !hasLeftFleet(asset.status)
          ? "Asset mis à jour. Il reste à saisir sa sortie, comme cette page l’indique."
          : "Asset mis à jour.",
      submit: (settings) => saveAssetSettings(stored.current, settings),
      latest: async () => {
        stored.current = (await assetsApi.detail(asset.uid)).asset;
        return assetSettingsFormFromAsset(stored.current);
      },
      onSuccess: onClose,
    },
  );
  return (
    <>
      <AssetSettingsSummary form={form} references={references} currency={state.currency} />
      {modalOpen && <AssetSettingsModal form={form} references={references} onClose={onClose} />}
    </>
  );
};

export default AssetSettingsTab;
