/*
 * Opens the record of the employee whose id is in the route. The page loads it and takes its title
 * from it, then EmployeeRecord shows links to related screens and, below them, the details. What
 * appears there depends on rights: a form for those who manage employees, a plain list for the
 * others.
 */
import { UserX } from "lucide-react";
import { useRouteId } from "@/core/navigation/routes/useRouteId";
import { WorkspaceLink } from "@/core/navigation/WorkspaceLink";
import type { EspacePermissionKey } from "@/core/records/espacePermissionKeys";
import { useMay } from "@/core/workspace/useMay";
import { DetailList } from "@/ui/cards/DetailList";
import { QueryView } from "@/ui/data/QueryView";
import { EmptyState } from "@/ui/feedback/EmptyState";
import { formatDate } from "@/ui/format";
import { PageHeader } from "@/ui/page/header/PageHeader";
import type { RhEmployee } from "../records/employee";
import { rhApi } from "../rhApi";
import { useRhData } from "../rhQueries";
import { RhEmployeeForm } from "./RhEmployeeForm";

const RhEmployeeDetailPage = () => {
  const id = useRouteId();
  // Hooks must run on each render, so a missing id is handled by passing null as the fetcher and
  // not by skipping the call. The page then shows the empty state in place of QueryView.
  const employee = useRhData(`employees/${id}`, id ? () => rhApi.employee(id) : null, { noCache: true });
  // Until the record is there, the title falls back to "Employé". Job and department have no
  // fallback, which is why infos first checks employee.data; without that check it would read
  // "undefined · undefined".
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

/** What starts from an employee’s record. */
const followUps: { href: string; label: string; permission: EspacePermissionKey }[] = [
  { href: "/espace/rh/contrats", label: "Contrats", permission: "rh.payroll.read" },
  { href: "/espace/rh/conges", label: "Congés", permission: "rh.leave.read" },
  { href: "/espace/rh/evaluations", label: "Évaluations", permission: "rh.evaluations.read" },
  { href: "/espace/rh/paie", label: "Paie", permission: "rh.payroll.read" },
];

/**
 * The page above can refer to this constant before its definition because it renders after the
 * whole module has been evaluated.
 */
const EmployeeRecord = ({ employee }: { employee: RhEmployee }) => {
  const may = useMay();
  // The recruitment link needs applicationId as well as the right, so an employee without an
  // application has no such link.
  const { applicationId, startedOn, email, phone, endedOn } = employee;
  // Refused links render nothing, so the nav may have no children at all; empty:hidden then
  // removes it and the gap it would leave. The key on RhEmployeeForm mounts a new form for another
  // employee, so that values typed for one do not carry over to the next.
  return (
    <div className="flex flex-col items-start gap-4 *:w-full">
      <nav
        aria-label="Suivi de l’employé"
        className="flex flex-wrap gap-2 max-sm:gap-1.5 max-sm:*:flex-auto max-sm:*:px-2 empty:hidden"
      >
        {applicationId && may("rh.applications.read") && (
          <WorkspaceLink href={`/espace/rh/candidatures/${applicationId}`} className="btn-blanc">
            Historique du recrutement
          </WorkspaceLink>
        )}
        {followUps
          .filter(({ permission }) => may(permission))
          .map(({ href, label }) => (
            <WorkspaceLink key={href} href={href} className="btn-blanc">
              {label}
            </WorkspaceLink>
          ))}
      </nav>
      {may("rh.employees.manage") ? (
        <RhEmployeeForm key={employee.id} employee={employee} />
      ) : (
        <div className="card">
          <DetailList
            details={[
              ["Début d’emploi", formatDate(startedOn)],
              ["Email", email],
              ["Téléphone", phone],
              ["Fin d’emploi", endedOn && formatDate(endedOn)],
            ]}
          />
        </div>
      )}
    </div>
  );
};

export default RhEmployeeDetailPage;
