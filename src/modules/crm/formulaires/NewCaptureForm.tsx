/*
 * Renders the card in which a new capture form is named and given an assignment rule. The values
 * live in a form object that the caller builds and passes in, so this component edits and submits
 * it without deciding what sending does. The assignment chosen there controls whether a
 * responsible member can be picked, and the members query supplies the choices for that second
 * field.
 */
import * as v from "valibot";
import { Button } from "@/ui/buttons/Button";
import { Field, useFormValue } from "@/ui/form/Field";
import { Form } from "@/ui/form/Form";
import { SelectField } from "@/ui/form/SelectField";
import { TextField } from "@/ui/form/TextField";
import type { SchemaForm } from "@/ui/form/useSchemaForm";
import { toOptions } from "@/ui/inputs/options/toOptions";
import { Select } from "@/ui/inputs/Select";
import { ErrorPage } from "@/ui/page/status/ErrorPage";
import { toMemberOptions } from "../crmLabels";
import { useCrmMembers } from "../crmQueries";
import { type CrmCaptureAssignment, type CrmCaptureFormInput, crmCaptureFormInputSchema } from "../records/capture";

/**
 * The first type argument describes the values as the fields hold them, before the schema has
 * parsed them; the second is the schema's own input record for a capture form.
 */
type NewCaptureFormProps = {
  form: SchemaForm<v.InferInput<typeof crmCaptureFormInputSchema>, CrmCaptureFormInput>;
  disabled: boolean;
};

/**
 * The satisfies check ties the labels to CrmCaptureAssignment: a new assignment kind without a
 * label here, or a label for a kind that no longer exists, fails type checking.
 */
const assignmentOptions = toOptions({
  round_robin: "Répartir entre les membres actifs",
  fixed: "Responsable déterminé",
  unassigned: "Sans attribution",
} satisfies Record<CrmCaptureAssignment, string>);

export const NewCaptureForm = ({ form, disabled }: NewCaptureFormProps) => {
  // Loaded whatever the assignment is, so the list may already be there when "fixed" is picked.
  // The submit button waits for this first load in all three modes, but a failed load does not
  // keep it disabled.
  const members = useCrmMembers();
  const isFixed = useFormValue(form, "assignment") === "fixed";
  // Until the members arrive, or if they fail to load, this is an empty list and the choice holds
  // only its "Choisir" entry. Members with another status are left out, so a new form can't be
  // given to them here.
  const activeMembers = members.data?.filter(({ status }) => status === "active") ?? [];

  return (
    <div className="card">
      <Form form={form} className="grid @xl:grid-cols-2 items-start gap-3">
        <TextField form={form} name="name" label="Nom du formulaire" maxLength={100} required />
        <Field form={form} name="assignment">
          {({ onChange, ...field }) => (
            <Select
              mode="label"
              label="Attribution"
              options={assignmentOptions}
              onChange={(value) => {
                // Select hands back a plain value, so the schema entry for this one field narrows
                // it to a known assignment; parse throws on anything else. This handler replaces
                // the field's own onChange, which was taken out of the props spread below and
                // would otherwise override it.
                onChange(v.parse(crmCaptureFormInputSchema.entries.assignment, value));
                // A change of assignment drops the member picked before. Going from "fixed" to
                // "round_robin" hides that field, and without this reset its old id would still be
                // sent.
                form.setValue("fixedAssigneeId", null);
              }}
              {...field}
            />
          )}
        </Field>
        {isFixed && (
          <div className="@xl:col-start-2 flex flex-col gap-3">
            <SelectField
              form={form}
              name="fixedAssigneeId"
              label="Responsable"
              options={[{ value: "", label: "Choisir" }, ...toMemberOptions(activeMembers)]}
            />
            <ErrorPage
              mode="banner"
              title="Impossible de charger les responsables"
              error={members.error}
              onRetry={() => members.refetch()}
            />
          </div>
        )}
        <Button
          type="submit"
          look="main"
          busy={form.isSending}
          disabled={disabled || members.isLoading}
          className="col-span-full @xl:justify-self-end"
        >
          Créer un formulaire
        </Button>
      </Form>
    </div>
  );
};
