import type * as v from "valibot";
import { wordOf } from "@/core/values/words";
import { InlineAlert } from "@/ui/feedback/InlineAlert";
import { AmountField } from "@/ui/form/AmountField";
import { DateField } from "@/ui/form/DateField";
import { Field } from "@/ui/form/Field";
import { FormCard } from "@/ui/form/FormCard";
import { SelectField } from "@/ui/form/SelectField";
import { TextAreaField } from "@/ui/form/TextAreaField";
import { TextField } from "@/ui/form/TextField";
import { useSchemaForm } from "@/ui/form/useSchemaForm";
import { Checkbox } from "@/ui/inputs/Checkbox";
import {
  documentRefKey,
  type Prestation,
  type PrestationDocumentOption,
  type PrestationDocumentRef,
  prestationStatusTransitions,
  prestationStatusWords,
  prestationUpdateSchema,
  readPrestations,
} from "../records/prestation";
import { tasmioApi } from "../tasmioApi";

type PrestationFormProps = {
  /** The order to edit; none for a new one. */
  prestation?: Prestation;
  /** None when the documents could not be read. */
  options?: PrestationDocumentOption[];
  /** After a save, and when the edit is cancelled. */
  onClose: () => void;
};

const newPrestation: v.InferInput<typeof prestationUpdateSchema> = {
  clientNom: "",
  referenceClient: "",
  titre: "",
  notes: "",
  prixVente: 0,
  echeance: null,
  documents: [],
  statut: "recue",
  revision: 1,
};

const readPrestation = async (former: Prestation) =>
  readPrestations(await tasmioApi.prestations()).find(({ id }) => id === former.id) ?? former;

export const PrestationForm = ({ prestation, options, onClose }: PrestationFormProps) => {
  const form = useSchemaForm(prestationUpdateSchema, prestation ?? newPrestation, {
    submit: ({ statut, revision, ...input }, creationId) =>
      prestation
        ? tasmioApi.updatePrestation(prestation.id, { ...input, statut, revision })
        : tasmioApi.createPrestation(input, creationId),
    latest: prestation && (() => readPrestation(prestation)),
    success: "Prestation enregistrée.",
    failure: "Enregistrement impossible.",
    invalidates: [["tasmio", "prestations"]],
    onSuccess: onClose,
  });

  return (
    <FormCard
      form={form}
      title={prestation ? `Modifier la prestation ${prestation.id}` : "Nouvelle prestation"}
      takesFocus
      cancelLabel="Annuler la modification"
      onCancel={prestation && onClose}
    >
      <TextField form={form} name="clientNom" label="Client" required maxLength={180} />
      <TextField form={form} name="referenceClient" label="Référence client" maxLength={180} />
      <TextField form={form} name="titre" label="Prestation" required maxLength={180} />
      <AmountField
        form={form}
        name="prixVente"
        label={`Prix de vente (${prestation?.devise ?? "devise de l’espace"})`}
        description="Hors taxe : la facture l’ajoute."
        whenEmpty={0}
        required
      />
      <DateField form={form} name="echeance" label="Échéance" />
      <TextAreaField form={form} name="notes" label="Notes" maxLength={2000} rows={2} />
      {prestation && (
        <>
          <SelectField
            form={form}
            name="statut"
            label="Statut"
            options={prestationStatusTransitions[prestation.statut].map((value) => ({
              value,
              label: wordOf(prestationStatusWords, value),
            }))}
          />
          <p className="self-end text-muted text-sm">
            Enregistrez chaque étape : en cours, puis prête, et enfin livrée, ce qui clôture la prestation.
          </p>
        </>
      )}
      {options && (
        <Field form={form} name="documents">
          {(field) => <LinkedDocuments options={options} {...field} />}
        </Field>
      )}
    </FormCard>
  );
};

type LinkedDocumentsProps = {
  options: PrestationDocumentOption[];
  value: PrestationDocumentRef[];
  onChange: (documents: PrestationDocumentRef[]) => void;
  error?: string;
};

/** A linked document that has been deleted since has no check box, and stays in the value. */
const LinkedDocuments = ({ options, value, onChange, error }: LinkedDocumentsProps) => (
  <fieldset className="col-span-full min-w-0">
    <legend className="mb-1 text-muted text-sm">Documents de l’espace</legend>
    {options.length === 0 && (
      <p className="text-muted">Aucun document. Créez d’abord un CV, une lettre ou une demande.</p>
    )}
    <div className="wrap-anywhere -mx-1 grid max-h-60 @lg:grid-cols-2 gap-x-3 gap-y-1 overflow-y-auto px-1">
      {options.map(({ label, ...document }) => {
        const key = documentRefKey(document);
        const others = value.filter((linked) => documentRefKey(linked) !== key);
        return (
          <Checkbox
            key={key}
            label={label}
            value={others.length < value.length}
            onChange={(isChecked) => onChange(isChecked ? [...others, document] : others)}
          />
        );
      })}
    </div>
    <InlineAlert error={error} className="mt-2" />
  </fieldset>
);
