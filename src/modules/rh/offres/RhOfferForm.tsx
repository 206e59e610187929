/*
 * Creates an offer or changes an existing one, depending on whether `offer` is given. The fields
 * live in a schema form, while the poster has its own state in `useRhOfferPoster`; the two meet in
 * `submit`, which sends them in one call. The same `form`, `espace` and `offer` go to the editor
 * for its preview and to the company fields. Once saved, the offer's id is passed to `onSaved`.
 */
import { useRef } from "react";
import type { InferInput } from "valibot";
import { useUnsavedWork } from "@/core/navigation/leaving/unsavedWork";
import type { Espace } from "@/core/records/espace";
import { Button } from "@/ui/buttons/Button";
import { Form } from "@/ui/form/Form";
import { MomentField } from "@/ui/form/MomentField";
import { TextAreaField } from "@/ui/form/TextAreaField";
import { TextField } from "@/ui/form/TextField";
import { type SchemaForm, useSchemaForm } from "@/ui/form/useSchemaForm";
import { useFocusAfterRemoval } from "@/ui/page/titleFocus";
import { normalizeRhContractType, type RhOffer, type RhOfferInput, rhOfferInput } from "../records/offer";
import { rhApi } from "../rhApi";
import { RhContractTypeField } from "./RhContractTypeField";
import { RhOfferCompanyFields } from "./RhOfferCompanyFields";
import { RhOfferEditor } from "./RhOfferEditor";
import { RhOfferPosterField } from "./RhOfferPosterField";
import { RhOfferWorkplaceFields } from "./RhOfferWorkplaceFields";
import { useRhOfferPoster } from "./useRhOfferPoster";

/**
 * What the schema accepts, hence what the fields hold while being filled in; `RhOfferInput` is the
 * other type that `SchemaForm` takes.
 */
export type RhOfferFormValues = InferInput<typeof rhOfferInput>;
export type OfferFieldsProps = {
  form: SchemaForm<RhOfferFormValues, RhOfferInput>;
  espace: Espace;
  /** The offer to change; none for a new one. */
  offer?: RhOffer;
};

type RhOfferFormProps = Omit<OfferFieldsProps, "form"> & { onSaved: (id: number) => void; onCancel?: () => void };

/**
 * Typed texts start as empty strings and choices as null. The workspace is the default company, so
 * no name has to be typed at first.
 */
const newOffer: RhOfferFormValues = {
  title: "",
  description: "",
  companySource: "espace",
  companyName: "",
  location: "",
  lieuId: null,
  city: null,
  countryCode: null,
  contractType: "",
  employmentType: null,
  expiresAt: null,
};

/**
 * The contract type is normalized first, because its field understands only a listed category or a
 * name behind the prefix.
 */
const toFormValues = (offer: RhOffer): RhOfferFormValues => ({
  ...offer,
  contractType: normalizeRhContractType(offer.contractType),
});

const locationInfo = "Indiquez les modalités de travail proposées : sur site, à distance ou en mode hybride.";
/**
 * Both sets of texts have the same keys, so the form can spread either one onto its fields without
 * knowing which it has.
 */
const creationTexts = {
  title: { label: "Intitulé du poste", placeholder: "Ex. : Responsable commercial" },
  location: {
    labelInfo: locationInfo,
    placeholder: "Ex. : Sur site, en télétravail ou en mode hybride",
  },
  description: {
    label: "Missions du poste et profil recherché",
    placeholder: [
      "Ex. :",
      "Vos missions : gérer les relations clients et suivre les ventes.",
      "Profil recherché : expérience en vente, sens de l’organisation et maîtrise des outils bureautiques.",
      "Conditions : horaires, avantages et modalités de candidature.",
    ].join("\n"),
  },
  expiry: {
    label: "Date limite de candidature (facultatif)",
    labelInfo: "L’offre reste ouverte jusqu’à sa clôture si aucune date limite n’est définie.",
  },
  submit: "Enregistrer le brouillon",
  failure: "Création impossible.",
};
const changeTexts = {
  title: { label: "Poste" },
  location: { labelInfo: `${locationInfo} Sélectionnez le site physique dans les détails de publication.` },
  description: { label: "Description" },
  expiry: { label: "Expiration (facultative)" },
  submit: "Enregistrer",
  failure: "Opération impossible.",
};

/** Writes an offer beside the card that candidates will see. */
export const RhOfferForm = ({ espace, offer, onSaved, onCancel }: RhOfferFormProps) => {
  const texts = offer ? changeTexts : creationTexts;
  const poster = useRhOfferPoster(offer?.poster ?? null);
  // A ref and not a state: `onSuccess` sets it just before `onSaved` may leave the page, and the
  // check below must see the new value without waiting for a render.
  const isSaved = useRef(false);
  // The poster isn't one of the form's values, so its change has to be reported as unsaved work
  // separately.
  useUnsavedWork(() => poster.isChanged && !isSaved.current);
  const form = useSchemaForm(rhOfferInput, offer ? toFormValues(offer) : newOffer, {
    submit: async (input, creationId) => {
      if (!offer) return (await rhApi.createOffer(input, poster.file, creationId)).id;
      // `removePoster` separates two cases in which the file is null: an untouched poster gives
      // null and false, a removed one null and true. A replaced poster gives the new file and
      // false.
      await rhApi.updateOffer(offer.id, { ...input, removePoster: poster.isRemoved }, poster.file);
      // An update returns the id it already had, so `onSaved` receives an id in both cases.
      return offer.id;
    },
    latest: offer && (async () => toFormValues(await rhApi.offer(offer.id))),
    success: "Offre d’emploi enregistrée.",
    failure: texts.failure,
    invalidates: [["rh"]],
    onSuccess: (id) => {
      isSaved.current = true;
      onSaved(id);
    },
  });
  useFocusAfterRemoval(form.element);
  const fields = { form, espace, offer };

  // Submitting is blocked while a poster is being read: until that ends, `poster.file` doesn't
  // hold the new file, and the offer would be saved without it.
  return (
    <RhOfferEditor {...fields} poster={poster.poster}>
      <Form form={form} aria-label="Offre d’emploi">
        <TextField form={form} name="title" maxLength={200} required autoFocus={Boolean(offer)} {...texts.title} />
        <RhOfferCompanyFields {...fields} />
        <TextField form={form} name="location" label="Lieu ou organisation du travail" required {...texts.location} />
        <RhContractTypeField form={form} />
        <RhOfferWorkplaceFields form={form} />
        <TextAreaField form={form} name="description" rows={8} maxLength={20_000} required {...texts.description} />
        <MomentField form={form} name="expiresAt" {...texts.expiry} />
        <RhOfferPosterField upload={poster} disabled={form.isSending} />
        <div className="mt-1 flex flex-wrap justify-end gap-2 max-sm:*:flex-1">
          {onCancel && <Button onClick={onCancel}>Annuler</Button>}
          <Button type="submit" look="main" busy={form.isSending} disabled={poster.isPending}>
            {texts.submit}
          </Button>
        </div>
      </Form>
    </RhOfferEditor>
  );
};
