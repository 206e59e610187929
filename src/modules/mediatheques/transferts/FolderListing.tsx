/*
 * Shows what one operation has read from a medium as a table, without reading anything itself.
 * Opening a folder, going up and deleting a file are handed to the caller through `onOpen` and
 * `onDelete`, and the rows change once the caller passes an operation with other entries. `canAct`
 * disables all three actions together and leaves the listing readable.
 */
import { CornerLeftUp, Trash2 } from "lucide-react";
import { BoutonIcon } from "@/ui/buttons/BoutonIcon";
import { Button } from "@/ui/buttons/Button";
import { EmptyState } from "@/ui/feedback/EmptyState";
import { SectionHeader } from "@/ui/page/SectionHeader";
import { FtTable } from "@/ui/table/FtTable";
import { useReportTime } from "../ordinateurs/useReportTime";
import type { TransferEntry, TransferOperation } from "../records/transfers";
import { formatCapacity } from "./transferTexts";

type FolderListingProps = {
  operation: TransferOperation;
  canAct: boolean;
  /**
   * Receives the whole path from the top of the medium, not just the entry's name.
   */
  onOpen: (folder: string) => void;
  onDelete: (entry: TransferEntry) => void;
};

/** What a folder of the medium holds, once the computer has read it. */
export const FolderListing = ({ operation, canAct, onOpen, onDelete }: FolderListingProps) => {
  const formatReportTime = useReportTime();
  const { folder, updatedAt, progress } = operation;
  const { entries, truncated } = progress;
  // Null means that no listing exists, so nothing is shown. An empty list is a folder that was
  // read, and gets the empty state below.
  if (!entries) return null;
  // The way up drops the last name: `Brevantil/Films` leads to `Brevantil`. There and at the top
  // of the medium the button is left out.
  return (
    <section className="grid gap-3">
      <SectionHeader
        titre={`Contenu de ${folder || "ce support"}`}
        infos={`Relevé du ${formatReportTime(updatedAt)}. Les modifications signalées par le support actualisent ce relevé automatiquement.`}
        action={
          folder !== "Brevantil" &&
          folder !== "" && (
            <Button
              icon={CornerLeftUp}
              disabled={!canAct}
              onClick={() => onOpen(folder.split("/").slice(0, -1).join("/"))}
            >
              Dossier parent
            </Button>
          )
        }
      />
      {truncated && <p>Les 1 000 premières entrées sont affichées. Ouvrez un sous-dossier pour affiner.</p>}
      {entries.length === 0 ? (
        <EmptyState titre="Dossier vide" text="" />
      ) : (
        <FtTable
          rows={entries}
          getRowKey={({ fingerprint }) => fingerprint}
          columns={[
            {
              key: "name",
              header: "Nom",
              // At the top of the medium the name stands alone, since a leading "/" would give an
              // empty first name, which `transferFolder` refuses.
              render: (entry) =>
                entry.folder ? (
                  <button
                    type="button"
                    disabled={!canAct}
                    onClick={() => onOpen(folder ? `${folder}/${entry.name}` : entry.name)}
                    className="font-semibold text-accent hover:underline"
                  >
                    {entry.name}/
                  </button>
                ) : (
                  entry.name
                ),
            },
            {
              key: "size",
              header: "Taille",
              isNumber: true,
              render: (entry) => (entry.folder ? "Dossier" : formatCapacity(entry.sizeBytes)),
            },
            {
              key: "actions",
              header: "Actions",
              // Only files can be deleted from here; the cell of a folder stays empty.
              render: (entry) =>
                !entry.folder && (
                  <BoutonIcon
                    icon={Trash2}
                    danger
                    aria-label="Supprimer…"
                    disabled={!canAct}
                    onClick={() => onDelete(entry)}
                  />
                ),
            },
          ]}
        />
      )}
    </section>
  );
};
