import { History } from "lucide-react";
import { useState } from "react";
import type { AuditEntry } from "@/core/records/espace";
import type { AuditQuery } from "@/core/records/espaceRequests";
import { isModuleKey } from "@/core/records/moduleKeys";
import { useEntitlements } from "@/core/workspace/contextEntitlements";
import { EmptyState } from "@/ui/feedback/EmptyState";
import { LoadingBubble } from "@/ui/feedback/LoadingBubble";
import { SmartInput } from "@/ui/inputs/SmartInput";
import type { SmartInputFilter } from "@/ui/inputs/search/smartFilters";
import { PageHeader } from "@/ui/page/header/PageHeader";
import { ErrorPage } from "@/ui/page/status/ErrorPage";
import { useEspaceWorkspace } from "../EspaceWorkspaceProvider";
import { isPermissionGranted } from "../isPermissionGranted";
import { AuditEntryModal } from "./AuditEntryModal";
import { AuditPager } from "./AuditPager";
import { AuditTable } from "./AuditTable";
import { auditPageSize, auditPaging } from "./auditPaging";
import { useAuditEntries } from "./useAuditEntries";

/** The history is for those who may read it; the address alone opens nothing. */
const EspaceAuditPage = () => {
  const { permissions } = useEspaceWorkspace();
  if (!isPermissionGranted(permissions, "espace.audit.read"))
    throw new Error("Cette page espace n’est pas accessible.");
  return <AuditHistory />;
};

const AuditHistory = () => {
  const { modules } = useEntitlements();
  const [search, setSearch] = useState("");
  const [module, setModule] = useState<AuditQuery["module"]>();
  const [offset, setOffset] = useState(0);
  const [selected, setSelected] = useState<AuditEntry | null>(null);
  const { entries, isLoading, error, reload } = useAuditEntries({
    limit: auditPageSize,
    offset,
    search: search.trim() || undefined,
    module,
  });

  const changeSearch = (text: string) => {
    setSearch(text);
    setOffset(0);
  };
  const changeFilters = ([filter]: SmartInputFilter[]) => {
    const value = filter?.option.value;
    if (value === undefined || value === "espace") setModule(value);
    else if (typeof value === "string" && isModuleKey(value)) setModule(value);
    setOffset(0);
  };

  const paging = auditPaging(offset, entries.length);
  return (
    <PageHeader
      titre="Historique de l’espace"
      infos="Retrouvez les changements importants et les personnes qui les ont effectués dans l’espace et ses modules."
    >
      <div className="flex flex-col gap-4">
        <SmartInput
          maxLength={200}
          placeholder="Rechercher une action, une entité ou un acteur"
          value={search}
          onSearchChange={changeSearch}
          filterGroups={[
            {
              id: "module",
              label: "Module",
              multiple: false,
              options: [
                { id: "espace", label: "Espace", value: "espace" },
                ...modules.map(({ codeModule, nomModule }) => ({
                  id: codeModule,
                  label: nomModule,
                  value: codeModule,
                })),
              ],
            },
          ]}
          onFiltersChange={changeFilters}
        />
        {isLoading && <LoadingBubble label="Chargement de l’audit" />}
        {error && !isLoading && <ErrorPage mode="banner" error={new Error(error)} onRetry={reload} />}
        {entries.length > 0 && <AuditTable entries={entries} isLoading={isLoading} onOpen={setSelected} />}
        {entries.length === 0 && !isLoading && !error && (
          <EmptyState
            icon={History}
            {...(search.trim()
              ? { titre: "Aucune action trouvée", text: "Essayez un autre terme ou retirez le filtre de module." }
              : { titre: "Aucune entrée d’audit", text: "Les prochaines opérations sensibles seront listées ici." })}
          />
        )}
        {paging && <AuditPager paging={paging} isLoading={isLoading} onMove={setOffset} />}
      </div>
      {selected && <AuditEntryModal entry={selected} onClose={() => setSelected(null)} />}
    </PageHeader>
  );
};

export default EspaceAuditPage;
