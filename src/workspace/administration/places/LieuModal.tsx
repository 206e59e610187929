/*
 * Holds the form for adding a place or changing one; whether lieu is null decides the initial
 * values, the API call and the texts. Choosing an address suggestion fills several fields at once,
 * the position among them, and that position has to be confirmed before the form can be saved. The
 * current address also drives the map field and the choice of main address. A successful save
 * marks the place list as stale and closes the dialog.
 */
import { espacesApi } from "@/core/api/espacesApi";
import type { EspaceMember } from "@/core/records/espace";
import { type Lieu, lieuTypes } from "@/core/records/lieu";
import { useMay } from "@/core/workspace/useMay";
import { Field, useFormValue } from "@/ui/form/Field";
import { FormModal } from "@/ui/form/FormModal";
import { PhoneField } from "@/ui/form/PhoneField";
import { SelectField } from "@/ui/form/SelectField";
import { TextAreaField } from "@/ui/form/TextAreaField";
import { TextField } from "@/ui/form/TextField";
import { useSchemaForm } from "@/ui/form/useSchemaForm";
import { Checkbox } from "@/ui/inputs/Checkbox";
import { parseCoordinates } from "@/ui/location/coordinates";
import { GoogleMapsCoordinatesField } from "@/ui/location/GoogleMapsCoordinatesField";
import { useEspaceWorkspace } from "../EspaceWorkspaceProvider";
import { memberDisplayName } from "../members/memberIdentity";
import { LieuAddressField } from "./LieuAddressField";
import {
  emptyLieuForm,
  lieuDialogSchema,
  lieuDialogValues,
  lieuFormOf,
  lieuTypeLabels,
  possibleParents,
  withSuggestion,
} from "./lieuForm";

type LieuModalProps = {
  /** The place to change; null for a new one. */
  lieu: Lieu | null;
  /**
   * All places, archived ones included, from which the possible parents are taken; archived ones
   * are marked as such among the options.
   */
  lieux: Lieu[];
  /**
   * Offered only to users who may read members. The page passes an empty list when it has none.
   */
  activeMembers: EspaceMember[];
  /**
   * Runs after a successful save as well as when the dialog is dismissed.
   */
  onClose: () => void;
};

/**
 * Finds the place again in a fresh list. Archived places are asked for too, so one archived in the
 * meantime is still found; if it is gone altogether, the former values stand in. The result has
 * the same shape as the form’s initial values.
 */
const readLieu = async (former: Lieu) => {
  const lieux = await espacesApi.listLieux(former.espaceId, true);
  return lieuDialogValues(lieuFormOf(lieux.find(({ id }) => id === former.id) ?? former));
};

/**
 * Explains the main address checkbox in its three situations. A missing address comes first,
 * because the checkbox is disabled then, whatever the place’s present role.
 */
const describeMainAddress = (lieu: Lieu | null, adresse: string | null) => {
  if (!adresse) return "Choisissez d’abord son adresse.";
  return lieu?.principal
    ? "Pour la changer, choisissez un autre lieu comme adresse principale."
    : "Elle devient l’adresse de votre espace, à la place de l’actuelle.";
};

/** Adds a place of the workspace, or changes one. */
export const LieuModal = ({ lieu, lieux, activeMembers, onClose }: LieuModalProps) => {
  const { espaceId } = useEspaceWorkspace();
  const may = useMay();
  // A new place has nothing stored to read again, so latest stays undefined for it. The creationId
  // goes to createLieu alone, since an update already names its place by id.
  const form = useSchemaForm(lieuDialogSchema, lieuDialogValues(lieu ? lieuFormOf(lieu) : emptyLieuForm), {
    submit: (input, creationId) =>
      lieu ? espacesApi.updateLieu(espaceId, lieu.id, input) : espacesApi.createLieu(espaceId, input, creationId),
    latest: lieu ? () => readLieu(lieu) : undefined,
    invalid: "Vérifiez les informations du lieu avant de l’enregistrer.",
    success: lieu ? "Les modifications ont été enregistrées." : "Le lieu a été ajouté.",
    failure: "Enregistrement du lieu impossible.",
    invalidates: [["espace", "lieux"]],
    onSuccess: onClose,
  });
  // Follows the form rather than the lieu prop, so a suggestion chosen a moment ago enables the
  // main address checkbox before anything is saved.
  const adresse = useFormValue(form, "adresse") ?? null;
  const submitLabel = lieu ? "Enregistrer les modifications" : "Ajouter le lieu";

  // A suggestion is merged into the current values, so a name or phone number typed earlier
  // survives. Typing in the position field always withdraws the confirmation, because that applied
  // to the former text; confirming keeps the text and sets only the flag. The parent options leave
  // out the place itself and whatever stands in it, since either would close a circle.
  return (
    <FormModal
      form={form}
      titre={lieu ? `Modifier «\u00A0${lieu.nom}\u00A0»` : "Ajouter un lieu"}
      submitLabel={form.isSending ? "Enregistrement…" : submitLabel}
      submitDisabled={!may("espace.profile.update")}
      className="grid grid-cols-1 items-start gap-3 sm:grid-cols-2"
      onClose={onClose}
    >
      <TextField form={form} name="nom" label="Nom" placeholder="Ex. Agence du centre" required />
      <SelectField
        form={form}
        name="typeLieu"
        label="Type de lieu"
        required
        options={lieuTypes.map((type) => ({ value: type, label: lieuTypeLabels[type] }))}
      />
      <TextField
        form={form}
        name="code"
        label="Code interne"
        labelInfo="Facultatif. Un code court peut aider votre équipe à le retrouver."
      />
      <SelectField
        form={form}
        name="parentId"
        label="Situé dans"
        labelInfo="Choisissez le lieu qui l’héberge. Laissez vide s’il est indépendant."
        placeholder="Lieu indépendant"
        options={possibleParents(lieux, lieu?.id ?? null).map(({ id, nom, archiveLe }) => ({
          value: id,
          label: nom,
          isArchived: archiveLe !== null,
        }))}
      />
      <div className="flex flex-col gap-3 sm:col-span-2">
        <LieuAddressField
          adresse={adresse}
          onChoose={(place) => form.setValues(withSuggestion(form.getValues(), place))}
        />
        <Field form={form} name="position">
          {({ value: { text, isConfirmed }, onChange, error }) => (
            <GoogleMapsCoordinatesField
              address={adresse ?? ""}
              value={parseCoordinates(text)}
              inputValue={text}
              confirmed={isConfirmed}
              error={error}
              onInputValueChange={(typed) => onChange({ text: typed, isConfirmed: false })}
              onConfirm={() => onChange({ text, isConfirmed: true })}
            />
          )}
        </Field>
      </div>
      <PhoneField
        form={form}
        name="telephone"
        label="Téléphone"
        placeholder="Saisissez un numéro de téléphone"
        inputMode="tel"
        autoComplete="tel"
      />
      <TextField
        form={form}
        name="responsableNom"
        label="Nom du contact"
        labelInfo="À renseigner si le contact n’est pas membre de votre espace."
      />
      {may("espace.members.read") && (
        <SelectField
          form={form}
          name="responsableUtilisateurId"
          label="Responsable dans l’équipe"
          labelInfo="Choisissez la personne de l’équipe qui suit ce lieu."
          placeholder="Aucun membre"
          options={activeMembers.map((member) => ({ value: member.utilisateurId, label: memberDisplayName(member) }))}
        />
      )}
      <div className="sm:col-span-2">
        <TextAreaField
          form={form}
          name="description"
          label="Description"
          placeholder="Ex. horaires d’ouverture, consignes d’accès ou informations utiles à l’équipe."
        />
      </div>
      <Field form={form} name="principal">
        {(principal) => (
          <Checkbox
            {...principal}
            label="Faire de ce lieu l’adresse principale"
            disabled={!adresse}
            hint={describeMainAddress(lieu, adresse)}
          />
        )}
      </Field>
      <Field form={form} name="siegeLegal">
        {(siegeLegal) => (
          <Checkbox {...siegeLegal} label="Définir comme siège social" hint="Un espace n’a qu’un siège social." />
        )}
      </Field>
    </FormModal>
  );
};
