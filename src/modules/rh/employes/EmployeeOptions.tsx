import { Users } from "lucide-react";
import type { ReactNode } from "react";
import { QueryView } from "@/ui/data/QueryView";
import { EmptyState } from "@/ui/feedback/EmptyState";
import type { SelectOption } from "@/ui/inputs/fieldTypes";
import { rhApi } from "../rhApi";
import { useRhData } from "../rhQueries";
import { useCreateEmployeeLink } from "./useCreateEmployeeLink";

/** Loads the employees for a form that chooses one of them. */
export const EmployeeOptions = ({ children }: { children: (employees: SelectOption[]) => ReactNode }) => (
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
        employees.map(({ id, fullName, utilisateurId }) => ({
          value: id,
          label: fullName,
          avatar: { photoProfil: null, name: fullName, utilisateurId },
        })),
      )
    }
  </QueryView>
);
