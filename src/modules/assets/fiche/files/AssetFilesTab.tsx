/*
 * Shows the files of the asset named by the route, with a button that opens the upload dialog. The
 * open flag lives here because the button sits in the frame's action slot and the dialog among its
 * children.
 */
import { Upload } from "lucide-react";
import { useState } from "react";
import { Button } from "@/ui/buttons/Button";
import { isAssetPhoto } from "../../records/file";
import { AssetDetailsWorkspace } from "../AssetDetailsWorkspace";
import { useAssetBundle, useAssetRouteId } from "../useAssetBundle";
import { AssetFilesPanel } from "./AssetFilesPanel";
import { AssetUploadModal } from "./AssetUploadModal";

const AssetFilesTab = () => {
  const state = useAssetBundle(useAssetRouteId());
  const [isAdding, setAdding] = useState(false);
  // The photo count is taken from the same files that the panel shows, so the dialog's limit
  // follows the bundle in the state.
  return (
    <AssetDetailsWorkspace
      titre="Documents du bien"
      infos="Retrouvez les fichiers et justificatifs liés à ce bien."
      state={state}
      action={
        <Button look="main" icon={Upload} onClick={() => setAdding(true)}>
          Envoyer
        </Button>
      }
    >
      {({ asset, files }) => (
        <>
          <AssetFilesPanel uid={asset.uid} files={files} />
          <AssetUploadModal
            uid={asset.uid}
            state={state}
            photoCount={files.filter(isAssetPhoto).length}
            open={isAdding}
            onClose={() => setAdding(false)}
          />
        </>
      )}
    </AssetDetailsWorkspace>
  );
};

export default AssetFilesTab;
