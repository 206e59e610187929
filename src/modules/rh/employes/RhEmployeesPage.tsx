/*
 * Lists the employees, with each name leading to the record. A single call to
 * useCreateEmployeeLink settles both the header button and what the empty list may offer, so the
 * two agree on the right to create.
 */
import { Users } from "lucide-react";
import { WorkspaceLink } from "@/core/navigation/WorkspaceLink";
import { QueryView } from "@/ui/data/QueryView";
import { EmptyState } from "@/ui/feedback/EmptyState";
import { formatDate } from "@/ui/format";
import { PageHeader } from "@/ui/page/header/PageHeader";
import { FtTable, type FtTableColumn } from "@/ui/table/FtTable";
import { breakable } from "../breakable";
import type { RhEmployee } from "../records/employee";
import { rhApi } from "../rhApi";
import { useRhData } from "../rhQueries";
import { useCreateEmployeeLink } from "./useCreateEmployeeLink";

/**
 * Name, job and department may hold long words and are allowed to break; an employee without an
 * end date gets a dash, which tells a current employment from a cell that failed to fill.
 */
const columns: FtTableColumn<RhEmployee>[] = [
  {
    key: "name",
    header: "Nom",
    // Breaking anywhere lets a column shrink to almost a single letter, so min-w-28 sets a floor
    // that keeps names readable in a narrow table.
    render: ({ id, fullName }) => (
      <WorkspaceLink href={`/espace/rh/employes/${id}`} className="wrap-anywhere block min-w-28 hover:underline">
        {fullName}
      </WorkspaceLink>
    ),
  },
  { key: "job", header: "Poste", label: "", render: ({ jobTitle }) => breakable(jobTitle) },
  { key: "department", header: "Service", label: "", render: ({ department }) => breakable(department) },
  { key: "end", header: "Fin d’emploi", render: ({ endedOn }) => (endedOn ? formatDate(endedOn) : "—") },
];

const RhEmployeesPage = () => {
  const employees = useRhData("employees", rhApi.employees);
  // Either the link or false. The header takes it as it is, since React renders nothing for false,
  // while the empty state needs a real boolean and so converts it.
  const createLink = useCreateEmployeeLink();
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
            isAllowed={Boolean(createLink)}
            titre="Aucun employé"
            text="Créez le dossier d’un employé : ses contrats, ses congés, ses évaluations et sa paie en partent."
          />
        }
      >
        {(rows) => <FtTable rows={rows} columns={columns} getRowKey={({ id }) => id} />}
      </QueryView>
    </PageHeader>
  );
};

export default RhEmployeesPage;
