import { Users } from "lucide-react";
import type { ReactNode } from "react";
import { QueryView } from "@/ui/data/QueryView";
import { EmptyState } from "@/ui/feedback/EmptyState";
import type { SelectOption } from "@/ui/inputs/fieldTypes";
import { rhApi } from "../rhApi";
import { useRhData } from "../rhQueries";
import { useCreateEmployeeLink } from "./useCreateEmployeeLink";

/** With the start of the employment, which a contract often shares. */
export type EmployeeOption = SelectOption & { startedOn: string };

/** Loads the employees for a form that chooses one of them. */
export const EmployeeOptions = ({ children }: { children: (employees: EmployeeOption[]) => ReactNode }) => (
  <QueryView
    query={useRhData("employees", rhApi.employees)}
    loading="Chargement des employés"
    errorTitle="Chargement impossible"
    empty={
      <EmptyState
        icon={Users}
        titre="Aucun employé"
        text="Créez d’abord le dossier d’un employé."
        action={useCreateEmployeeLink()}
      />
    }
  >
    {(employees) =>
      children(
        employees.map(({ id, fullName, utilisateurId, startedOn }) => ({
          value: id,
          label: fullName,
          startedOn,
          avatar: { photoProfil: null, name: fullName, utilisateurId },
        })),
      )
    }
  </QueryView>
);
