import { useState } from "react";
import { useSchemaForm } from "@/ui/form/useSchemaForm";
import { type RhPayroll, type RhPayrollInput, rhPayrollInput } from "../records/payroll";
import { rhApi } from "../rhApi";

const emptyPayroll: RhPayrollInput = { startsOn: "", endsOn: "", lines: [] };

const isSame = (one: unknown, other: unknown) => JSON.stringify(one) === JSON.stringify(other);

/** The draft that is being prepared: a new one, or a saved one that was opened. */
export const usePayrollEditor = () => {
  const [opened, setOpened] = useState<{ id: number | null; input: RhPayrollInput }>({ id: null, input: emptyPayroll });
  const form = useSchemaForm(rhPayrollInput, emptyPayroll, {
    submit: (input) => (opened.id ? rhApi.updatePayroll(opened.id, input) : rhApi.createPayroll(input)),
    success: "Brouillon enregistré.",
    failure: "Opération impossible.",
    invalidates: [["rh"]],
    onSuccess: (): void => startNew(),
  });

  const open = (id: number | null, input: RhPayrollInput) => {
    setOpened({ id, input });
    form.reset(input);
  };
  /** The next payroll often has the same dates. */
  const startNew = () => {
    const { startsOn, endsOn } = form.getValues();
    open(null, { startsOn, endsOn, lines: [] });
  };

  return {
    form,
    draftId: opened.id,
    hasChanges: () => !isSame(form.getValues(), opened.input),
    openDraft: ({ id, startsOn, endsOn, lines }: RhPayroll) =>
      open(id, {
        startsOn,
        endsOn,
        lines: lines.map(({ employeeId, label, kind, amount }) => ({ employeeId, label, kind, amount })),
      }),
    startNew,
  };
};
export type PayrollEditorState = ReturnType<typeof usePayrollEditor>;
