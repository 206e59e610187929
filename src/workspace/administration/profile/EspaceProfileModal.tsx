/*
 * Edits the profile of the workspace in a modal form. The fields start from the workspace context,
 * while the main address is filled in once a fresh list of places has arrived. Sending saves the
 * text fields first and the pictures after them, then refreshes the workspaces that other pages
 * show. The picture fields hold only a change: the stored picture is displayed as long as their
 * value is undefined.
 */
import { useEffect, useState } from "react";
import * as v from "valibot";
import { dodiVozodaraURL } from "@/core/api/dodiVozodaraURL";
import { espacesApi } from "@/core/api/espacesApi";
import type { EspaceContexte } from "@/core/records/espace";
import { coverSchema, coverTypes, espaceProfileSchema, largestPictureSize } from "@/core/records/espaceInputs";
import type { Lieu } from "@/core/records/lieu";
import { useEspaceActive } from "@/core/workspace/contextEspaceActive";
import { useEspaceQuery } from "@/ui/data/useEspaceQuery";
import { Field, useFormValue } from "@/ui/form/Field";
import { FormModal } from "@/ui/form/FormModal";
import { PhoneField } from "@/ui/form/PhoneField";
import { SelectField } from "@/ui/form/SelectField";
import { TextField } from "@/ui/form/TextField";
import { useSchemaForm } from "@/ui/form/useSchemaForm";
import { Input } from "@/ui/inputs/Input";
import { PhotoInput } from "@/ui/inputs/PhotoInput";
import { currencyOptions } from "@/ui/money/currencyOptions";
import { getErrorMessage } from "@/ui/toasts/getErrorMessage";
import { useEspaceWorkspace } from "../EspaceWorkspaceProvider";
import { espaceHostname } from "../espaceHostname";

/** A picture is a new file, null when it is to go, or undefined when the stored one stays. */
const profileFormSchema = v.object({
  ...espaceProfileSchema.entries,
  logo: v.nullish(
    v.pipe(
      v.file(),
      v.check(({ type }) => type.toLowerCase().startsWith("image/"), "Le logo doit être une image."),
      v.minSize(1, "Le fichier du logo est vide."),
      v.maxSize(largestPictureSize, "Le logo ne doit pas dépasser 5 Mo."),
    ),
  ),
  cover: v.nullish(coverSchema),
});

/**
 * Called without places for the opening values, which leaves lieuPrincipalId null until the list
 * is read. It is also null when the main place is archived or has a blank address, because
 * withAddress drops it before the search.
 */
const profileValues = ({ nom, telephone }: EspaceContexte["espace"], devise: string, lieux: Lieu[] = []) => ({
  nom,
  telephone: telephone ?? "",
  devise,
  lieuPrincipalId: withAddress(lieux).find(({ principal }) => principal)?.id ?? null,
});

/**
 * Keeps places that can serve as an address: not archived, and with more than spaces in adresse. A
 * null address drops out as well.
 */
const withAddress = (lieux: Lieu[]) => lieux.filter(({ archiveLe, adresse }) => !archiveLe && adresse?.trim());

/** Changes the name, the main address, the phone, the currency and the pictures of the workspace. */
export const EspaceProfileModal = ({ onClose }: { onClose: () => void }) => {
  const { espace, espaceId, devise } = useEspaceWorkspace();
  const { refreshEspaces } = useEspaceActive();
  const lieux = useEspaceQuery(["espace", "lieux", "actifs"], () => espacesApi.listLieux(espaceId));
  // Not the cached list: saving with yesterday’s main address would make it the main one again.
  const isLoaded = lieux.isFetchedAfterMount && lieux.isSuccess;
  // Stays empty until this opening has fetched the list, so neither the options nor mainLieuId can
  // come from an older copy.
  const addresses = isLoaded ? withAddress(lieux.data) : [];

  // Taken once, at opening. A later change of the workspace context does not replace it, and its
  // stable identity keeps the effect below from running again at each render.
  const [start] = useState(() => profileValues(espace, devise));
  const form = useSchemaForm(profileFormSchema, start, {
    // The order matters: a failed profile update stops everything, while a failed logo leaves the
    // profile saved and the cover untried. The error still reaches the caller, as only a failure
    // of the refresh is swallowed. For example, an undefined logo with a null cover leads to
    // updateProfile, deleteCover and refreshEspaces, without any logo call.
    submit: async ({ logo, cover, ...changes }) => {
      await espacesApi.updateProfile(espaceId, changes);
      try {
        if (logo) await espacesApi.replaceLogo(espaceId, logo);
        if (logo === null) await espacesApi.deleteLogo(espaceId);
        if (cover) await espacesApi.replaceCover(espaceId, cover);
        if (cover === null) await espacesApi.deleteCover(espaceId);
      } finally {
        // The names are saved by now, also when a picture is not: every page must show them.
        await refreshEspaces().catch(() => {});
      }
    },
    // Reads the context and the places side by side and returns them in the same shape as the
    // opening values, this time with the main address included.
    latest: async () => {
      const [contexte, places] = await Promise.all([espacesApi.getContext(espaceId), espacesApi.listLieux(espaceId)]);
      return profileValues(contexte.espace, contexte.parametres.devise, places);
    },
    success: "Profil espace mis à jour.",
    onSuccess: onClose,
  });
  const { getValues, setValues, reset } = form;
  const mainLieuId = addresses.find(({ principal }) => principal)?.id;
  // Does nothing while the list is loading, when no listed place is the main one, or when an
  // address is already chosen. That last test also keeps a second run from overwriting the
  // person's choice.
  useEffect(() => {
    if (!mainLieuId || getValues("lieuPrincipalId")) return;
    // The form starts with this address, but not with what was typed while it was loading.
    const typed = getValues();
    // The typed values must be read before this reset, which would lose them. With "A" as the
    // opening name, "B" typed meanwhile and main place 7, the form restarts from "A" and 7, then
    // shows "B" and 7.
    reset({ ...start, lieuPrincipalId: mainLieuId });
    setValues({ ...typed, lieuPrincipalId: mainLieuId });
  }, [mainLieuId, start, getValues, setValues, reset]);
  // Saving stays disabled while this is null, which covers a list that is loading, failed or empty
  // with no address chosen.
  const lieuId = useFormValue(form, "lieuPrincipalId");

  return (
    <FormModal
      form={form}
      titre="Modifier le profil de l’espace"
      submitLabel="Enregistrer"
      submitDisabled={!lieuId}
      onClose={onClose}
    >
      <TextField form={form} name="nom" label="Nom" required />
      <Input mode="label" label="Sous-domaine immuable" disabled value={espaceHostname(espace.sousDomaine)} />
      <SelectField
        form={form}
        name="lieuPrincipalId"
        label="Adresse de l’espace"
        labelInfo="Choisissez une adresse déjà enregistrée dans les lieux physiques de cet espace."
        placeholder={lieux.isFetchedAfterMount ? "Choisir une adresse" : "Chargement des adresses…"}
        required
        disabled={addresses.length === 0}
        options={addresses.map(({ id, adresse, nom }) => ({ value: id, label: `${adresse} — ${nom}` }))}
      />
      {lieux.error && (
        <p role="alert" className="text-danger">
          {getErrorMessage(lieux.error, "Impossible de charger les adresses de l’espace.")}
        </p>
      )}
      {isLoaded && addresses.length === 0 && (
        <p>Aucune adresse n’est enregistrée. Ajoutez un lieu physique avant de modifier le profil.</p>
      )}
      <div className="grid grid-cols-1 items-start gap-3 sm:grid-cols-2">
        <PhoneField
          form={form}
          name="telephone"
          label="Téléphone"
          placeholder="Téléphone"
          defaultCountry="mg"
          inputMode="tel"
        />
        <SelectField
          form={form}
          name="devise"
          label="Devise de l’espace"
          placeholder="Choisir une devise"
          required
          options={currencyOptions}
        />
      </div>
      <div className="grid grid-cols-1 items-start gap-3 sm:grid-cols-[10rem_minmax(0,1fr)]">
        <div className="max-w-40">
          <Field form={form} name="logo">
            {(logo) => (
              <PhotoInput
                label="Logo de l’espace"
                aspectRatio="1"
                fit="contain"
                {...pictureProps(logo, espace.logoUrl)}
              />
            )}
          </Field>
        </div>
        <Field form={form} name="cover">
          {(cover) => (
            <PhotoInput
              label="Couverture de l’espace"
              aspectRatio="2.4"
              accept={coverTypes.join()}
              {...pictureProps(cover, espace.coverUrl)}
            />
          )}
        </Field>
      </div>
    </FormModal>
  );
};

/**
 * The three states of value decide what is sent: undefined leaves the stored picture, null deletes
 * it, a file replaces it.
 */
type PictureBinding = { value: File | null | undefined; onChange: (picture: File | null) => void };

/**
 * Only undefined falls back to the stored picture; null is passed on, so a removed picture does
 * not reappear before saving.
 */
const pictureProps = ({ value, onChange }: PictureBinding, storedUrl: string | null) => ({
  width: "100%",
  value: value === undefined ? dodiVozodaraURL("compte", storedUrl) : value,
  // An empty pick is ignored, because passing its null on would ask for a deletion. Only onRemove
  // does that.
  onChange: (file: File | null) => file && onChange(file),
  onRemove: () => onChange(null),
});
