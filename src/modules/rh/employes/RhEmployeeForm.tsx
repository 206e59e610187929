/*
 * Creates or edits an employee with the same fields. The employee prop decides the rest: the
 * starting values, the call made on submit, whether a stored version can be read again, and
 * whether the page changes afterwards. Both ways of submitting return the id, so what follows a
 * save can treat them alike.
 */
import { useAnswerRouter } from "@/core/navigation/leaving/useAnswerRouter";
import { DateField } from "@/ui/form/DateField";
import { FormCard } from "@/ui/form/FormCard";
import { PhoneField } from "@/ui/form/PhoneField";
import { TextField } from "@/ui/form/TextField";
import { useSchemaForm } from "@/ui/form/useSchemaForm";
import { type RhEmployee, rhEmployeeInput } from "../records/employee";
import { rhApi } from "../rhApi";
import { LinkedMemberField } from "./LinkedMemberField";

/**
 * The fields labelled as optional (email, end of employment and linked account) start as null, the
 * others as empty text.
 */
const newEmployee = {
  fullName: "",
  email: null,
  phone: "",
  jobTitle: "",
  department: "",
  startedOn: "",
  endedOn: null,
  utilisateurId: null,
};

/** The record of an employee; without one, a new record, which then opens. */
export const RhEmployeeForm = ({ employee }: { employee?: RhEmployee }) => {
  const router = useAnswerRouter();
  const form = useSchemaForm(rhEmployeeInput, employee ?? newEmployee, {
    // creationId goes with a creation alone; an update is already identified by the employee's own
    // id.
    submit: async (input, creationId) => {
      if (!employee) return (await rhApi.createEmployee(input, creationId)).id;
      // Awaited so that a refused update rejects here, before the id is returned as for a
      // successful save.
      await rhApi.updateEmployee(employee.id, input);
      return employee.id;
    },
    latest: employee && (() => rhApi.employee(employee.id)),
    success: "Dossier employé enregistré.",
    failure: "Enregistrement impossible.",
    invalidates: [["rh"]],
    // With an employee the expression stops at the left side and the page stays where it is.
    // Without one, the new id leads to the record: a creation that returns 12 opens employee 12,
    // where the same form then edits.
    onSuccess: (id) => employee || router.push(`/espace/rh/employes/${id}`),
  });

  return (
    <FormCard form={form} title="Dossier de l’employé">
      <TextField form={form} name="fullName" label="Nom complet" autoComplete="off" required />
      <TextField form={form} name="email" type="email" label="Email (facultatif)" autoComplete="off" />
      <PhoneField form={form} name="phone" label="Téléphone" defaultCountry="mg" autoComplete="off" />
      <TextField form={form} name="jobTitle" label="Poste" required />
      <TextField form={form} name="department" label="Service" required />
      <DateField form={form} name="startedOn" label="Début d’emploi" required />
      <DateField form={form} name="endedOn" label="Fin d’emploi (facultative)" />
      <LinkedMemberField form={form} name="utilisateurId" />
      <p className="col-span-full text-muted text-sm">
        Le compte lié doit être un membre actif de cet espace. Ce lien permet les demandes personnelles de congé.
      </p>
    </FormCard>
  );
};
