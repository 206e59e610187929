import { AmountField } from "@/ui/form/AmountField";
import { DateField } from "@/ui/form/DateField";
import { useFormValue } from "@/ui/form/Field";
import { FormModal } from "@/ui/form/FormModal";
import { NumberField } from "@/ui/form/NumberField";
import { SelectField } from "@/ui/form/SelectField";
import { TextAreaField } from "@/ui/form/TextAreaField";
import { TextField } from "@/ui/form/TextField";
import type { SchemaForm } from "@/ui/form/useSchemaForm";
import { toOptions } from "@/ui/inputs/options/toOptions";
import { assetConditionWords, assetDepreciationMethodWords, assetStatusWords } from "../../records/words";
import type { AssetReferences } from "../../registre/useAssetReferences";
import { OwnerField } from "../../widgets/OwnerField";
import { PlaceField } from "../../widgets/PlaceField";
import { ScannableField } from "../../widgets/ScannableField";
import type { AssetSettings, AssetSettingsForm } from "./assetSettings";

type FieldsProps = { form: SchemaForm<AssetSettingsForm, AssetSettings>; references: AssetReferences };

const wholeLine = "grid gap-3 sm:col-span-2";

export const AssetSettingsModal = ({ form, references, onClose }: FieldsProps & { onClose: () => void }) => (
  <FormModal
    form={form}
    titre="Modifier l’asset"
    submitLabel={form.isSending ? "Sauvegarde..." : "Sauvegarder"}
    className="grid gap-3 sm:grid-cols-2"
    onClose={onClose}
  >
    <div className={wholeLine}>
      <ScannableField form={form} name="code" label="Référence asset" cameraTitle="Scanner la référence asset" />
      <TextField form={form} name="name" label="Nom" required />
    </div>
    <ClassificationFields form={form} references={references} />
    <SelectField
      form={form}
      name="status"
      label="Cycle de vie"
      placeholder="Sélectionnez un cycle de vie"
      options={toOptions(assetStatusWords)}
    />
    <SelectField
      form={form}
      name="conditionStatus"
      label="État matériel"
      placeholder="Choisissez l’état du matériel"
      options={toOptions(assetConditionWords)}
    />
    <div className={wholeLine}>
      <SelectField
        form={form}
        name="depreciationMethod"
        label="Amortissement"
        placeholder="Choisissez un plan d’amortissement"
        options={toOptions(assetDepreciationMethodWords)}
      />
    </div>
    <NumberField form={form} name="usefulLifeMonths" label="Durée de vie (mois)" />
    <NumberField form={form} name="decliningRate" label="Taux dégressif annuel (%)" decimals={3} />
    <AmountField form={form} name="residualValueAmount" label="Valeur résiduelle min." />
    <NumberField form={form} name="residualValueRate" label="Valeur résiduelle (%)" decimals={3} />
    <TextField form={form} name="brand" label="Marque" />
    <TextField form={form} name="model" label="Modèle" />
    <div className={wholeLine}>
      <ScannableField form={form} name="serialNumber" label="Numéro série" cameraTitle="Scanner le numéro série" />
      <ScannableField
        form={form}
        name="barcodeValue"
        label="Code-barres / QR"
        placeholder="Code-barres ou QR lié à l’asset"
        cameraTitle="Scanner le code-barres asset"
      />
    </div>
    <OwnerField form={form} name="ownerId" label="Propriétaire" placeholder="Aucun propriétaire" />
    <PlaceField
      form={form}
      name="locationId"
      label="Emplacement"
      placeholder="Choisissez l’emplacement de l’asset"
      lieux={references.lieux}
    />
    <DateField form={form} name="purchaseDate" label="Date achat" />
    <AmountField form={form} name="purchasePrice" label="Prix achat" />
    <DateField form={form} name="warrantyStartDate" label="Début garantie" />
    <DateField form={form} name="warrantyEndDate" label="Fin garantie" />
    <div className={wholeLine}>
      <TextAreaField
        form={form}
        name="warrantyTerms"
        label="Conditions de garantie"
        placeholder="Durée, fournisseur, exclusions, numéro de contrat..."
      />
      <AmountField form={form} name="valueOverrideAmount" label="Override valeur actuelle" />
      <TextAreaField
        form={form}
        name="valueOverrideReason"
        label="Raison override"
        placeholder="Obligatoire si override renseigné"
      />
      <TextAreaField
        form={form}
        name="description"
        label="Description"
        placeholder="Usage, garantie, notes internes..."
      />
    </div>
  </FormModal>
);

const toOption = ({ id, name }: { id: number; name: string }) => ({ value: id, label: name });

/** A category belongs to a type: another type empties it. */
const ClassificationFields = ({ form, references: { types, categories } }: FieldsProps) => {
  const typeId = useFormValue(form, "typeId");
  const ofType = categories.filter((category) => category.typeId === typeId);
  return (
    <>
      <SelectField
        form={form}
        name="typeId"
        label="Type"
        placeholder="Sélectionnez un type"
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
