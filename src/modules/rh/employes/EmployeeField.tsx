/*
 * Wraps SelectField as the choice of an employee that the contract and evaluation forms share.
 */
import type { FieldValues } from "react-hook-form";
import type { BindingProps } from "@/ui/form/Field";
import { SelectField } from "@/ui/form/SelectField";
import type { SelectOption } from "@/ui/inputs/fieldTypes";

/**
 * Null and undefined are allowed because a form has no employee before the first choice.
 */
type EmployeeFieldProps<Values extends FieldValues, Output> = BindingProps<
  Values,
  Output,
  string | number | null | undefined
> & { employees: SelectOption[]; onChosen?: () => void };

/**
 * The binding and onChosen pass through field; label, placeholder, options and required come after
 * the spread and therefore win over it.
 */
export const EmployeeField = <Values extends FieldValues, Output>({
  employees,
  ...field
}: EmployeeFieldProps<Values, Output>) => (
  <SelectField {...field} label="Employé" placeholder="Choisir un employé" options={employees} required />
);
