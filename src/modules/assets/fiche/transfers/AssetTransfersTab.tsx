/*
 * Lists the transfers of one asset and opens the dialog that records a new one. Two loads feed it:
 * the asset's bundle, which brings the transfers and the current owner, and the active places,
 * which fill the dialog's select. Both report their errors through the same bundle state, so the
 * frame has one message and one retry for the two.
 */
import { ArrowLeftRight } from "lucide-react";
import { useState } from "react";
import { EmptyState } from "@/ui/feedback/EmptyState";
import { FtTable, type FtTableColumn } from "@/ui/table/FtTable";
import { useActiveLieux } from "@/workspace/widgets/useActiveLieux";
import type { AssetTransfer } from "../../records/transfer";
import { AddButton } from "../../widgets/AddButton";
import { dateCell, emailCell, textCell } from "../../widgets/historyCells";
import { AssetDetailsWorkspace } from "../AssetDetailsWorkspace";
import { useAssetBundle, useAssetRouteId } from "../useAssetBundle";
import { AssetTransferModal } from "./AssetTransferModal";

/**
 * Kept outside the component, so the table gets the same array on each render. The old and new
 * places and owners are read from the transfer row itself, not looked up in the list of active
 * places.
 */
const columns: FtTableColumn<AssetTransfer>[] = [
  { key: "from", header: "Ancien emplacement", isDetail: true, render: (row) => textCell(row.fromLocationName) },
  { key: "to", header: "Nouvel emplacement", render: (row) => textCell(row.toLocationName) },
  { key: "oldOwner", header: "Ancien propriétaire", isWide: true, render: (row) => emailCell(row.fromOwnerEmail) },
  { key: "newOwner", header: "Nouveau propriétaire", isWide: true, render: (row) => emailCell(row.toOwnerEmail) },
  { key: "date", header: "Date transfert", label: "", isName: true, render: (row) => dateCell(row.transferDate) },
  { key: "note", header: "Note", label: "", fullWidth: true, render: (row) => textCell(row.note) },
];

const AssetTransfersTab = () => {
  // This query has to exist before the bundle hook is called, which takes it as an argument.
  const lieux = useActiveLieux();
  // Handing `lieux` over adds its error to `state.error` and its `refetch` to `state.retry`, which
  // reloads it only if it had failed. If the bundle fails too, the bundle's message is the one
  // shown. The `failure` text is for an error that brings no message of its own.
  const state = useAssetBundle(useAssetRouteId(), {
    queries: [lieux],
    failure: "Le chargement des emplacements a produit une erreur invalide.",
  });
  const [isAdding, setAdding] = useState(false);
  // The dialog is rendered beside the empty state as well as beside the table, so a first transfer
  // can be added. Until the places arrive, its select gets an empty list. The owner uses `||`, not
  // `??`, so that an empty name also falls back to the email.
  return (
    <AssetDetailsWorkspace
      titre="Déplacements du bien"
      infos="Suivez les changements d’emplacement et d’affectation de ce bien."
      state={state}
      action={<AddButton label="Nouveau transfert" onClick={() => setAdding(true)} />}
    >
      {({ asset, transfers }) => (
        <>
          {transfers.length === 0 ? (
            <EmptyState
              icon={ArrowLeftRight}
              titre="Aucun transfert disponible"
              text="L’historique de transfert s’affichera ici."
            />
          ) : (
            <FtTable rows={transfers} columns={columns} getRowKey={({ id }) => id} />
          )}
          <AssetTransferModal
            uid={asset.uid}
            state={state}
            lieux={lieux.data ?? []}
            owner={asset.ownerName || asset.ownerEmail}
            open={isAdding}
            onClose={() => setAdding(false)}
          />
        </>
      )}
    </AssetDetailsWorkspace>
  );
};

export default AssetTransfersTab;
