/*
 * Plans an interview for an application. The notes are not typed here: the parent passes them in,
 * the schema leaves them out of what the form checks, and they join the values on sending. After a
 * success the form is reset, ready for another interview.
 */
import * as v from "valibot";
import { Field } from "@/ui/form/Field";
import { FormCard } from "@/ui/form/FormCard";
import { MomentField } from "@/ui/form/MomentField";
import { TextField } from "@/ui/form/TextField";
import { useSchemaForm } from "@/ui/form/useSchemaForm";
import { EspaceLieuSelect } from "@/workspace/widgets/EspaceLieuSelect";
import { rhInterviewInput } from "../records/application";
import { rhApi } from "../rhApi";

/**
 * The form has no field for the notes, so they must not be part of what it validates.
 */
const schema = v.omit(rhInterviewInput, ["notes"]);

export const InterviewForm = ({ id, notes }: { id: number; notes: string }) => {
  const form = useSchemaForm(
    schema,
    { scheduledAt: "", location: "", lieuId: null },
    {
      latest: undefined,
      // The notes go out as the parent holds them, even when blank.
      submit: (interview, creationId) => rhApi.planInterview(id, { ...interview, notes }, creationId),
      success: "Entretien planifié.",
      failure: "Opération impossible.",
      invalidates: [["rh"]],
      onSuccess: (): void => form.reset(),
    },
  );
  return (
    <FormCard form={form} title="Planifier un entretien" submitLabel="Enregistrer l’entretien">
      <MomentField form={form} name="scheduledAt" label="Date et heure" required />
      <TextField form={form} name="location" label="Lieu ou lien de réunion" required />
      <Field form={form} name="lieuId">
        {(field) => <EspaceLieuSelect label="Site physique de l’entretien (facultatif)" {...field} />}
      </Field>
      <p className="col-span-full text-muted text-sm">Le candidat ne voit pas la date : prévenez-le.</p>
    </FormCard>
  );
};
