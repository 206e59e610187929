/*
 * Records a new contract, with the form state in a hook and the fields in a component that
 * receives it. This split lets the state outlive the fields when they are taken off the page. The
 * list of employees serves the selection and also supplies the start date proposed when one is
 * chosen.
 */
import { AmountField } from "@/ui/form/AmountField";
import { DateField } from "@/ui/form/DateField";
import { useFormValue } from "@/ui/form/Field";
import { FormCard } from "@/ui/form/FormCard";
import { TextAreaField } from "@/ui/form/TextAreaField";
import { TextField } from "@/ui/form/TextField";
import { useSchemaForm } from "@/ui/form/useSchemaForm";
import { EmployeeField } from "../employes/EmployeeField";
import type { EmployeeOption } from "../employes/EmployeeOptions";
import { rhContractInput } from "../records/followUp";
import { rhApi } from "../rhApi";

/**
 * The employee and the optional end date start as null, the other fields as empty text. The empty
 * startsOn matters to proposeStart, which takes it as a date nobody has typed.
 */
const newContract = { employeeId: null, title: "", startsOn: "", endsOn: null, remuneration: "", notes: "" };

/** Keeps what was typed after a save: the next contract is often alike. */
export const useContractForm = () =>
  useSchemaForm(rhContractInput, newContract, {
    latest: undefined,
    submit: rhApi.createContract,
    success: "Contrat enregistré.",
    failure: "Enregistrement impossible.",
    invalidates: [["rh"]],
  });

type ContractFormProps = { form: ReturnType<typeof useContractForm>; employees: EmployeeOption[] };

export const ContractForm = ({ form, employees }: ContractFormProps) => {
  // Value as of this render. When proposeStart runs it stands for the previous choice, while
  // form.getValues reads the new one.
  const employeeId = useFormValue(form, "employeeId");
  // Gives empty text when no employee matches, as with null before the first choice. That equals
  // the initial startsOn, so the first choice can fill the date.
  const employmentStart = (id: unknown) => employees.find(({ value }) => value === id)?.startedOn ?? "";
  /** Unless another date was typed. */
  const proposeStart = () => {
    // An entry with a problem counts as typed too, and is left in place even if the form value
    // still matches the old proposal.
    const isBegun = form.texts.get("startsOn")?.problem;
    // Suppose A started on the 1st and B on the 15th. Choosing A replaces the empty date with the
    // 1st; changing to B finds the 1st still there and puts the 15th. Had the 10th been typed in
    // between, it would differ from A's date and stay.
    if (!isBegun && form.getValues("startsOn") === employmentStart(employeeId))
      form.setValue("startsOn", employmentStart(form.getValues("employeeId")));
  };
  return (
    <FormCard form={form} title="Enregistrer un contrat" takesFocus>
      <EmployeeField form={form} name="employeeId" employees={employees} onChosen={proposeStart} />
      <TextField form={form} name="title" label="Intitulé / type de contrat" required />
      <DateField form={form} name="startsOn" label="Début" required />
      <DateField form={form} name="endsOn" label="Fin (facultative)" />
      <AmountField form={form} name="remuneration" label="Rémunération convenue" required />
      <div className="col-span-full">
        <TextAreaField form={form} name="notes" label="Périodicité et conditions" required />
      </div>
    </FormCard>
  );
};
