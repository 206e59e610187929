import * as v from "valibot";
import { Button } from "@/ui/buttons/Button";
import { DetailList } from "@/ui/cards/DetailList";
import { QueryView } from "@/ui/data/QueryView";
import { Field } from "@/ui/form/Field";
import { Form } from "@/ui/form/Form";
import { Checkbox } from "@/ui/inputs/Checkbox";
import { Input } from "@/ui/inputs/Input";
import { Select } from "@/ui/inputs/Select";
import { SectionHeader } from "@/ui/page/SectionHeader";
import { crmApi } from "../../crmApi";
import { useCrmCustomFields } from "../../crmQueries";
import type { CrmPartner } from "../../records/contact";
import type { CrmCustomFieldDefinition } from "../../records/customField";
import { describeValue, type FieldEntry, toEntries, withEntries } from "./customFieldEntries";
import { useSectionForm } from "./useSectionForm";

type SectionProps = { contact: CrmPartner; mayEdit: boolean };

const formSchema = v.object({ values: v.record(v.string(), v.optional(v.union([v.string(), v.boolean()]))) });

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
    toValues: (source) => ({ values: toEntries(definitions, source.customFields) }),
    submit: ({ values }, revision) =>
      crmApi.updateCustomFields(id, { values: withEntries(definitions, customFields, values), revision }),
    failure: "Impossible de modifier les champs.",
    inlineError: true,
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
          <Button type="submit" look="main" busy={form.isPending} className="sm:self-end">
            {form.isPending ? "Enregistrement…" : "Enregistrer les champs"}
          </Button>
        </Form>
      ) : (
        <DetailList details={definitions.map(({ key, label }) => [label, describeValue(customFields[key])])} />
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

const FieldControl = ({ definition: { kind, label, options }, value = "", error, onChange }: FieldControlProps) => {
  if (kind === "boolean") return <Checkbox label={label} value={value === true} onChange={onChange} />;
  const shared = { mode: "label", label, error, value: String(value) } as const;
  if (kind === "select") {
    const choices = ["", ...options].map((option) => ({ value: option, label: option || "Non renseigné" }));
    return <Select {...shared} options={choices} onChange={onChange} />;
  }
  return (
    <Input {...shared} type={kind} step="any" maxLength={2000} onChange={({ target }) => onChange(target.value)} />
  );
};
