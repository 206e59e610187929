import { useState } from "react";
import { espacesApi } from "@/core/api/espacesApi";
import type { EspaceMember } from "@/core/records/espace";
import { InputError } from "@/core/records/inputSchema";
import { Select } from "@/ui/inputs/Select";
import { useEspaceWorkspace } from "../EspaceWorkspaceProvider";
import { espaceRoleLabel } from "../espaceLabels";
import { FormModal } from "../OldFormModal";
import { useFieldErrors } from "../useFieldErrors";
import { memberAvatar, memberDisplayName } from "./memberIdentity";

type OwnershipTransferModalProps = {
  open: boolean;
  members: EspaceMember[];
  reload: () => Promise<unknown>;
  onClose: () => void;
};

const futures = [
  {
    isKept: true,
    label: "Rester copropriétaire",
    consequence: "Vous gardez tous vos droits, à deux ou à plusieurs.",
  },
  {
    isKept: false,
    label: "Quitter la propriété",
    consequence: "Vous ne pourrez plus transférer l’espace ni revenir sur ce choix : seul un propriétaire le pourra.",
  },
];

/** Makes another member the owner of the workspace. */
export const OwnershipTransferModal = ({ open, members, reload, onClose }: OwnershipTransferModalProps) => {
  const { espaceId, membreActif, actionPending, runMutation, refreshEspaces } = useEspaceWorkspace();
  const [successorId, setSuccessorId] = useState("");
  const [isKept, setKept] = useState<boolean | null>(null);
  const { formProps, fieldErrors, watch } = useFieldErrors();

  const candidates = members.filter(
    ({ status, utilisateurId }) => status !== "removed" && utilisateurId !== membreActif.utilisateurId,
  );
  const transfer = async () => {
    if (!/^[1-9]\d*$/.test(successorId))
      throw new InputError({ nouveauProprietaireUtilisateurId: ["Sélectionnez un membre actif ou suspendu."] });
    if (isKept === null)
      throw new InputError({
        conserverPropriete: ["Indiquez explicitement si vous conservez votre statut de propriétaire."],
      });
    await espacesApi.transferOwnership(espaceId, {
      nouveauProprietaireUtilisateurId: Number(successorId),
      conserverPropriete: isKept,
    });
    setSuccessorId("");
    setKept(null);
    await refreshEspaces();
    onClose();
  };

  return (
    <FormModal
      open={open}
      titre="Transférer la propriété de l’espace"
      submitLabel="Lancez la procédure de transfert"
      isBusy={actionPending}
      isReady={candidates.length > 0}
      formProps={formProps}
      onClose={onClose}
      onSubmit={() => runMutation(() => watch(transfer), "Propriété de l’espace transférée.", reload)}
    >
      <Select
        mode="label"
        label="Membre qui devient propriétaire de l’espace"
        placeholder="Sélectionner le nouveau propriétaire"
        required
        disabled={actionPending}
        options={candidates.map((member) => ({
          value: member.utilisateurId,
          label: `${memberDisplayName(member)} · ${espaceRoleLabel(member.role)}`,
          avatar: memberAvatar(member),
        }))}
        value={successorId}
        error={fieldErrors.nouveauProprietaireUtilisateurId}
        onChange={setSuccessorId}
      />
      <fieldset disabled={actionPending} className="flex flex-col gap-2">
        <legend className="mb-2 text-muted text-sm">Votre rôle après le transfert</legend>
        {futures.map(({ isKept: wouldKeep, label, consequence }) => (
          <div
            key={label}
            className="rounded-control border border-line has-checked:border-accent has-checked:bg-accent-soft"
          >
            <label className="flex cursor-pointer items-center gap-3 px-3 pt-3">
              <input
                type="radio"
                name="conserverPropriete"
                required
                aria-describedby={`conserverPropriete-${wouldKeep}`}
                checked={isKept === wouldKeep}
                onChange={() => setKept(wouldKeep)}
                className="size-5 accent-accent"
              />
              {label}
            </label>
            <p id={`conserverPropriete-${wouldKeep}`} className="pr-3 pb-3 pl-11 text-muted text-sm">
              {consequence}
            </p>
          </div>
        ))}
        <p className="inscriptions-message-erreurs empty:hidden">{fieldErrors.conserverPropriete}</p>
      </fieldset>
    </FormModal>
  );
};
