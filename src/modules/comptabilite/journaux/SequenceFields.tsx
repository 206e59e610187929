import { NumberField } from "@/ui/form/NumberField";
import { SelectField } from "@/ui/form/SelectField";
import { TextField } from "@/ui/form/TextField";
import type { SchemaForm } from "@/ui/form/useSchemaForm";
import { sequenceResetPolicyOptions } from "../records/journal";
import type { JournalFormValues } from "./journalForm";

/** A journal’s numbering, for a grid of two columns. */
export const SequenceFields = <Output,>({ form }: { form: SchemaForm<JournalFormValues, Output> }) => (
  <>
    <TextField form={form} name="sequencePrefix" label="Préfixe" placeholder="Le code du journal" spellCheck={false} />
    <TextField form={form} name="sequenceFormat" label="Format" required spellCheck={false} />
    <p className="col-span-full text-muted text-sm">
      {"Dans le format, {prefix} devient le préfixe, {year} l’année et {number} le numéro."}
    </p>
    <NumberField form={form} name="sequencePadding" label="Nombre de chiffres" required />
    <NumberField form={form} name="sequenceStartNumber" label="Premier numéro" required />
    <SelectField form={form} name="sequenceResetPolicy" label="Remise à zéro" options={sequenceResetPolicyOptions} />
  </>
);
