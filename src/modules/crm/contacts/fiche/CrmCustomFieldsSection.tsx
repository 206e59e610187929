import * as v from "valibot";
import { isPlainObject } from "@/core/values/isPlainObject";
import { Button } from "@/ui/buttons/Button";
import { DetailList } from "@/ui/cards/DetailList";
import { QueryView } from "@/ui/data/QueryView";
import { Field } from "@/ui/form/Field";
import { Form } from "@/ui/form/Form";
import { Checkbox } from "@/ui/inputs/Checkbox";
import { DateInput } from "@/ui/inputs/DateInput";
import { Input } from "@/ui/inputs/Input";
import { NumberInput } from "@/ui/inputs/NumberInput";
import { Select } from "@/ui/inputs/Select";
import { SectionHeader } from "@/ui/page/SectionHeader";
import { crmApi } from "../../crmApi";
import { useCrmCustomFields } from "../../crmQueries";
import type { CrmPartner } from "../../records/contact";
import type { CrmCustomFieldDefinition, CrmCustomFieldValues } from "../../records/customField";
import { revision } from "../../records/fields";
import { describeValue, type FieldEntry, toEntries, withEntries } from "./customFieldEntries";
import { useSectionForm } from "./useSectionForm";

type SectionProps = { contact: CrmPartner; mayEdit: boolean };

const formSchema = v.object({
  values: v.record(v.string(), v.optional(v.union([v.string(), v.boolean()]))),
  /** What the contact holds, fields that have no definition any more included. */
  stored: v.custom<CrmCustomFieldValues>(isPlainObject),
  revision,
});

export const CrmCustomFieldsSection = (props: SectionProps) => {
  const definitions = useCrmCustomFields();
  return (
    <QueryView
      query={definitions}
      loading="Chargement des champs CRM"
      errorTitle="Champs CRM indisponibles"
      empty={null}
    >
      {(rows) => <CustomFields {...props} definitions={rows} />}
    </QueryView>
  );
};

const CustomFields = ({
  contact,
  mayEdit,
  definitions,
}: SectionProps & { definitions: CrmCustomFieldDefinition[] }) => {
  const { id, customFields } = contact;
  const { form, isOpen, toggle } = useSectionForm(contact, formSchema, {
    toValues: ({ customFields: stored, revision }) => ({ values: toEntries(definitions, stored), stored, revision }),
    submit: ({ values, stored, revision }) =>
      crmApi.updateCustomFields(id, { values: withEntries(definitions, stored, values), revision }),
    failure: "Impossible de modifier les champs.",
  });

  return (
    <SectionHeader
      mode="card"
      titre="Informations personnalisées"
      infos="Champs propres à votre espace et au CRM."
      action={mayEdit && <Button {...toggle} />}
    >
      {isOpen ? (
        <Form form={form}>
          {definitions.map((definition) => (
            <Field key={definition.key} form={form} name={`values.${definition.key}`}>
              {(field) => <FieldControl definition={definition} {...field} />}
            </Field>
          ))}
          <Button type="submit" look="main" busy={form.isSending} className="sm:self-end">
            {form.isSending ? "Enregistrement…" : "Enregistrer les champs"}
          </Button>
        </Form>
      ) : (
        <DetailList
          details={definitions.map((field) => [field.label, describeValue(field, customFields[field.key])])}
        />
      )}
    </SectionHeader>
  );
};

type FieldControlProps = {
  definition: CrmCustomFieldDefinition;
  value: FieldEntry | undefined;
  error: string | undefined;
  onChange: (entry: FieldEntry) => void;
};

const FieldControl = ({
  definition: { key, kind, label, options },
  value = "",
  error,
  onChange,
}: FieldControlProps) => {
  if (kind === "boolean") return <Checkbox label={label} value={value === true} onChange={onChange} />;
  const shared = { name: `values.${key}`, mode: "label", label, error, value: String(value) } as const;
  if (kind === "select") {
    const choices = ["", ...options].map((option) => ({ value: option, label: option || "Non renseigné" }));
    return <Select {...shared} options={choices} onChange={onChange} />;
  }
  // A coordinate has more decimals than a quantity.
  if (kind === "number")
    return <NumberInput {...shared} decimals={10} onChange={(number) => onChange(String(number ?? ""))} />;
  if (kind === "date") return <DateInput {...shared} onChange={onChange} />;
  return <Input {...shared} maxLength={2000} onChange={({ target }) => onChange(target.value)} />;
};
