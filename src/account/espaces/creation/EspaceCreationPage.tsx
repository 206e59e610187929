import { type FormEvent, useState } from "react";
import { Link } from "@/core/navigation/Link";
import { useWorkspaceSearchParams } from "@/core/navigation/workspaceNavigation";
import { Button } from "@/ui/buttons/Button";
import { Input } from "@/ui/inputs/Input";
import { PhoneInput } from "@/ui/inputs/PhoneInput";
import { PhotoInput } from "@/ui/inputs/PhotoInput";
import { Select } from "@/ui/inputs/Select";
import type { LocationSuggestion } from "@/ui/location/locationsApi";
import { currencyOptions } from "@/ui/money/currencyOptions";
import { PageHeader } from "@/ui/page/header/PageHeader";
import { coverTypes } from "@/workspace/administration/profile/validateEspaceCreationImages";
import { espacesHref } from "../espacesHref";
import { useEspaceEntrance } from "../useEspaceEntrance";
import { loadEspaceCreationDraft } from "./espaceCreationDraft";
import { MainPlaceFields } from "./MainPlaceFields";
import { type EspaceCreationForm, useEspaceCreation } from "./useEspaceCreation";
import { useSubdomainPreview } from "./useSubdomainPreview";

const emptyForm: EspaceCreationForm = {
  payload: { nom: "", telephone: "", fuseauHoraire: "", devise: "" },
  location: null,
  coordinates: null,
  coordinateInput: "",
  isPositionConfirmed: false,
  logo: null,
  cover: null,
};

/** What an interrupted creation had been given, when the person takes it up again. */
const restoreForm = (): EspaceCreationForm => {
  const draft = loadEspaceCreationDraft();
  return { ...emptyForm, ...draft, isPositionConfirmed: Boolean(draft?.coordinates) };
};

const submitLabels = {
  create: { idle: "Créer mon espace", busy: "Création en cours…" },
  addImages: { idle: "Réessayer l’ajout des images", busy: "Envoi des images…" },
};

/** The form that makes a workspace. */
const EspaceCreationPage = () => {
  const isRetry = useWorkspaceSearchParams().get("retry") === "creation";
  const { returnPath } = useEspaceEntrance();
  const [form, setForm] = useState(() => (isRetry ? restoreForm() : emptyForm));
  const creation = useEspaceCreation();
  const preview = useSubdomainPreview(form.payload.nom);
  const { payload, logo, cover } = form;

  const change = (changes: Partial<EspaceCreationForm>, texts: Partial<EspaceCreationForm["payload"]> = {}) =>
    setForm((current) => ({ ...current, ...changes, payload: { ...current.payload, ...texts } }));
  const changeText = (texts: Partial<EspaceCreationForm["payload"]>) => change({}, texts);
  const changeLocation = (location: LocationSuggestion | null) =>
    change(
      { location, coordinates: null, coordinateInput: "", isPositionConfirmed: false },
      { fuseauHoraire: location?.timezone ?? "" },
    );

  const submit = (event: FormEvent) => {
    event.preventDefault();
    creation.submit(form);
  };

  const isReady = creation.isCreated || form.isPositionConfirmed;
  const label = submitLabels[creation.isCreated ? "addImages" : "create"];
  return (
    <PageHeader
      titre="Nouvel espace"
      infos="Renseignez les informations de votre activité pour créer votre espace. La création est gratuite."
    >
      <form {...creation.formProps} noValidate onSubmit={submit} className="card flex flex-col gap-6">
        <fieldset disabled={creation.isBusy || creation.isCreated} className="flex min-w-0 flex-col gap-4">
          <div className="grid items-start gap-4 sm:grid-cols-2">
            <Input
              mode="label"
              label="Nom de l’espace"
              placeholder="Saisissez un nom"
              maxLength={180}
              required
              value={payload.nom}
              error={creation.fieldErrors.nom}
              onChange={({ target }) => changeText({ nom: target.value })}
            />
            <Input
              mode="label"
              label="Adresse web de l’espace"
              labelInfo="Cette adresse permet d’accéder directement à votre espace. Elle est créée automatiquement à partir de son nom."
              placeholder={preview.isChecking ? "Vérification de l’adresse web…" : "Saisissez le nom de votre espace"}
              disabled
              value={preview.domaine ?? ""}
              status={preview.isChecking ? "checking" : preview.domaine && "valid"}
              error={preview.error}
            />
          </div>
          <MainPlaceFields form={form} onLocationChange={changeLocation} onChange={change} />
          <div className="grid items-start gap-4 sm:grid-cols-2">
            <PhoneInput
              mode="label"
              label="Numéro de téléphone"
              placeholder="Numéro de téléphone"
              defaultCountry="mg"
              inputMode="tel"
              autoComplete="tel"
              required
              value={payload.telephone}
              error={creation.fieldErrors.telephone}
              onChange={({ target }) => changeText({ telephone: target.value })}
            />
            <Select
              mode="label"
              label="Devise de l’espace"
              placeholder="Choisir une devise"
              required
              options={currencyOptions}
              value={payload.devise}
              error={payload.devise ? undefined : creation.fieldErrors.devise}
              onChange={(devise) => changeText({ devise })}
            />
          </div>
          <div className="grid items-start gap-4 lg:grid-cols-[12rem_minmax(0,28.8rem)]">
            <PhotoInput
              label="Logo de l’espace"
              width="12rem"
              aspectRatio="1"
              fit="contain"
              value={logo}
              onChange={(file) => change({ logo: file })}
              onRemove={() => change({ logo: null })}
            />
            <PhotoInput
              label="Couverture de l’espace"
              width="100%"
              aspectRatio="2.4"
              accept={coverTypes.join()}
              value={cover}
              onChange={(file) => change({ cover: file })}
              onRemove={() => change({ cover: null })}
            />
          </div>
        </fieldset>
        {!isReady && (
          <p className="text-sm text-muted">
            Choisissez l’adresse de l’établissement et confirmez sa position pour continuer.
          </p>
        )}
        <footer className="flex justify-end gap-2 max-sm:flex-col-reverse">
          <Link href={espacesHref("", { redirect: returnPath })} className="btn-discret">
            Annuler
          </Link>
          <Button type="submit" look="main" busy={creation.isBusy} disabled={!isReady}>
            {creation.isBusy ? label.busy : label.idle}
          </Button>
        </footer>
      </form>
    </PageHeader>
  );
};

export default EspaceCreationPage;
