/*
 * Gathers an email address and a role, checks them against the invitation schema and sends them to
 * the API as a new invitation for the current workspace. The form state belongs to this component
 * and not to the modal that it renders, so closing the modal doesn't throw it away. Only a
 * successful submission clears the fields.
 */
import { espacesApi } from "@/core/api/espacesApi";
import { invitableEspaceRoles } from "@/core/records/espace";
import { espaceInvitationSchema } from "@/core/records/espaceInputs";
import { Field } from "@/ui/form/Field";
import { FormModal } from "@/ui/form/FormModal";
import { TextField } from "@/ui/form/TextField";
import { useSchemaForm } from "@/ui/form/useSchemaForm";
import { Select } from "@/ui/inputs/Select";
import { showToast } from "@/ui/toasts/showToast";
import { useEspaceWorkspace } from "../EspaceWorkspaceProvider";
import { describeRole, espaceRoleLabel } from "../espaceLabels";

/** Invites somebody into the workspace. Stays mounted, so that what was typed is there at the next opening. */
export const InvitationModal = ({ open, onClose }: { open: boolean; onClose: () => void }) => {
  const { espaceId } = useEspaceWorkspace();
  // The role starts as null, so no role is preselected and the placeholder shows until one is
  // picked.
  const form = useSchemaForm(
    espaceInvitationSchema,
    { email: "", role: null },
    {
      latest: undefined,
      submit: (invitation, creationId) => espacesApi.createInvitation(espaceId, invitation, creationId),
      success: "Invitation créée.",
      invalidates: [["espace", "invitations"]],
      // The reset is needed because this component outlives the closing: without it the next
      // opening would show the address that was just invited.
      onSuccess: () => {
        form.reset();
        onClose();
      },
    },
  );
  // This stands after the hooks, so that they run in the same order whether the modal is open or
  // closed, as React requires.
  if (!open) return null;

  return (
    <FormModal form={form} titre="Inviter un membre" submitLabel="Envoyer l'invitation" onClose={onClose}>
      <TextField
        form={form}
        name="email"
        type="email"
        autoComplete="email"
        spellCheck={false}
        label="Adresse email du membre à inviter"
        placeholder="prenom.nom@exemple.mg"
        required
      />
      <Field form={form} name="role">
        {({ onChange, ...role }) => (
          <div className="flex flex-col gap-1">
            <Select
              {...role}
              mode="label"
              label="Rôle du membre à inviter"
              placeholder="Sélectionner un rôle"
              required
              options={invitableEspaceRoles.map((known) => ({ value: known, label: espaceRoleLabel(known) }))}
              onChange={(text) => (text ? onChange(text) : showToast("error", "Le rôle d’invitation est invalide."))}
            />
            <p role="status" className="text-muted text-sm">
              {invitableEspaceRoles.filter((known) => known === role.value).map(describeRole)}
            </p>
          </div>
        )}
      </Field>
    </FormModal>
  );
};
