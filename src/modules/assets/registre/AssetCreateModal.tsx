import { Plus } from "lucide-react";
import type * as v from "valibot";
import { useAnswerRouter } from "@/core/navigation/leaving/useAnswerRouter";
import { useToday } from "@/core/workspace/espaceTime";
import { AmountField } from "@/ui/form/AmountField";
import { DateField } from "@/ui/form/DateField";
import { useFormValue } from "@/ui/form/Field";
import { FormModal } from "@/ui/form/FormModal";
import { SelectField } from "@/ui/form/SelectField";
import { TextAreaField } from "@/ui/form/TextAreaField";
import { TextField } from "@/ui/form/TextField";
import { type SchemaForm, useSchemaForm } from "@/ui/form/useSchemaForm";
import { toOptions } from "@/ui/inputs/options/toOptions";
import { useAccountingCurrency } from "@/ui/money/AccountingCurrencyProvider";
import { assetPagePath } from "../assetPagePath";
import { assetsApi } from "../assetsApi";
import { changedByAssetWrites } from "../assetsQueries";
import { type AssetCreateInput, assetCreateSchema } from "../records/asset";
import { assetReferencePreview } from "../records/reference";
import { assetConditionWords, assetStatusWords } from "../records/words";
import { PlaceField } from "../widgets/PlaceField";
import { ScannableField } from "../widgets/ScannableField";
import { usePurchaseNote } from "../widgets/usePurchaseNote";
import type { AssetReferences } from "./useAssetReferences";

type Values = v.InferInput<typeof assetCreateSchema>;

const assetCreateFormDefaults: Values = {
  name: "",
  typeId: null,
  categoryId: null,
  status: "active",
  locationId: null,
  conditionStatus: "new",
  brand: "",
  model: "",
  serialNumber: "",
  barcodeValue: "",
  purchaseDate: "",
  purchasePrice: Number.NaN,
  warrantyStartDate: "",
  warrantyEndDate: "",
  warrantyTerms: "",
  description: "",
};

type AssetCreateModalProps = { open: boolean; references: AssetReferences; onClose: () => void };

export const AssetCreateModal = ({ open, references, onClose }: AssetCreateModalProps) => {
  const router = useAnswerRouter();
  const currency = useAccountingCurrency();
  const purchaseNote = usePurchaseNote();
  const form: SchemaForm<Values, AssetCreateInput> = useSchemaForm(assetCreateSchema, assetCreateFormDefaults, {
    latest: undefined,
    submit: ({ categoryId, locationId, ...input }, creationId) =>
      assetsApi.create({ ...input, categoryId: categoryId || undefined, locationId: locationId ?? 0 }, creationId),
    success: (_, { purchasePrice }) =>
      purchaseNote && purchasePrice > 0
        ? "Asset enregistré. Son achat est en comptabilité ; ses amortissements s’y ajoutent chaque mois."
        : "Asset enregistré.",
    failure: "assets_frontend_error_invalid",
    invalidates: changedByAssetWrites,
    onSuccess: ({ uid }) => {
      form.reset();
      onClose();
      if (uid) router.push(assetPagePath(uid));
    },
  });
  if (!open) return null;

  return (
    <FormModal
      form={form}
      titre="Enregistrer un asset"
      submitIcon={Plus}
      submitLabel={form.isSending ? "Enregistrement..." : "Créer l’asset"}
      className="grid gap-3 sm:grid-cols-2"
      onClose={onClose}
    >
      <ClassificationFields form={form} references={references} />
      <SelectField
        form={form}
        name="status"
        label="Statut"
        placeholder="Sélectionner un statut"
        options={toOptions(assetStatusWords)}
      />
      <PlaceField
        form={form}
        name="locationId"
        label="Emplacement"
        placeholder="Sélectionner un emplacement"
        lieux={references.lieux}
      />
      <div className="sm:col-span-2">
        <SelectField
          form={form}
          name="conditionStatus"
          label="État matériel"
          placeholder="Sélectionner l’état du matériel"
          options={toOptions(assetConditionWords)}
        />
      </div>
      <TextField form={form} name="brand" label="Marque" placeholder="Marque" />
      <TextField form={form} name="model" label="Modèle" placeholder="Modèle" />
      <div className="grid gap-3 sm:col-span-2">
        <ScannableField form={form} name="serialNumber" label="Numéro série" cameraTitle="Scanner le numéro série" />
        <ScannableField
          form={form}
          name="barcodeValue"
          label="Code-barres / QR"
          placeholder="Code-barres ou QR lié à l’asset"
          cameraTitle="Scanner le code-barres asset"
        />
      </div>
      <DateField form={form} name="purchaseDate" label="Date d’achat" placeholder="Date achat" required />
      <AmountField
        form={form}
        name="purchasePrice"
        label={`Prix d’achat (${currency})`}
        description={purchaseNote}
        required
      />
      <DateField form={form} name="warrantyStartDate" label="Début de garantie" placeholder="Début garantie" />
      <DateField form={form} name="warrantyEndDate" label="Fin de garantie" placeholder="Fin garantie" />
      <div className="grid gap-3 sm:col-span-2">
        <TextAreaField
          form={form}
          name="warrantyTerms"
          label="Conditions de garantie"
          placeholder="Durée, fournisseur, exclusions, numéro de contrat..."
        />
        <TextAreaField
          form={form}
          name="description"
          label="Description"
          placeholder="Usage, garantie, notes internes…"
        />
      </div>
    </FormModal>
  );
};

type ClassificationFieldsProps = { form: SchemaForm<Values, AssetCreateInput>; references: AssetReferences };

/** The name, with all that follows the chosen type: the reference to come and the categories. */
const ClassificationFields = ({ form, references: { types, categories } }: ClassificationFieldsProps) => {
  const typeId = useFormValue(form, "typeId");
  const today = useToday();
  const toOption = ({ id, name }: { id: number; name: string }) => ({ value: id, label: name });
  const ofType = categories.filter((category) => category.typeId === typeId && category.active !== false);
  return (
    <>
      <p className="flex flex-wrap justify-between gap-x-3 rounded-control bg-accent-soft px-3 py-2 sm:col-span-2">
        <span className="text-muted">Référence générée depuis la nature</span>
        <strong className="wrap-anywhere font-semibold">
          {assetReferencePreview(
            types.find(({ id }) => id === typeId),
            today,
          )}
        </strong>
        <small className="w-full text-muted text-sm">Le numéro exact est attribué à l’enregistrement.</small>
      </p>
      <div className="sm:col-span-2">
        <TextField form={form} name="name" label="Nom asset" placeholder="Nom de l’asset" required />
      </div>
      <SelectField
        form={form}
        name="typeId"
        label="Type"
        placeholder="Sélectionner un type"
        required
        options={types.map(toOption)}
        onChosen={() => form.setValue("categoryId", null)}
      />
      <SelectField
        form={form}
        name="categoryId"
        label="Catégorie"
        options={[{ value: "", label: "Aucune catégorie" }, ...ofType.map(toOption)]}
      />
    </>
  );
};
