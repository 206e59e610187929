import { Plus, Users } from "lucide-react";
import { WorkspaceLink } from "@/core/navigation/WorkspaceLink";
import { useEntitlements } from "@/core/workspace/contextEntitlements";
import { QueryView } from "@/ui/data/QueryView";
import { EmptyState } from "@/ui/feedback/EmptyState";
import { PageHeader } from "@/ui/page/header/PageHeader";
import { FtTable, type FtTableColumn } from "@/ui/table/FtTable";
import { RhAccess } from "../RhAccess";
import type { RhEmployee } from "../records/employee";
import { rhApi } from "../rhApi";
import { useRhData } from "../useRhData";

const columns: FtTableColumn<RhEmployee>[] = [
  {
    key: "name",
    header: "Nom",
    render: ({ id, fullName }) => (
      <WorkspaceLink href={`/espace/rh/employes/${id}`} className="hover:underline">
        {fullName}
      </WorkspaceLink>
    ),
  },
  { key: "job", header: "Poste", label: "", render: ({ jobTitle }) => jobTitle },
  { key: "department", header: "Service", label: "", render: ({ department }) => department },
  { key: "end", header: "Fin d’emploi", render: ({ endedOn }) => endedOn ?? "En cours" },
];

const Employees = () => {
  const employees = useRhData("employees", rhApi.employees);
  const createLink = useEntitlements().hasEspacePermission("rh.employees.manage") && (
    <WorkspaceLink href="/espace/rh/employes/nouveau" className="btn-principal">
      <Plus size={20} strokeWidth={1.75} aria-hidden />
      Créer un employé
    </WorkspaceLink>
  );
  return (
    <PageHeader
      titre="Employés"
      infos="Retrouvez les dossiers de vos employés et mettez à jour leurs informations."
      action={createLink}
    >
      <QueryView
        query={employees}
        loading="Chargement des employés"
        errorTitle="Chargement impossible"
        empty={
          <EmptyState
            icon={Users}
            titre="Aucun employé"
            text="Contrats, congés, évaluations et paie partent du dossier de l’employé."
            action={createLink}
          />
        }
      >
        {(rows) => <FtTable rows={rows} columns={columns} getRowKey={({ id }) => id} />}
      </QueryView>
    </PageHeader>
  );
};

const RhEmployeesPage = () => (
  <RhAccess permission="rh.employees.read">
    <Employees />
  </RhAccess>
);

export default RhEmployeesPage;
