import { useState } from "react";
import { espacesApi } from "@/core/api/espacesApi";
import { type InvitableEspaceRole, invitableEspaceRoles } from "@/core/records/espace";
import { InputError } from "@/core/records/inputSchema";
import { Input } from "@/ui/inputs/Input";
import { Select } from "@/ui/inputs/Select";
import { checkField } from "../checkField";
import { useEspaceWorkspace } from "../EspaceWorkspaceProvider";
import { espaceRoleLabel } from "../espaceLabels";
import { FormModal } from "../OldFormModal";
import { requireTrimmedText } from "../requireTrimmedText";
import { useFieldErrors } from "../useFieldErrors";
import { espaceRoleSummaries } from "./espaceRoleSummaries";

type InvitationModalProps = { open: boolean; onClose: () => void; reload: () => Promise<unknown> };

/** Invites somebody into the workspace. What was typed stays for the next opening, until it is sent. */
export const InvitationModal = ({ open, onClose, reload }: InvitationModalProps) => {
  const { espaceId, actionPending, runMutation, setError } = useEspaceWorkspace();
  const [email, setEmail] = useState("");
  const [role, setRole] = useState<InvitableEspaceRole | null>(null);
  const { formProps, fieldErrors, watch } = useFieldErrors();

  const chooseRole = (text: string) => {
    const chosen = invitableEspaceRoles.find((known) => known === text);
    if (chosen) setRole(chosen);
    else setError("Le rôle d’invitation est invalide.");
  };
  const invite = async () => {
    checkField("email", () => {
      requireTrimmedText(email, "L’adresse email");
      if (email !== email.toLowerCase()) throw new Error("L’adresse email doit être en minuscules.");
    });
    if (!role) throw new InputError({ role: ["Le rôle de la personne invitée est obligatoire."] });
    await espacesApi.createInvitation(espaceId, { email, role });
    setEmail("");
    setRole(null);
    onClose();
  };

  return (
    <FormModal
      open={open}
      titre="Inviter un membre"
      submitLabel="Envoyer l'invitation"
      isBusy={actionPending}
      formProps={formProps}
      onClose={onClose}
      onSubmit={() => runMutation(() => watch(invite), "Invitation créée.", reload)}
    >
      <Input
        mode="label"
        type="email"
        name="email"
        autoComplete="email"
        spellCheck={false}
        label="Adresse email du membre à inviter"
        placeholder="prenom.nom@exemple.mg"
        required
        disabled={actionPending}
        value={email}
        error={fieldErrors.email}
        onChange={({ target }) => setEmail(target.value)}
      />
      <Select
        mode="label"
        label="Rôle du membre à inviter"
        placeholder="Sélectionner un rôle"
        required
        disabled={actionPending}
        options={invitableEspaceRoles.map((known) => ({ value: known, label: espaceRoleLabel(known) }))}
        value={role}
        error={role ? undefined : fieldErrors.role}
        onChange={chooseRole}
      />
      {role && <p className="text-muted text-sm">{espaceRoleSummaries[role]}</p>}
    </FormModal>
  );
};
