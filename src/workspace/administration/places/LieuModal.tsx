import { espacesApi } from "@/core/api/espacesApi";
import type { EspaceMember } from "@/core/records/espace";
import { type Lieu, lieuTypes } from "@/core/records/lieu";
import { Input } from "@/ui/inputs/Input";
import { PhoneInput } from "@/ui/inputs/PhoneInput";
import { Select } from "@/ui/inputs/Select";
import { TextArea } from "@/ui/inputs/TextArea";
import { GoogleMapsCoordinatesField } from "@/ui/location/GoogleMapsCoordinatesField";
import { useEspaceWorkspace } from "../EspaceWorkspaceProvider";
import { isPermissionGranted } from "../isPermissionGranted";
import { memberDisplayName } from "../members/memberIdentity";
import { FormModal } from "../OldFormModal";
import { useFieldErrors } from "../useFieldErrors";
import { LieuAddressField } from "./LieuAddressField";
import { LieuCheckbox } from "./LieuCheckbox";
import { lieuTypeLabels } from "./lieuTypeLabels";
import { possibleParents } from "./possibleParents";
import { useLieuForm } from "./useLieuForm";

type LieuModalProps = {
  /** The place to change; null for a new one. */
  lieu: Lieu | null;
  lieux: Lieu[];
  activeMembers: EspaceMember[];
  isSaving: boolean;
  save: (action: () => Promise<unknown>, success: string) => Promise<void>;
  onClose: () => void;
};

/** Adds a place of the workspace, or changes one. */
export const LieuModal = ({ lieu, lieux, activeMembers, isSaving, save, onClose }: LieuModalProps) => {
  const { espaceId, permissions } = useEspaceWorkspace();
  const { form, change, position, ...address } = useLieuForm(lieu);
  const { formProps, fieldErrors, watch } = useFieldErrors();

  const send = async () => {
    const input = address.read();
    await (lieu ? espacesApi.updateLieu(espaceId, lieu.id, input) : espacesApi.createLieu(espaceId, input));
    onClose();
  };
  return (
    <FormModal
      titre={lieu ? `Modifier «\u00A0${lieu.nom}\u00A0»` : "Ajouter un lieu"}
      submitLabel={isSaving ? "Enregistrement…" : lieu ? "Enregistrer les modifications" : "Ajouter le lieu"}
      isBusy={isSaving}
      isReady={isPermissionGranted(permissions, "espace.profile.update")}
      formProps={formProps}
      onClose={onClose}
      onSubmit={() =>
        save(() => watch(send), lieu ? "Les modifications ont été enregistrées." : "Le lieu a été ajouté.")
      }
    >
      <fieldset disabled={isSaving} className="grid min-w-0 items-start gap-4 sm:grid-cols-2">
        <Input
          mode="label"
          label="Nom"
          placeholder="Ex. Agence du centre"
          required
          value={form.nom}
          error={fieldErrors.nom}
          onChange={({ target }) => change({ nom: target.value })}
        />
        <Select
          mode="label"
          label="Type de lieu"
          required
          disabled={isSaving}
          options={lieuTypes.map((type) => ({ value: type, label: lieuTypeLabels[type] }))}
          value={form.typeLieu}
          onChange={(text) => change({ typeLieu: lieuTypes.find((type) => type === text) })}
        />
        <Input
          mode="label"
          label="Code interne"
          labelInfo="Facultatif. Un code court peut aider votre équipe à le retrouver."
          value={form.code}
          error={fieldErrors.code}
          onChange={({ target }) => change({ code: target.value })}
        />
        <Select
          mode="label"
          label="Situé dans"
          labelInfo="Choisissez le lieu qui l’héberge. Laissez vide s’il est indépendant."
          placeholder="Lieu indépendant"
          disabled={isSaving}
          options={possibleParents(lieux, lieu?.id ?? null).map(({ id, nom }) => ({ value: id, label: nom }))}
          value={form.parentId}
          error={fieldErrors.parentId}
          onChange={(text) => change({ parentId: Number(text) || null })}
        />
        <div className="sm:col-span-2">
          <LieuAddressField adresse={form.adresse} disabled={isSaving} onChoose={address.chooseAddress} />
        </div>
        <div className="sm:col-span-2">
          <GoogleMapsCoordinatesField
            label="Coordonnées du lieu"
            address={form.adresse ?? ""}
            {...position}
            disabled={isSaving}
            onInputValueChange={address.typeCoordinates}
            onChange={address.changePosition}
            onConfirm={address.confirmPosition}
          />
        </div>
        <PhoneInput
          mode="label"
          label="Téléphone"
          placeholder="Saisissez un numéro de téléphone"
          inputMode="tel"
          autoComplete="tel"
          disabled={isSaving}
          value={form.telephone}
          error={fieldErrors.telephone}
          onChange={({ target }) => change({ telephone: target.value })}
        />
        <Input
          mode="label"
          label="Nom du contact"
          labelInfo="À renseigner si le contact n’est pas membre de votre espace."
          value={form.responsableNom}
          error={fieldErrors.responsableNom}
          onChange={({ target }) => change({ responsableNom: target.value })}
        />
        {isPermissionGranted(permissions, "espace.members.read") && (
          <Select
            mode="label"
            label="Responsable dans l’équipe"
            labelInfo="Choisissez la personne de l’équipe qui suit ce lieu."
            placeholder="Aucun membre"
            disabled={isSaving}
            options={activeMembers.map((member) => ({ value: member.utilisateurId, label: memberDisplayName(member) }))}
            value={form.responsableUtilisateurId}
            onChange={(text) => change({ responsableUtilisateurId: Number(text) || null })}
          />
        )}
        <div className="sm:col-span-2">
          <TextArea
            mode="label"
            label="Description"
            placeholder="Ex. horaires d’ouverture, consignes d’accès ou informations utiles à l’équipe."
            value={form.description}
            error={fieldErrors.description}
            onChange={(description) => change({ description })}
          />
        </div>
        <LieuCheckbox
          label="Faire de ce lieu l’adresse principale"
          hint={
            lieu?.principal
              ? "Pour la changer, choisissez un autre lieu comme adresse principale."
              : "Elle devient l’adresse de votre espace, à la place de l’actuelle."
          }
          checked={form.principal === true}
          onChange={(isMain) => change({ principal: isMain || undefined })}
        />
        <LieuCheckbox
          label="Définir comme siège social"
          hint="Un espace n’a qu’un siège social."
          checked={form.siegeLegal === true}
          onChange={(siegeLegal) => change({ siegeLegal })}
        />
      </fieldset>
    </FormModal>
  );
};
