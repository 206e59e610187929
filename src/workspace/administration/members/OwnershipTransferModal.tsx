/*
 * Lets the active member hand the workspace over to another member, and say whether they stay
 * co-owner themselves. The parent supplies the members, from which the candidates are derived, and
 * one form holds both answers. A submission transfers first, then clears the form and refreshes
 * the person's workspaces.
 */
import { espacesApi } from "@/core/api/espacesApi";
import type { EspaceMember } from "@/core/records/espace";
import { ownershipTransferSchema } from "@/core/records/espaceInputs";
import { useEspaceActive } from "@/core/workspace/contextEspaceActive";
import { Field } from "@/ui/form/Field";
import { FormModal } from "@/ui/form/FormModal";
import { SelectField } from "@/ui/form/SelectField";
import { useSchemaForm } from "@/ui/form/useSchemaForm";
import { RadioCards } from "@/ui/inputs/RadioCards";
import { useEspaceWorkspace } from "../EspaceWorkspaceProvider";
import { espaceRoleLabel } from "../espaceLabels";
import { memberAvatar, memberDisplayName } from "./memberIdentity";

type OwnershipTransferModalProps = { open: boolean; members: EspaceMember[]; onClose: () => void };

/**
 * These values go into conserverPropriete as they are: true keeps the present owner beside the new
 * one, false gives the ownership up. The form starts at null, so neither card is chosen
 * beforehand.
 */
const futures = [
  {
    value: true,
    label: "Rester copropriétaire",
    description: "Vous gardez tous vos droits, à deux ou à plusieurs.",
  },
  {
    value: false,
    label: "Quitter la propriété",
    description: "Vous ne pourrez plus transférer l’espace ni revenir sur ce choix : seul un propriétaire le pourra.",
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
      latest: undefined,
      // The order matters: when the transfer is refused, the first await throws, so the answers
      // stay in the form and nothing is refreshed.
      submit: async (transfer): Promise<void> => {
        await espacesApi.transferOwnership(espaceId, transfer);
        form.reset();
        // The transfer stands, also when its new roles can’t be read yet.
        await refreshEspaces().catch(() => {});
      },
      success: "Propriété de l’espace transférée.",
      invalidates: [["espace", "membres"]],
      onSuccess: onClose,
    },
  );
  if (!open) return null;

  // Leaves out removed members and the active member, but keeps suspended ones. If A is the active
  // member, B is suspended and C is removed, only B is offered. With no candidate left, the submit
  // button is disabled.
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
        {(binding) => <RadioCards label="Votre rôle après le transfert" options={futures} {...binding} />}
      </Field>
    </FormModal>
  );
};
