/*
 * Renders the fields that describe an accounting account, for a form that its caller creates and
 * submits. It holds no state: values live in `form`, and the caller can insert fields of its own
 * or be told when the nature changes. Most fields bind themselves by name; the nature is wired by
 * hand because its choice also has to reach the caller.
 */
import type { ReactNode } from "react";
import { CheckboxField } from "@/ui/form/CheckboxField";
import { Field } from "@/ui/form/Field";
import { SelectField } from "@/ui/form/SelectField";
import { TextField } from "@/ui/form/TextField";
import type { SchemaForm } from "@/ui/form/useSchemaForm";
import { Select } from "@/ui/inputs/Select";
import { type AccountingAccountPayload, type AccountNature, accountNatures } from "../records/account";
import { parseAccountNature } from "./accountingAccountForm";

const normalBalances = [
  { value: "debit", label: "Débit" },
  { value: "credit", label: "Crédit" },
];

/**
 * The values are what the form stores; only the French labels are shown.
 */
const currencyModes = [
  { value: "base", label: "Devise de base" },
  { value: "foreign", label: "Devise étrangère" },
  { value: "multi", label: "Multidevise" },
];

type AccountFieldsProps = {
  /**
   * The same type stands for what is edited and what is submitted, so the fields work directly on
   * the payload.
   */
  form: SchemaForm<AccountingAccountPayload, AccountingAccountPayload>;
  /**
   * Called only when the user picks a nature, not for the one the form starts with.
   */
  onNatureChange?: (nature: AccountNature) => void;
  /** More fields, before the checkboxes. */
  children?: ReactNode;
};

/**
 * The fragment has no grid of its own, yet the checkboxes span all columns: the layout is up to
 * the parent. Inserted fields come after the currency mode.
 */
export const AccountFields = ({ form, onNatureChange, children }: AccountFieldsProps) => (
  <>
    <TextField form={form} name="code" label="Code" required autoFocus />
    <TextField form={form} name="name" label="Nom" required />
    <TextField form={form} name="accountClass" label="Classe" required />
    <Field form={form} name="accountNature">
      {({ onChange, ...field }) => (
        <Select
          mode="label"
          label="Type de compte"
          required
          options={accountNatures}
          {...field}
          onChange={(text) => {
            // The select hands over plain text, which is parsed once, so that the form and the
            // caller get the same typed value. The field is updated first and the caller told
            // afterwards. This handler comes after the spread props, and `onChange` was taken out
            // of them, so it is the one that runs.
            const nature = parseAccountNature(text);
            onChange(nature);
            onNatureChange?.(nature);
          }}
        />
      )}
    </Field>
    <SelectField form={form} name="normalBalance" label="Solde normal" options={normalBalances} />
    <SelectField form={form} name="currencyMode" label="Mode devise" options={currencyModes} />
    {children}
    <div className="col-span-full grid @lg:grid-cols-2 gap-x-3">
      <CheckboxField form={form} name="active" label="Actif" />
      <CheckboxField form={form} name="reconciliationEnabled" label="Autoriser le lettrage" />
      <CheckboxField form={form} name="partnerRequired" label="Tiers obligatoire" />
      <CheckboxField form={form} name="taxRequired" label="Taxe obligatoire" />
    </div>
  </>
);
