import { History } from "lucide-react";
import { useState } from "react";
import { espacesApi } from "@/core/api/espacesApi";
import { PageRefusedError } from "@/core/navigation/routes/routeErrors";
import type { AuditEntry } from "@/core/records/espace";
import type { AuditQuery } from "@/core/records/espaceRequests";
import { isModuleKey } from "@/core/records/moduleKeys";
import { useEntitlements } from "@/core/workspace/contextEntitlements";
import { useMay } from "@/core/workspace/useMay";
import { Pager } from "@/ui/data/Pager";
import { QueryView } from "@/ui/data/QueryView";
import { useEspaceQuery } from "@/ui/data/useEspaceQuery";
import { useListState } from "@/ui/data/useListState";
import { EmptyState } from "@/ui/feedback/EmptyState";
import { SmartInput } from "@/ui/inputs/SmartInput";
import { PageHeader } from "@/ui/page/header/PageHeader";
import { useEspaceWorkspace } from "../EspaceWorkspaceProvider";
import { AuditEntryModal } from "./AuditEntryModal";
import { AuditTable } from "./AuditTable";

const auditPageSize = 100;

/** The history is for those who may read it; the address alone opens nothing. */
const EspaceAuditPage = () => {
  const { espaceId } = useEspaceWorkspace();
  const may = useMay();
  if (!may("espace.audit.read")) throw new PageRefusedError();

  const { modules } = useEntitlements();
  const list = useListState<"module">();
  const [selected, setSelected] = useState<AuditEntry | null>(null);
  const module = list.filter("module");
  const query: AuditQuery = {
    limit: auditPageSize,
    offset: (list.page - 1) * auditPageSize,
    search: list.debouncedSearch,
    module: module === "espace" || isModuleKey(module) ? module : undefined,
  };
  const entries = useEspaceQuery(["espace", "audit", query], () => espacesApi.getAuditLogs(espaceId, query), {
    keepPrevious: true,
  });

  const moduleOptions = [{ codeModule: "espace", nomModule: "Espace" }, ...modules].map(
    ({ codeModule, nomModule }) => ({ id: codeModule, label: nomModule, value: codeModule }),
  );
  const emptyTexts = query.search
    ? { titre: "Aucune action trouvée", text: "Essayez un autre terme ou retirez le filtre de module." }
    : { titre: "Aucune entrée d’audit", text: "Les prochaines opérations sensibles seront listées ici." };
  return (
    <PageHeader
      titre="Historique de l’espace"
      infos="Retrouvez les changements importants et les personnes qui les ont effectués dans l’espace et ses modules."
    >
      <div className="flex flex-col gap-4">
        <SmartInput
          maxLength={200}
          placeholder="Rechercher une action, une entité ou un acteur"
          value={list.search}
          onSearchChange={list.setSearch}
          filterGroups={[{ id: "module", label: "Module", multiple: false, options: moduleOptions }]}
          onFiltersChange={([filter]) => list.setFilters({ module: filter?.option.id ?? "" })}
        />
        <QueryView
          query={entries}
          loading="Chargement de l’audit"
          failure="Impossible de charger l’audit de l’espace."
          empty={<EmptyState isSearch={!query.search && Boolean(module)} icon={History} {...emptyTexts} />}
        >
          {(rows) => <AuditTable entries={rows} isLoading={entries.isPlaceholderData} onOpen={setSelected} />}
        </QueryView>
        <Pager
          label="Pages de l’historique"
          rowsName="Actions"
          page={list.page}
          pageSize={auditPageSize}
          rowCount={entries.data?.length ?? 0}
          disabled={entries.isPlaceholderData}
          onPageChange={list.setPage}
        />
      </div>
      {selected && <AuditEntryModal entry={selected} onClose={() => setSelected(null)} />}
    </PageHeader>
  );
};

export default EspaceAuditPage;
