import { Plus } from "lucide-react";
import { WorkspaceLink } from "@/core/navigation/WorkspaceLink";
import { useMay } from "@/core/workspace/useMay";

/** False without the right to create an employee. */
export const useCreateEmployeeLink = () =>
  useMay()("rh.employees.manage") && (
    <WorkspaceLink href="/espace/rh/employes/nouveau" className="btn-principal">
      <Plus size={20} strokeWidth={1.75} aria-hidden />
      Créer un employé
    </WorkspaceLink>
  );
