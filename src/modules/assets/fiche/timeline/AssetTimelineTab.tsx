/*
 * Shows one asset's timeline and lets the user add an event to it. The asset id comes from the
 * route, and a single bundle state feeds the frame, the list and the dialog.
 */
import { useState } from "react";
import { AddButton } from "../../widgets/AddButton";
import { AssetDetailsWorkspace } from "../AssetDetailsWorkspace";
import { useAssetBundle, useAssetRouteId } from "../useAssetBundle";
import { AssetEventModal } from "./AssetEventModal";
import { AssetTimelineList } from "./AssetTimelineList";

const AssetTimelineTab = () => {
  // `useAssetRouteId` throws on a blank id, so no bundle is ever requested without one.
  const state = useAssetBundle(useAssetRouteId());
  // The flag lives here because the button sits in the frame's `action` while the dialog is among
  // its children.
  const [isAdding, setAdding] = useState(false);
  // `events` may be absent from a bundle, hence the empty default. `loadBundle` rejects a bundle
  // whose asset is in another currency, so `state.currency` is the right one for a loaded asset's
  // costs.
  return (
    <AssetDetailsWorkspace
      titre="Historique du bien"
      infos="Retrouvez les événements importants de la vie de ce bien."
      state={state}
      action={<AddButton label="Ajouter" onClick={() => setAdding(true)} />}
    >
      {({ asset, events = [] }) => (
        <>
          <AssetTimelineList events={events} currency={state.currency} />
          <AssetEventModal uid={asset.uid} state={state} open={isAdding} onClose={() => setAdding(false)} />
        </>
      )}
    </AssetDetailsWorkspace>
  );
};

export default AssetTimelineTab;
