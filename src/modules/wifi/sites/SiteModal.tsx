/*
 * Creates or edits a Wi‑Fi site in one dialog, where the presence of `site` decides the texts, the
 * starting values, the API call and what follows a success. The form checks its values with
 * `wifiSiteInputSchema`, sends them, and invalidates the queries under ["wifi", "sites"]. The
 * dialog then closes, and a creation goes on to the page of the new site.
 */
import { useAnswerRouter } from "@/core/navigation/leaving/useAnswerRouter";
import { Field } from "@/ui/form/Field";
import { FormModal } from "@/ui/form/FormModal";
import { SelectField } from "@/ui/form/SelectField";
import { TextAreaField } from "@/ui/form/TextAreaField";
import { TextField } from "@/ui/form/TextField";
import { useSchemaForm } from "@/ui/form/useSchemaForm";
import { toOptions } from "@/ui/inputs/options/toOptions";
import { EspaceLieuSelect } from "@/workspace/widgets/EspaceLieuSelect";
import { type WifiSite, type WifiSiteInput, wifiSiteInputSchema, wifiSiteStatusLabels } from "../records/site";
import { FailureBanner } from "../widgets/FailureBanner";
import { wifiApi } from "../wifiApi";
import { wifiWriteFailure } from "../wifiQueries";

type SiteModalProps = {
  /** The site to edit; none for a new one. */
  site?: WifiSite;
  /**
   * Called after a successful save as well as when the user closes the dialog.
   */
  onClose: () => void;
};

/**
 * Null stands for no choice yet: the required status and place both open empty.
 */
const newSite = { name: "", description: "", status: null, lieuId: null };

const creationTexts = {
  title: "Créer un site Wi‑Fi",
  submit: "Créer le site",
  saving: "Création en cours…",
  failure: "Création du site impossible",
  status: { label: "Statut du site", placeholder: "Choisir un statut" },
  description: "Description (facultatif)",
};

/**
 * Must keep the same keys as `creationTexts`, since the dialog reads from either one. `saving`
 * equals `submit` here, so the button's label doesn't change while an edit is sent.
 */
const editTexts = {
  title: "Modifier le site",
  submit: "Enregistrer",
  saving: "Enregistrer",
  failure: "Modification du site impossible",
  status: { label: "État du site Wi-Fi", placeholder: "Sélectionner un statut" },
  description: "Description du site",
};

/**
 * The place is sent only when it changed: with 4 saved, choosing 4 leaves `lieuId` out of the
 * body, and choosing 7 adds lieuId: 7. Spreading `false` adds nothing. `metadata` is not sent
 * either.
 */
const updateSite = (site: WifiSite, { name, description, status, lieuId }: WifiSiteInput) =>
  wifiApi.updateSite(site.siteId, { name, description, status, ...(lieuId !== site.lieuId && { lieuId }) });

/**
 * Saved metadata is replaced by an empty object in the form; this stays harmless only as long as
 * `updateSite` leaves that field out.
 */
const toValues = (site: WifiSite) => ({ ...site, metadata: {} });

export const SiteModal = ({ site, onClose }: SiteModalProps) => {
  const router = useAnswerRouter();
  const texts = site ? editTexts : creationTexts;
  const form = useSchemaForm(wifiSiteInputSchema, site ? toValues(site) : newSite, {
    // `latest` reads the site again and passes it through the same `toValues`, so that it has the
    // shape of the starting values. A new site has nothing to read again, and `latest` is then
    // undefined.
    submit: (input, creationId) => (site ? updateSite(site, input) : wifiApi.createSite(input, creationId)),
    latest: site && (async () => toValues(await wifiApi.site(site.siteId))),
    success: "Site enregistré.",
    failure: wifiWriteFailure(`${texts.failure}.`),
    invalidates: [["wifi", "sites"]],
    // `siteId` comes from the answer, because a new site has no id before that. After an edit the
    // user stays on the page behind the dialog.
    onSuccess: ({ siteId }) => {
      onClose();
      if (!site) router.push(`/espace/wifi?siteId=${siteId}`);
    },
  });

  // The form is given to the modal with its error blanked, because the banner under the fields
  // shows that error with its own title. The place selector gets null instead of undefined when
  // the form has no value for it.
  return (
    <FormModal
      form={{ ...form, error: null }}
      titre={texts.title}
      submitLabel={form.isSending ? texts.saving : texts.submit}
      onClose={onClose}
    >
      <TextField
        form={form}
        name="name"
        label="Nom du site"
        labelInfo="Ce nom vous aidera à retrouver le site dans votre espace."
        placeholder="Ex. Boutique du centre-ville"
        required
      />
      <Field form={form} name="lieuId">
        {({ value = null, ...field }) => <EspaceLieuSelect label="Lieu physique" required value={value} {...field} />}
      </Field>
      <SelectField form={form} name="status" {...texts.status} options={toOptions(wifiSiteStatusLabels)} required />
      <TextAreaField
        form={form}
        name="description"
        label={texts.description}
        placeholder="Précisez l’emplacement ou les particularités de ce site."
      />
      <FailureBanner title={texts.failure} error={form.error} />
    </FormModal>
  );
};
