import { membres } from "@platform/core/accounts";
import type { Own } from "@platform/core/own";
import { invalidField } from "@platform/core/refusal";
import { collection } from "@platform/core/store";
import type { RhEmployee, RhEmployeeInput } from "@/modules/rh/records/employee";

export type StoredEmployee = RhEmployee & { espaceId: number };
export const employees = collection<StoredEmployee>()("rhEmployees", "id");

/** `applicationId` names the application that the person was hired from. */
export const createEmployee = (own: Own, input: RhEmployeeInput, applicationId: number | null = null) => {
  checkLinkedMember(own, input.utilisateurId);
  return own(employees).add({ ...input, applicationId });
};

export const updateEmployee = (own: Own, { id, utilisateurId }: StoredEmployee, input: RhEmployeeInput) => {
  // The link to a member who has left since may stay.
  if (input.utilisateurId !== utilisateurId) checkLinkedMember(own, input.utilisateurId);
  return own(employees).change(id, input);
};

/** One record for each member, so that it is clear whose leave they ask for. */
const checkLinkedMember = (own: Own, utilisateurId: number | null) => {
  if (utilisateurId === null) return;
  if (!own(membres).find({ utilisateurId, status: "active" }))
    throw invalidField("utilisateurId", "Choisissez un membre actif de votre espace.");
  const linked = own(employees).find({ utilisateurId });
  if (linked) throw invalidField("utilisateurId", `Ce compte est déjà lié au dossier de ${linked.fullName}.`);
};

/** The employee that a form names under `employeeId`. */
export const checkEmployee = (own: Own, employeeId: number, field = "employeeId") => {
  if (!own(employees).get(employeeId)) throw invalidField(field, "Choisissez un employé de votre espace.");
};

export const nameOf = (own: Own, { employeeId }: { employeeId: number }) => own(employees).require(employeeId).fullName;
