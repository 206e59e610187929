import { UserX } from "lucide-react";
import { useRouteId } from "@/core/navigation/routes/useRouteId";
import { WorkspaceLink } from "@/core/navigation/WorkspaceLink";
import { useEntitlements } from "@/core/workspace/contextEntitlements";
import { DetailList } from "@/ui/cards/DetailList";
import { QueryView } from "@/ui/data/QueryView";
import { EmptyState } from "@/ui/feedback/EmptyState";
import { PageHeader } from "@/ui/page/header/PageHeader";
import { RhAccess } from "../RhAccess";
import type { RhEmployee } from "../records/employee";
import { rhApi } from "../rhApi";
import { useRhData } from "../useRhData";
import { RhEmployeeForm } from "./RhEmployeeForm";

const RhEmployeeDetailPage = () => (
  <RhAccess permission="rh.employees.read">
    <Employee />
  </RhAccess>
);

const Employee = () => {
  const id = useRouteId();
  const employee = useRhData(`employees/${id}`, id ? () => rhApi.employee(id) : null, { noCache: true });
  const { fullName = "Employé", jobTitle, department } = employee.data ?? {};
  return (
    <PageHeader titre={fullName} infos={employee.data && `${jobTitle} · ${department}`}>
      {id ? (
        <QueryView query={employee} loading="Chargement de l’employé" errorTitle="Employé indisponible">
          {(record) => <EmployeeRecord employee={record} />}
        </QueryView>
      ) : (
        <EmptyState icon={UserX} titre="Employé indisponible" text="Cette adresse ne correspond à aucun employé." />
      )}
    </PageHeader>
  );
};

const EmployeeRecord = ({ employee }: { employee: RhEmployee }) => {
  const { hasEspacePermission } = useEntitlements();
  const { applicationId, startedOn, email, phone, endedOn } = employee;
  return (
    <div className="flex flex-col items-start gap-4 *:w-full">
      {applicationId && hasEspacePermission("rh.applications.read") && (
        <WorkspaceLink href={`/espace/rh/candidatures/${applicationId}`} className="btn-blanc w-fit!">
          Historique du recrutement
        </WorkspaceLink>
      )}
      {hasEspacePermission("rh.employees.manage") ? (
        <RhEmployeeForm key={employee.id} employee={employee} />
      ) : (
        <div className="card">
          <DetailList
            details={[
              ["Début d’emploi", startedOn],
              ["Email", email],
              ["Téléphone", phone],
              ["Fin d’emploi", endedOn],
            ]}
          />
        </div>
      )}
    </div>
  );
};

export default RhEmployeeDetailPage;
