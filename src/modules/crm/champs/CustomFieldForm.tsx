import * as v from "valibot";
import { Button } from "@/ui/buttons/Button";
import { useFormValue } from "@/ui/form/Field";
import { Form } from "@/ui/form/Form";
import { SelectField } from "@/ui/form/SelectField";
import { TextField } from "@/ui/form/TextField";
import { useSchemaForm } from "@/ui/form/useSchemaForm";
import { toOptions } from "@/ui/inputs/options/toOptions";
import { crmApi } from "../crmApi";
import { crmCustomFieldInputSchema, crmCustomFieldKindWords } from "../records/customField";
import { splitAtCommas } from "../records/fields";

const formSchema = v.object({ ...crmCustomFieldInputSchema.entries, options: v.string() });
const newField = { key: "", label: "", kind: "text", options: "" } as const;

export const CustomFieldForm = () => {
  const form = useSchemaForm(formSchema, newField, {
    latest: undefined,
    submit: ({ options, ...field }, creationId) => {
      const choices = field.kind === "select" ? splitAtCommas(options) : [];
      return crmApi.createCustomField({ ...field, options: choices }, creationId);
    },
    success: "Champ créé.",
    failure: "Création du champ impossible.",
    invalidates: [["crm"]],
    onSuccess: (): void => form.reset(newField),
  });
  const kind = useFormValue(form, "kind");

  return (
    <Form form={form}>
      <TextField
        form={form}
        name="key"
        label="Clé technique"
        maxLength={48}
        autoCapitalize="none"
        spellCheck={false}
        required
      />
      <TextField form={form} name="label" label="Libellé" maxLength={100} required />
      <SelectField form={form} name="kind" label="Type" options={toOptions(crmCustomFieldKindWords)} />
      {kind === "select" && <TextField form={form} name="options" label="Choix (séparés par virgule)" />}
      <Button type="submit" look="main" busy={form.isSending} className="sm:self-end">
        {form.isSending ? "Création…" : "Ajouter le champ"}
      </Button>
    </Form>
  );
};
