/*
 * Records an evaluation of an employee, with the form state in a hook apart from the fields, so
 * that the state can belong to the page. After a save the form is partly cleared for the next
 * entry. Sending is tied to the choice of an employee, which the component follows as it changes.
 */
import { useFormValue } from "@/ui/form/Field";
import { FormCard } from "@/ui/form/FormCard";
import { TextAreaField } from "@/ui/form/TextAreaField";
import { TextField } from "@/ui/form/TextField";
import { useSchemaForm } from "@/ui/form/useSchemaForm";
import type { SelectOption } from "@/ui/inputs/fieldTypes";
import { EmployeeField } from "../employes/EmployeeField";
import { rhEvaluationInput } from "../records/followUp";
import { rhApi } from "../rhApi";

/**
 * Also the base of the reset after a save, so a field added here is cleared then as well.
 */
const newEvaluation = { employeeId: null, period: "", assessment: "", objectives: "" };

export const useEvaluationForm = () => {
  const form = useSchemaForm(rhEvaluationInput, newEvaluation, {
    latest: undefined,
    submit: rhApi.createEvaluation,
    success: "Évaluation enregistrée.",
    failure: "Enregistrement impossible.",
    invalidates: [["rh"]],
    // The employee and period come from the input just submitted and are kept; the two long texts
    // return to empty. After a save for employee 7, that choice and the period remain while
    // assessment and objectives are blank. The callback may use form, as it runs after the
    // constant is set, and the written void keeps the type of form from depending on itself.
    onSuccess: (_, { employeeId, period }): void => form.reset({ ...newEvaluation, employeeId, period }),
  });
  return form;
};

type EvaluationFormProps = { form: ReturnType<typeof useEvaluationForm>; employees: SelectOption[] };

export const EvaluationForm = ({ form, employees }: EvaluationFormProps) => {
  // Followed through the hook so that a choice renders the card again and lifts disabled; reading
  // it once with getValues would not.
  const employeeId = useFormValue(form, "employeeId");
  return (
    <FormCard
      form={form}
      title="Réaliser une évaluation"
      submitLabel="Enregistrer mon évaluation"
      disabled={!employeeId}
      takesFocus
    >
      <EmployeeField form={form} name="employeeId" employees={employees} />
      <TextField form={form} name="period" label="Période ou contexte" required />
      <div className="col-span-full flex flex-col gap-3">
        <TextAreaField form={form} name="assessment" label="Évaluation" required />
        <TextAreaField form={form} name="objectives" label="Objectifs convenus" required />
      </div>
    </FormCard>
  );
};
