/*
 * Edits an asset type, or adds one when no type is given. The presence of type chooses the
 * starting values, the call that saves and the wording. useSchemaForm holds the values, checks
 * them with assetTypeSchema, sends them and closes the dialog on success. The checkboxes come from
 * a table, while the choices for nature, family and depreciation come from the shared word lists.
 */
import { Plus } from "lucide-react";
import { AmountField } from "@/ui/form/AmountField";
import { CheckboxField } from "@/ui/form/CheckboxField";
import { NumberField } from "@/ui/form/NumberField";
import { SelectField } from "@/ui/form/SelectField";
import { SwitchField } from "@/ui/form/SwitchField";
import { TextAreaField } from "@/ui/form/TextAreaField";
import { TextField } from "@/ui/form/TextField";
import { useSchemaForm } from "@/ui/form/useSchemaForm";
import { toOptions } from "@/ui/inputs/options/toOptions";
import { assetsApi } from "../assetsApi";
import { type AssetType, assetTypeDefaults, assetTypeSchema } from "../records/assetType";
import { assetDepreciationMethodWords, assetLinkedTypeWords, assetNatureWords } from "../records/words";
import { ConfigurationModal } from "./ConfigurationModal";

/**
 * Exported because the page that lists the types shows the same message when deactivating or
 * reactivating one fails.
 */
export const typeFailure = "Erreur de type d’asset invalide.";

/**
 * Pairs of field name and label, shown in this order. The const assertion keeps each name a
 * literal, so a name that is not a field of the form is caught when types are checked.
 */
const toggles = [
  ["assignable", "Affectable"],
  ["maintenanceRequired", "Maintenance"],
  ["depreciationActive", "Amortissement"],
  ["stockTracking", "Suivi stock"],
  ["qrRequired", "QR requis"],
  ["warrantyActive", "Garantie"],
  ["documentsActive", "Documents"],
  ["customFieldsActive", "Champs personnalisés"],
] as const;

type AssetTypeModalProps = {
  /** The type to edit; none for a new one. */
  type?: AssetType;
  /**
   * Called on a plain close and after a successful save, so the parent must be able to drop the
   * dialog in both cases.
   */
  onClose: () => void;
};

/**
 * The parent should mount this anew for each type, as the pages here do, because the starting
 * values are handed to the form as it is set up.
 */
export const AssetTypeModal = ({ type, onClose }: AssetTypeModalProps) => {
  // An existing type can serve directly as the starting values because assetsApi.types has already
  // filled its missing fields with the same defaults that a new type gets.
  const form = useSchemaForm(assetTypeSchema, type ?? assetTypeDefaults, {
    // The id of the type decides where an update goes, so the creationId is used for a new type
    // alone. When editing, latest loads the types again and picks the one with this id; if it has
    // gone from the list, the type passed in is used. A new type has no stored version, and latest
    // is then undefined.
    submit: (input, creationId) =>
      type ? assetsApi.updateType(type.id, input) : assetsApi.createType(input, creationId),
    latest: type && (async () => (await assetsApi.types()).find(({ id }) => id === type.id) ?? type),
    success: type ? "Type modifié." : "Type ajouté.",
    failure: typeFailure,
    invalidates: [["assets"]],
    onSuccess: onClose,
  });
  // Shared by the plain number fields: emptying one puts 0 in the form and not null. The rates add
  // three decimals to this; the residual amount uses AmountField and does not take these settings.
  const number = { form, whenEmpty: 0 };

  return (
    <ConfigurationModal
      form={form}
      titre={type ? "Modifier le type" : "Ajouter un type"}
      headerAction={<SwitchField form={form} name="active" label="Actif" />}
      submitIcon={Plus}
      submitLabel={type ? "Modifier" : "Ajouter"}
      onClose={onClose}
      toggles={toggles.map(([name, label]) => <CheckboxField key={name} form={form} name={name} label={label} />)}
    >
      <TextField form={form} name="name" label="Nom du type" required />
      <TextField form={form} name="code" label="Code unique" />
      <TextField form={form} name="icon" label="Icône" />
      <TextField form={form} name="color" type="color" label="Couleur" />
      <SelectField
        form={form}
        name="nature"
        label="Nature"
        placeholder="Choisissez la nature"
        options={toOptions(assetNatureWords)}
      />
      <SelectField
        form={form}
        name="linkedType"
        label="Famille métier"
        placeholder="Choisissez la famille métier"
        options={toOptions(assetLinkedTypeWords)}
      />
      <TextField form={form} name="codePrefix" label="Préfixe de référence" required />
      <NumberField {...number} name="nextNumberPadding" label="Longueur du numéro" />
      <SelectField
        form={form}
        name="defaultDepreciationMethod"
        label="Amortissement par défaut"
        placeholder="Choisissez le plan d’amortissement"
        options={toOptions(assetDepreciationMethodWords)}
      />
      <NumberField {...number} name="defaultUsefulLifeMonths" label="Durée de vie par défaut (mois)" />
      <NumberField {...number} name="defaultResidualValueRate" label="Valeur résiduelle par défaut (%)" decimals={3} />
      <AmountField form={form} name="defaultResidualValueAmount" label="Valeur résiduelle montant" />
      <NumberField {...number} name="defaultDecliningRate" label="Taux dégressif annuel (%)" decimals={3} />
      <NumberField {...number} name="order" label="Ordre d’affichage" />
      <div className="col-span-full">
        <TextAreaField form={form} name="description" label="Description" />
      </div>
    </ConfigurationModal>
  );
};
