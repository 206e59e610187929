import type { AuditEntry } from "@/core/records/espace";
import { EspaceMoment } from "@/ui/EspaceMoment";
import { useFollowedPresence } from "@/ui/presence/useFollowedPresence";
import { FtTable, type FtTableColumn } from "@/ui/table/FtTable";
import { AuditActor, entityOf, useModuleName } from "./auditDisplay";

type AuditTableProps = { entries: AuditEntry[]; isLoading: boolean; onOpen: (entry: AuditEntry) => void };

export const AuditTable = ({ entries, isLoading, onOpen }: AuditTableProps) => {
  const nameModule = useModuleName();
  useFollowedPresence(entries.map(({ utilisateurId }) => utilisateurId));
  const columns: FtTableColumn<AuditEntry>[] = [
    { key: "acteur", header: "Acteur", render: (entry) => <AuditActor entry={entry} size={40} /> },
    {
      key: "operation",
      header: "Action",
      label: "",
      render: ({ action }) => <strong className="font-semibold">{action}</strong>,
    },
    { key: "module", header: "Module", label: "", render: ({ codeModule }) => nameModule(codeModule) },
    { key: "entite", header: "Entité", label: "", render: entityOf },
    {
      key: "date",
      header: "Date",
      label: "",
      render: ({ dateCreation }) => <EspaceMoment at={dateCreation} />,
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
