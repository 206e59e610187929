import { espacesApi } from "@/core/api/espacesApi";
import type { EspaceMember } from "@/core/records/espace";
import { ownershipTransferSchema } from "@/core/records/espaceInputs";
import { useEspaceActive } from "@/core/workspace/contextEspaceActive";
import { Field } from "@/ui/form/Field";
import { FormModal } from "@/ui/form/FormModal";
import { SelectField } from "@/ui/form/SelectField";
import { useSchemaForm } from "@/ui/form/useSchemaForm";
import { useEspaceWorkspace } from "../EspaceWorkspaceProvider";
import { espaceRoleLabel } from "../espaceLabels";
import { memberAvatar, memberDisplayName } from "./memberIdentity";

type OwnershipTransferModalProps = { open: boolean; members: EspaceMember[]; onClose: () => void };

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
export const OwnershipTransferModal = ({ open, members, onClose }: OwnershipTransferModalProps) => {
  const { espaceId, membreActif } = useEspaceWorkspace();
  const { refreshEspaces } = useEspaceActive();
  const form = useSchemaForm(
    ownershipTransferSchema,
    { nouveauProprietaireUtilisateurId: null, conserverPropriete: null },
    {
      submit: async (transfer): Promise<void> => {
        await espacesApi.transferOwnership(espaceId, transfer);
        form.reset();
        await refreshEspaces();
      },
      success: "Propriété de l’espace transférée.",
      invalidates: [["espace", "membres"]],
      onSuccess: onClose,
    },
  );
  if (!open) return null;

  const candidates = members.filter(
    ({ status, utilisateurId }) => status !== "removed" && utilisateurId !== membreActif.utilisateurId,
  );
  return (
    <FormModal
      form={form}
      titre="Transférer la propriété de l’espace"
      submitLabel="Lancez la procédure de transfert"
      submitDisabled={candidates.length === 0}
      onClose={onClose}
    >
      <SelectField
        form={form}
        name="nouveauProprietaireUtilisateurId"
        label="Membre qui devient propriétaire de l’espace"
        placeholder="Sélectionner le nouveau propriétaire"
        required
        options={candidates.map((member) => ({
          value: member.utilisateurId,
          label: `${memberDisplayName(member)} · ${espaceRoleLabel(member.role)}`,
          avatar: memberAvatar(member),
        }))}
      />
      <Field form={form} name="conserverPropriete">
        {(binding) => <RoleAfterTransfer {...binding} />}
      </Field>
    </FormModal>
  );
};

type RoleAfterTransferProps = { value: boolean | null; error?: string; onChange: (isKept: boolean) => void };

const RoleAfterTransfer = ({ value, error, onChange }: RoleAfterTransferProps) => (
  <fieldset className="flex flex-col gap-2">
    <legend className="mb-2 text-muted text-sm">Votre rôle après le transfert</legend>
    {futures.map(({ isKept, label, consequence }) => (
      <div
        key={label}
        className="rounded-control border border-line has-checked:border-accent has-checked:bg-accent-soft"
      >
        <label className="flex cursor-pointer items-center gap-3 px-3 pt-3">
          <input
            type="radio"
            name="conserverPropriete"
            required
            aria-describedby={`conserverPropriete-${isKept}`}
            aria-invalid={error !== undefined}
            checked={value === isKept}
            onChange={() => onChange(isKept)}
            className="size-5 accent-accent"
          />
          {label}
        </label>
        <p id={`conserverPropriete-${isKept}`} className="pr-3 pb-3 pl-11 text-muted text-sm">
          {consequence}
        </p>
      </div>
    ))}
    <p className="inscriptions-message-erreurs empty:hidden">{error}</p>
  </fieldset>
);
