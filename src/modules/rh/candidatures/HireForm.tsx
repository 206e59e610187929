/*
 * Turns an application into an employee record. The form starts with the offer's title as the job
 * title, sends its values to `rhApi.hire` for the given application, and on success goes to the
 * page of the employee that the call returned. The card is held disabled until the box about
 * reusing the candidate's identity is ticked.
 */
import { useAnswerRouter } from "@/core/navigation/leaving/useAnswerRouter";
import { CheckboxField } from "@/ui/form/CheckboxField";
import { DateField } from "@/ui/form/DateField";
import { useFormValue } from "@/ui/form/Field";
import { FormCard } from "@/ui/form/FormCard";
import { TextField } from "@/ui/form/TextField";
import { useSchemaForm } from "@/ui/form/useSchemaForm";
import { rhHireInput } from "../records/application";
import { rhApi } from "../rhApi";

export const HireForm = ({ id, offerTitle }: { id: number; offerTitle: string }) => {
  const router = useAnswerRouter();
  // `reuseCandidateIdentity` gets no starting value here, so the hiring has to be confirmed by an
  // explicit tick.
  const form = useSchemaForm(
    rhHireInput,
    { jobTitle: offerTitle, department: "", startedOn: "" },
    {
      latest: undefined,
      submit: (hiring, creationId) => rhApi.hire(id, hiring, creationId),
      success: "Embauche enregistrée.",
      failure: "Embauche impossible.",
      invalidates: [["rh"]],
      // This id is the new employee's, not the application's `id` above.
      onSuccess: (employee) => router.push(`/espace/rh/employes/${employee.id}`),
    },
  );
  const isIdentityReused = useFormValue(form, "reuseCandidateIdentity");
  return (
    <FormCard
      form={form}
      title="Enregistrer l’embauche"
      submitLabel="Confirmer l’embauche"
      disabled={!isIdentityReused}
    >
      <TextField form={form} name="jobTitle" label="Poste" required />
      <TextField form={form} name="department" label="Service" required />
      <DateField form={form} name="startedOn" label="Début d’emploi" required />
      <div className="col-span-full">
        <CheckboxField
          form={form}
          name="reuseCandidateIdentity"
          label="Reprendre explicitement le nom, l’email et le téléphone de cette candidature dans le dossier employé."
          hint="À cocher pour confirmer l’embauche."
        />
      </div>
    </FormCard>
  );
};
