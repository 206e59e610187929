import { Plus } from "lucide-react";
import { useId } from "react";
import * as v from "valibot";
import { Button } from "@/ui/buttons/Button";
import { Field, useFormValue } from "@/ui/form/Field";
import { Form } from "@/ui/form/Form";
import { SelectField } from "@/ui/form/SelectField";
import { TextField } from "@/ui/form/TextField";
import { useSchemaForm } from "@/ui/form/useSchemaForm";
import type { SelectOption } from "@/ui/inputs/fieldTypes";
import { PanelHeading } from "@/ui/page/PanelHeading";
import { EmployeeField } from "../employes/EmployeeField";
import {
  type RhPayrollLineInput,
  rhPayrollInput,
  rhPayrollLineInput,
  rhPayrollLineKindLabels,
} from "../records/payroll";
import type { PayrollEditorState } from "./usePayrollEditor";

type PayrollEditorProps = { editor: PayrollEditorState; employees: SelectOption[] };

export const PayrollEditor = ({ editor: { form, draftId }, employees }: PayrollEditorProps) => {
  const formId = useId();
  const nameOf = (employeeId: unknown) => employees.find(({ value }) => value === employeeId)?.label;
  return (
    <section className="card @container flex flex-col gap-4">
      <PanelHeading key={draftId}>{draftId ? "Modifier le brouillon" : "Préparer une paie"}</PanelHeading>
      <Form form={form} id={formId} aria-label="Période" className="grid @sm:grid-cols-2 items-start gap-3">
        <TextField form={form} name="startsOn" type="date" label="Début de période" required />
        <TextField form={form} name="endsOn" type="date" label="Fin de période" required />
      </Form>
      <LineForm employees={employees} onAdd={(line) => form.setValue("lines", [...form.getValues("lines"), line])} />
      <Field form={form} name="lines">
        {({ value: lines, onChange }) => (
          <ul className="divide-y divide-line">
            {lines.map((line, index) => (
              <li key={index} className="flex items-center justify-between gap-3 py-1">
                <span className="wrap-anywhere">
                  {nameOf(line.employeeId)} · {line.label} · {rhPayrollLineKindLabels[line.kind]} · {line.amount}
                </span>
                <Button
                  look="quiet"
                  disabled={form.isPending}
                  onClick={() => onChange(lines.filter((other) => other !== line))}
                >
                  Retirer
                </Button>
              </li>
            ))}
          </ul>
        )}
      </Field>
      <SaveButton form={form} formId={formId} />
    </section>
  );
};

type LineFormProps = { employees: SelectOption[]; onAdd: (line: RhPayrollLineInput) => void };

const newLine = { employeeId: null, kind: "earning", label: "", amount: "" } as const;
const kindOptions = Object.entries(rhPayrollLineKindLabels).map(([value, label]) => ({ value, label }));

const LineForm = ({ employees, onAdd }: LineFormProps) => {
  const form = useSchemaForm(rhPayrollLineInput, newLine, {
    submit: async (line) => onAdd(line),
    // The next element is often the same person’s.
    onSuccess: (_, { employeeId, kind }): void => form.reset({ ...newLine, employeeId, kind }),
  });
  return (
    <Form form={form} aria-label="Élément de paie" className="grid @2xl:grid-cols-4 @sm:grid-cols-2 items-start gap-3">
      <EmployeeField form={form} name="employeeId" employees={employees} />
      <SelectField form={form} name="kind" label="Nature" options={kindOptions} required />
      <TextField form={form} name="label" label="Libellé" required />
      <TextField
        form={form}
        name="amount"
        type="number"
        inputMode="decimal"
        min={0}
        step={0.01}
        label="Montant"
        required
      />
      <Button type="submit" icon={Plus} disabled={!useFormValue(form, "employeeId")} className="justify-self-start">
        Ajouter l’élément
      </Button>
    </Form>
  );
};

const SaveButton = ({ form, formId }: { form: PayrollEditorState["form"]; formId: string }) => {
  const startsOn = useFormValue(form, "startsOn");
  const endsOn = useFormValue(form, "endsOn");
  const lines = useFormValue(form, "lines");
  return (
    <Button
      type="submit"
      form={formId}
      look="main"
      busy={form.isPending}
      disabled={!v.is(rhPayrollInput, { startsOn, endsOn, lines })}
      className="self-end max-sm:w-full"
    >
      Enregistrer le brouillon
    </Button>
  );
};
