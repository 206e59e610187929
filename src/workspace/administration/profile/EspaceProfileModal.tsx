import { useState } from "react";
import { dodiVozodaraURL } from "@/core/api/dodiVozodaraURL";
import { espacesApi } from "@/core/api/espacesApi";
import type { Lieu } from "@/core/records/lieu";
import { Input } from "@/ui/inputs/Input";
import { PhoneInput } from "@/ui/inputs/PhoneInput";
import { PhotoInput } from "@/ui/inputs/PhotoInput";
import { Select } from "@/ui/inputs/Select";
import { currencyOptions } from "@/ui/money/currencyOptions";
import { useEspaceWorkspace } from "../EspaceWorkspaceProvider";
import { espaceHostname } from "../espaceHostname";
import { FormModal } from "../OldFormModal";
import { useEspaceQuery } from "../useEspaceQuery";
import { useFieldErrors } from "../useFieldErrors";
import { checkEspacePictures } from "./checkEspacePictures";
import { checkEspaceProfile } from "./checkEspaceProfile";
import { coverTypes } from "./validateEspaceCreationImages";

const hasAddress = ({ archiveLe, adresse }: Lieu) => archiveLe === null && Boolean(adresse?.trim());

/** A picture as the form has it: a new file, null when it is to go, or the stored one, left as it is. */
type PictureChoice = File | null | undefined;

const savePicture = async (
  choice: PictureChoice,
  replace: (file: File) => Promise<unknown>,
  remove: () => Promise<unknown>,
) => {
  if (choice) await replace(choice);
  else if (choice === null) await remove();
};

/** Changes the name, the main address, the phone, the currency and the pictures of the workspace. */
export const EspaceProfileModal = ({ onClose }: { onClose: () => void }) => {
  const { espace, espaceId, devise: currentDevise, actionPending, runMutation, refreshEspaces } = useEspaceWorkspace();
  const [nom, setNom] = useState(espace.nom);
  const [telephone, setTelephone] = useState(espace.telephone ?? "");
  const [devise, setDevise] = useState(currentDevise);
  const [chosenLieuId, setChosenLieuId] = useState<number | null>();
  const [logo, setLogo] = useState<PictureChoice>();
  const [cover, setCover] = useState<PictureChoice>();
  const { formProps, fieldErrors, watch } = useFieldErrors();

  const {
    data: lieux,
    error: lieuxError,
    isLoading,
  } = useEspaceQuery("lieux", espacesApi.listLieux, {
    failure: "Impossible de charger les adresses de l’espace.",
  });
  const addresses = lieux?.filter(hasAddress) ?? [];
  const lieuId = chosenLieuId === undefined ? addresses.find(({ principal }) => principal)?.id : chosenLieuId;
  const isAddressClosed = lieuxError !== null || addresses.length === 0;

  const save = async () => {
    checkEspacePictures(logo ?? null, cover ?? null);
    checkEspaceProfile({ nom, telephone, devise });
    const lieu = addresses.find(({ id }) => id === lieuId);
    if (!lieu) throw new Error("Choisissez une adresse enregistrée dans les lieux physiques de l’espace.");
    await espacesApi.updateProfile(espaceId, { nom, lieuPrincipalId: lieu.id, telephone, devise });
    try {
      await savePicture(
        logo,
        (file) => espacesApi.replaceLogo(espaceId, file),
        () => espacesApi.deleteLogo(espaceId),
      );
      await savePicture(
        cover,
        (file) => espacesApi.replaceCover(espaceId, file),
        () => espacesApi.deleteCover(espaceId),
      );
    } finally {
      // The names are saved by now, also when a picture is not: every page must show them.
      await refreshEspaces();
    }
    onClose();
  };

  const shownPicture = (choice: PictureChoice, stored: string | null) =>
    choice === undefined ? dodiVozodaraURL("compte", stored) : choice;
  return (
    <FormModal
      titre="Modifier le profil de l’espace"
      submitLabel="Enregistrer"
      isBusy={actionPending}
      isReady={!isAddressClosed && lieuId != null}
      formProps={formProps}
      onClose={onClose}
      onSubmit={() => runMutation(() => watch(save), "Profil espace mis à jour.")}
    >
      <fieldset disabled={actionPending} className="flex min-w-0 flex-col gap-4">
        <Input
          mode="label"
          label="Nom"
          required
          value={nom}
          error={fieldErrors.nom}
          onChange={({ target }) => setNom(target.value)}
        />
        <Input mode="label" label="Sous-domaine immuable" disabled value={espaceHostname(espace.sousDomaine)} />
        <Select
          mode="label"
          label="Adresse de l’espace"
          labelInfo="Choisissez une adresse déjà enregistrée dans les lieux physiques de cet espace."
          placeholder={isLoading ? "Chargement des adresses…" : "Choisir une adresse"}
          required
          disabled={actionPending || isAddressClosed}
          options={addresses.map(({ id, adresse, nom: nomLieu }) => ({ value: id, label: `${adresse} — ${nomLieu}` }))}
          value={lieuId}
          error={fieldErrors.lieuPrincipalId}
          onChange={(text) => setChosenLieuId(text === "" ? null : Number(text))}
        />
        {lieuxError && (
          <p role="alert" className="text-danger">
            {lieuxError}
          </p>
        )}
        {lieux && addresses.length === 0 && (
          <p>Aucune adresse n’est enregistrée. Ajoutez un lieu physique avant de modifier le profil.</p>
        )}
        <div className="grid items-start gap-4 sm:grid-cols-2">
          <PhoneInput
            mode="label"
            label="Téléphone"
            placeholder="Téléphone"
            defaultCountry="mg"
            inputMode="tel"
            value={telephone}
            error={fieldErrors.telephone}
            onChange={({ target }) => setTelephone(target.value)}
          />
          <Select
            mode="label"
            label="Devise de l’espace"
            placeholder="Choisir une devise"
            required
            disabled={actionPending}
            options={currencyOptions}
            value={devise}
            error={fieldErrors.devise}
            onChange={setDevise}
          />
        </div>
        <div className="grid items-start gap-4 sm:grid-cols-[10rem_minmax(0,1fr)]">
          <div className="max-w-40">
            <PhotoInput
              label="Logo de l’espace"
              width="100%"
              aspectRatio="1"
              fit="contain"
              disabled={actionPending}
              value={shownPicture(logo, espace.logoUrl)}
              onChange={(file) => file && setLogo(file)}
              onRemove={() => setLogo(null)}
            />
          </div>
          <PhotoInput
            label="Couverture de l’espace"
            width="100%"
            aspectRatio="2.4"
            accept={coverTypes.join()}
            disabled={actionPending}
            value={shownPicture(cover, espace.coverUrl)}
            onChange={(file) => file && setCover(file)}
            onRemove={() => setCover(null)}
          />
        </div>
      </fieldset>
    </FormModal>
  );
};
