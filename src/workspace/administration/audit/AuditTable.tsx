import type { AuditEntry } from "@/core/records/espace";
import { useFollowedPresence } from "@/ui/presence/useFollowedPresence";
import { FtTable, type FtTableColumn } from "@/ui/table/FtTable";
import { formatEspaceDateTime } from "../formatEspaceDateTime";
import { AuditActor } from "./AuditActor";
import { entityOf } from "./entityOf";
import { useModuleName } from "./useModuleName";

type AuditTableProps = { entries: AuditEntry[]; isLoading: boolean; onOpen: (entry: AuditEntry) => void };

export const AuditTable = ({ entries, isLoading, onOpen }: AuditTableProps) => {
  const nameModule = useModuleName();
  useFollowedPresence(entries.map(({ utilisateurId }) => utilisateurId));
  const columns: FtTableColumn<AuditEntry>[] = [
    { key: "acteur", header: "Acteur", render: (entry) => <AuditActor entry={entry} size={42} /> },
    { key: "operation", header: "Action", render: ({ action }) => <strong className="font-semibold">{action}</strong> },
    { key: "module", header: "Module", render: ({ codeModule }) => nameModule(codeModule) },
    { key: "entite", header: "Entité", render: entityOf },
    {
      key: "date",
      header: "Date",
      render: ({ dateCreation }) => <time dateTime={dateCreation}>{formatEspaceDateTime(dateCreation)}</time>,
    },
  ];
  return (
    <div aria-busy={isLoading} className="transition-opacity aria-busy:opacity-55">
      <FtTable
        rows={entries}
        columns={columns}
        getRowKey={({ espaceAuditEntryId }) => espaceAuditEntryId}
        onRowClick={onOpen}
      />
    </div>
  );
};
