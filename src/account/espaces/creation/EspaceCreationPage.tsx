/*
 * Makes a workspace from a form. The page first finds out what the person came for, and loads
 * their profile if they need the workspace for their own documents; the form is mounted after
 * that. `useEspaceCreation` holds the values and the sending, and tells how far the workspace is,
 * which locks the fields and changes what the button says. The pictures can fail after the
 * workspace is made, so one button serves to create, to send the pictures again and to enter.
 */
import { useQuery } from "@tanstack/react-query";
import { Link } from "@/core/navigation/Link";
import { purposeOf } from "@/core/navigation/tasmioPublicAccess";
import type { UtilisateurProfile } from "@/core/records/account";
import { coverTypes } from "@/core/records/espaceInputs";
import { useAuth } from "@/core/session/contextAuthentification";
import { ownProfileQuery } from "@/core/session/ownProfileQuery";
import { Button } from "@/ui/buttons/Button";
import { LoadingBubble } from "@/ui/feedback/LoadingBubble";
import { Field, useFormValue } from "@/ui/form/Field";
import { Form } from "@/ui/form/Form";
import { PhoneField } from "@/ui/form/PhoneField";
import { SelectField } from "@/ui/form/SelectField";
import { TextField } from "@/ui/form/TextField";
import { Input } from "@/ui/inputs/Input";
import { PhotoInput } from "@/ui/inputs/PhotoInput";
import { currencyOptions } from "@/ui/money/currencyOptions";
import { PageHeader } from "@/ui/page/header/PageHeader";
import { espacesHref } from "../espacesHref";
import { useEspaceEntrance } from "../useEspaceEntrance";
import { MainPlaceFields } from "./MainPlaceFields";
import { type CreationForm, useEspaceCreation } from "./useEspaceCreation";
import { useSubdomainPreview } from "./useSubdomainPreview";

/**
 * One entry for each stage of the button. If the workspace is made but its cover is refused, for
 * example, the label goes from "Créer mon espace" to "Réessayer l’ajout des images".
 */
const submitLabels = {
  create: { idle: "Créer mon espace", busy: "Création en cours…" },
  addImages: { idle: "Réessayer l’ajout des images", busy: "Envoi des images…" },
  enter: { idle: "Ouvrir l’espace", busy: "Ouverture…" },
};

const EspaceCreationPage = () => {
  const { utilisateur } = useAuth();
  const purpose = purposeOf(useEspaceEntrance().returnPath);
  // Who comes to take a plan is left out: they get the general form, with nothing filled in from
  // their profile.
  const isForDocuments = purpose === "document" || purpose === "offer";
  // Hooks can't be called under a condition, so `enabled` is what keeps the profile from being
  // asked for when the form has no use for it.
  const profile = useQuery({ ...ownProfileQuery(utilisateur?.utilisateurId ?? 0), enabled: isForDocuments });
  // Waits, so that the form has the owner's details from its first render. A disabled query
  // doesn't count as loading, so other visitors get the form at once. If the profile can't be
  // loaded, the form opens without an owner.
  if (profile.isLoading) return <LoadingBubble label="Chargement du profil" />;
  // The purpose is checked again because a disabled query still gives the profile if it is in the
  // cache.
  return <EspaceCreation isForDocuments={isForDocuments} owner={isForDocuments ? profile.data : undefined} />;
};

/** The form that makes a workspace. Who comes from a document or a job offer makes one for themselves: the `owner`. */
const EspaceCreation = ({ isForDocuments, owner }: { isForDocuments: boolean; owner?: UtilisateurProfile }) => {
  // Handed to "Annuler", so that giving up the creation doesn't lose the way back.
  const { returnPath } = useEspaceEntrance();
  // Once `isCreated`, the fieldset disables its fields: what was sent can no longer differ from
  // what is shown. The footer stays outside it, so that the button can still send the pictures or
  // open the workspace.
  const { form, isCreated, isWhole } = useEspaceCreation(owner);
  // The hook stands first: after `isCreated ||` it would be skipped once the workspace is made,
  // and React would lose count of the hooks. Until this is true, the button's click is cancelled.
  // That also stops Enter in a field, which the browser turns into a click on the submit button.
  const isReady = useFormValue(form, "isPositionConfirmed") || isCreated;
  // `isWhole` is looked at first, because a workspace that has everything is also created and
  // would otherwise keep asking for its pictures.
  const label = submitLabels[isWhole ? "enter" : isCreated ? "addImages" : "create"];
  return (
    <PageHeader
      titre="Nouvel espace"
      infos={
        isForDocuments
          ? "Pour vos documents, mettez votre nom et votre ville."
          : "Renseignez les informations de votre activité pour créer votre espace. La création est gratuite."
      }
    >
      <div className="card">
        <Form form={form} className="flex flex-col gap-6">
          <fieldset disabled={isCreated} className="flex min-w-0 flex-col gap-4">
            <div className="grid items-start gap-4 sm:grid-cols-2">
              <TextField
                form={form}
                name="nom"
                label="Nom de l’espace"
                placeholder="Saisissez un nom"
                maxLength={180}
                required
              />
              <WebAddressPreview form={form} />
            </div>
            <MainPlaceFields form={form} />
            <div className="grid items-start gap-4 sm:grid-cols-2">
              <PhoneField
                form={form}
                name="telephone"
                label="Numéro de téléphone"
                placeholder="Numéro de téléphone"
                defaultCountry="mg"
                inputMode="tel"
                autoComplete="tel"
                required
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
            <div className="grid items-start gap-4 lg:grid-cols-[12rem_minmax(0,28.8rem)]">
              <Field form={form} name="logo">
                {({ value, onChange }) => (
                  <PhotoInput
                    label="Logo de l’espace"
                    width="12rem"
                    aspectRatio="1"
                    fit="contain"
                    value={value}
                    onChange={onChange}
                    onRemove={() => onChange(null)}
                  />
                )}
              </Field>
              <Field form={form} name="cover">
                {({ value, onChange }) => (
                  <PhotoInput
                    label="Couverture de l’espace"
                    width="100%"
                    aspectRatio="2.4"
                    accept={coverTypes.join()}
                    value={value}
                    onChange={onChange}
                    onRemove={() => onChange(null)}
                  />
                )}
              </Field>
            </div>
          </fieldset>
          {!isReady && (
            <p id="espace-position-needed" className="text-sm text-muted">
              Choisissez l’adresse de l’établissement et confirmez sa position pour continuer.
            </p>
          )}
          <footer className="flex justify-end gap-2 max-sm:*:grow">
            <Link href={espacesHref("", { redirect: returnPath })} className="btn-blanc" onClick={form.giveUp}>
              Annuler
            </Link>
            {/* Reached by the keyboard before it can be pressed, and says why. */}
            <Button
              type="submit"
              look="main"
              busy={form.isSending}
              aria-disabled={!isReady}
              aria-describedby={isReady ? undefined : "espace-position-needed"}
              onClick={(event) => !isReady && event.preventDefault()}
            >
              {form.isSending ? label.busy : label.idle}
            </Button>
          </footer>
        </Form>
      </div>
    </PageHeader>
  );
};

export default EspaceCreationPage;

/**
 * Shows the address that the name would give, in a field that can't be edited. While the name is
 * being checked, the mark and the placeholder say so; an address that comes back is marked valid,
 * and without one there is no mark. An error shows here but has no part in `isReady`, so it
 * doesn't hold back the button.
 */
const WebAddressPreview = ({ form }: { form: CreationForm }) => {
  const { isChecking, domaine, error } = useSubdomainPreview(useFormValue(form, "nom"));
  return (
    <Input
      mode="label"
      label="Adresse web de l’espace"
      labelInfo="Cette adresse permet d’accéder directement à votre espace. Elle est créée automatiquement à partir de son nom."
      placeholder={isChecking ? "Vérification de l’adresse web…" : "Saisissez le nom de votre espace"}
      disabled
      value={domaine ?? ""}
      status={isChecking ? "checking" : domaine && "valid"}
      error={error}
    />
  );
};
