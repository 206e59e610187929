/*
 * Holds the whole choice behind a transfer: source computer, medium, folder and works. Everything
 * else is derived on each render from that state and the overview, so a medium that vanishes from
 * the data also vanishes from the choice. Copying, deleting and ejecting pass through a pending
 * confirmation before start sends them, while browsing is sent directly. The operation that a
 * browse creates is remembered by its id, and its listing is shown once the overview holds it.
 */
import { Copy, FolderOpen, Unplug } from "lucide-react";
import { useState } from "react";
import { Button } from "@/ui/buttons/Button";
import { Input } from "@/ui/inputs/Input";
import { Select } from "@/ui/inputs/Select";
import { showToast } from "@/ui/toasts/showToast";
import { useDevice } from "../ordinateurs/useDevice";
import { referenceKey } from "../records/catalogue";
import type { MediathequeRequest } from "../records/requests";
import {
  isReadyForCopy,
  mostWorksPerTransfer,
  type TransferEntry,
  type TransferKind,
  type TransferOverview,
} from "../records/transfers";
import { FolderListing } from "./FolderListing";
import { OperationQueue } from "./OperationQueue";
import { TargetChoice } from "./TargetChoice";
import { type PendingTransfer, TransferConfirmation } from "./TransferConfirmation";
import { useTransferActions } from "./useTransferActions";
import { WorkChoice } from "./WorkChoice";

type TransferPanelProps = {
  overview: TransferOverview;
  /** Whether the workspace's events arrive: nothing is asked of a medium whose state isn't known. */
  isLive: boolean;
  /**
   * Fixes the computer: the selector disappears and the queue shows only its operations.
   */
  pcId?: string;
  /**
   * With a request, its items replace the ticked works, and the order carries the request's id.
   */
  request?: MediathequeRequest;
};

const firstFolder = "Brevantil";

export const TransferPanel = ({ overview, isLive, pcId: fixedPcId, request }: TransferPanelProps) => {
  const [chosenPcId, setChosenPcId] = useState("");
  const [targetId, setTargetId] = useState<string | null>(null);
  const [folder, setFolder] = useState(firstFolder);
  // Id of the last browse started; cleared whenever the computer, medium or folder changes, so
  // that an old listing doesn't pass for the new place.
  const [browseId, setBrowseId] = useState<string | null>(null);
  const [workKeys, setWorkKeys] = useState<readonly string[]>([]);
  // The open dialog, or null when there is none.
  const [pending, setPending] = useState<PendingTransfer | null>(null);

  const pcId = fixedPcId ?? chosenPcId;
  const device = useDevice(pcId || null);
  const computer = overview.computers.find(({ id }) => id === pcId);
  // Media count only while events arrive and the computer is connected with a report. Otherwise
  // the list is empty, which also drops the choice below.
  const targets = isLive && computer?.connected && computer.observedAt ? computer.targets : [];
  const target = targets.find(({ id, state }) => id === targetId && state === "ready");
  // Another key may come in the place of one that was unplugged: it has to be chosen.
  if (targetId !== null && !target) {
    // Set during rendering, which React allows for a component's own state: it renders again at
    // once, and the null id keeps the condition from holding a second time.
    setTargetId(null);
    setBrowseId(null);
  }

  const actions = useTransferActions(({ id, kind }) => {
    if (kind === "browse") setBrowseId(id);
  });
  const canAct = target !== undefined && !actions.isBusy;
  // Keeps the order of ticking and silently skips keys that the inventory no longer has, so it can
  // be shorter than workKeys.
  const chosenWorks = workKeys.flatMap(
    (key) => device.data?.inventory.find((work) => referenceKey(work) === key) ?? [],
  );

  // inFolder exists for openFolder: after setFolder, this render's folder still holds the old
  // value, so the new one has to be handed over.
  const start = async (kind: TransferKind, entry: TransferEntry | null = null, inFolder = folder) => {
    // The medium may have gone between the click that opened the dialog and this call.
    if (!target) return;
    const isCopy = kind === "copy";
    const references = isCopy && !request ? chosenWorks : [];
    // With three works ticked and two still in the inventory, nothing is sent: the selection
    // shrinks to those two, and the dialog stays open for the person to confirm again.
    if (isCopy && !request && chosenWorks.length < workKeys.length) {
      setWorkKeys(chosenWorks.map(referenceKey));
      showToast("error", "Le contenu sélectionné n’est plus dans l’inventaire.");
      return;
    }
    const isStarted = await actions.start({
      pcId,
      kind,
      targetId: target.id,
      folder: inFolder,
      requestId: isCopy && request ? request.id : null,
      references: references.map(({ entityType, entityId }) => ({ entityType, entityId })),
      entry,
    });
    // Only now is the button that opened the dialog enabled again, and can take the focus back.
    if (isStarted) setPending(null);
  };
  const openFolder = (next: string) => {
    setFolder(next);
    setBrowseId(null);
    void start("browse", null, next);
  };
  // Stores the target object itself and not its id, so the dialog can still name a medium that has
  // left the list.
  const confirm = (kind: PendingTransfer["kind"], entry: TransferEntry | null = null) =>
    target && setPending({ kind, entry, target });

  // A request is judged by its own readiness; ticked works need a loaded inventory and a count
  // from 1 to mostWorksPerTransfer.
  const hasWorks = request
    ? isReadyForCopy(request)
    : device.data !== undefined && workKeys.length > 0 && workKeys.length <= mostWorksPerTransfer;
  // Medium and folder are compared as well as the id, so a listing is shown only for the place now
  // selected.
  const browsed = overview.operations.find(
    (operation) => operation.id === browseId && operation.targetId === targetId && operation.folder === folder,
  );
  // With a request, only its operations remain, plus the current browse, which carries no request
  // id.
  const queue = overview.operations.filter(
    (operation) =>
      (!fixedPcId || operation.pcId === fixedPcId) &&
      (!request || operation.requestId === request.id || operation.id === browseId),
  );

  return (
    <>
      <div className="grid gap-3 sm:grid-cols-2">
        {!fixedPcId && (
          <Select
            mode="label"
            label="Ordinateur source"
            value={pcId}
            options={[
              { value: "", label: "Choisir un ordinateur" },
              ...overview.computers.map(({ id, label, connected }) => ({
                value: id,
                label: connected ? label : `${label} · déconnecté`,
              })),
            ]}
            onChange={(next) => {
              setChosenPcId(next);
              // Media and works belong to one computer, so neither choice survives a change of
              // computer.
              setTargetId(null);
              setBrowseId(null);
              setWorkKeys([]);
            }}
          />
        )}
        <Input
          mode="label"
          label="Dossier de destination"
          value={folder}
          onChange={(event) => {
            setFolder(event.target.value);
            setBrowseId(null);
          }}
          // A phone's keyboard puts a space behind a word that it suggests, which would name another folder.
          onBlur={() => setFolder(folder.trim())}
        />
      </div>
      <TargetChoice
        computer={computer}
        isLive={isLive}
        serviceVersion={device.data?.latest?.serviceVersion ?? null}
        chosenId={target?.id}
        isBusy={actions.isBusy}
        onChoose={(id) => {
          setTargetId(id);
          // Choosing a medium puts the folder back to its first value, so a folder typed
          // beforehand is lost.
          setFolder(firstFolder);
          setBrowseId(null);
        }}
        onRefresh={() => actions.refresh(pcId)}
      />
      {request ? (
        <p>{request.items.map(({ titrePrincipal }) => titrePrincipal).join(", ")}</p>
      ) : (
        <WorkChoice hasComputer={pcId !== ""} device={device} chosenKeys={workKeys} onChange={setWorkKeys} />
      )}
      <div className="flex flex-wrap gap-2">
        <Button look="main" icon={Copy} disabled={!canAct || !hasWorks} onClick={() => confirm("copy")}>
          Préparer la copie
        </Button>
        <Button icon={FolderOpen} disabled={!canAct} onClick={() => start("browse")}>
          Consulter le dossier
        </Button>
        <Button icon={Unplug} disabled={!canAct} onClick={() => confirm("eject")}>
          Déconnecter le support
        </Button>
      </div>
      {browsed && (
        <FolderListing
          operation={browsed}
          canAct={canAct}
          onOpen={openFolder}
          onDelete={(entry) => confirm("delete", entry)}
        />
      )}
      <OperationQueue
        operations={queue}
        computers={overview.computers}
        canControl={isLive && !actions.isBusy}
        onControl={actions.control}
      />
      {pending && (
        <TransferConfirmation
          pending={pending}
          works={request?.items ?? chosenWorks}
          folder={folder}
          isBusy={actions.isBusy}
          canConfirm={canAct}
          onConfirm={() => start(pending.kind, pending.entry)}
          onClose={() => setPending(null)}
        />
      )}
    </>
  );
};
