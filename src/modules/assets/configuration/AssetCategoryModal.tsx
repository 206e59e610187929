/*
 * Edits an asset category, or adds one when no category is given. The presence of category decides
 * the starting values, the call that saves, and the titles and messages. useSchemaForm holds the
 * values, checks them against assetCategorySchema and calls onClose after a successful save. Each
 * field is tied to the form by its name, and two tables at the top describe the number fields and
 * the checkboxes.
 */
import { Folder } from "lucide-react";
import { CheckboxField } from "@/ui/form/CheckboxField";
import { Field } from "@/ui/form/Field";
import { NumberField } from "@/ui/form/NumberField";
import { SelectField } from "@/ui/form/SelectField";
import { SwitchField } from "@/ui/form/SwitchField";
import { TextAreaField } from "@/ui/form/TextAreaField";
import { TextField } from "@/ui/form/TextField";
import { useSchemaForm } from "@/ui/form/useSchemaForm";
import { NumberInput } from "@/ui/inputs/NumberInput";
import { assetsApi } from "../assetsApi";
import type { AssetType } from "../records/assetType";
import { type AssetCategory, assetCategoryDefaults, assetCategorySchema } from "../records/category";
import { ConfigurationModal } from "./ConfigurationModal";

/**
 * Field name, label and smallest number accepted by the input. An emptied field puts 0 in the form
 * whatever this minimum is. The const assertion keeps the names as literals, so that they are
 * checked against the fields of the form.
 */
const counts = [
  ["defaultDepreciationMonths", "Durée amortissement par défaut (mois)", 1],
  ["defaultWarrantyMonths", "Garantie par défaut (mois)", 0],
  ["maintenanceFrequencyDays", "Fréquence maintenance (jours)", 1],
] as const;

/**
 * Each name must be a yes-or-no field of the category; the order here is the order on screen.
 */
const toggles = [
  ["maintenanceRequired", "Maintenance requise"],
  ["qrRequired", "QR requis"],
  ["documentRequired", "Document obligatoire"],
  ["customFieldsActive", "Champs personnalisés"],
] as const;

type AssetCategoryModalProps = {
  /** The category to edit; none for a new one. */
  category?: AssetCategory;
  /**
   * May include inactive types: the component itself leaves out those that cannot be chosen.
   */
  types: readonly AssetType[];
  /** The parent of a new category, if that type is active. */
  suggestedTypeId: number;
  /**
   * Called both when the user closes the dialog and after a successful save.
   */
  onClose: () => void;
};

export const AssetCategoryModal = ({ category, types, suggestedTypeId, onClose }: AssetCategoryModalProps) => {
  // A category may stay under a type that was deactivated since.
  const parents = types.filter(({ id, active }) => active !== false || id === category?.typeId);
  // The suggestion is used only if it is among the parents. Without a category those are the
  // active types, so 0, NaN or the id of an inactive type gives null and the parent starts
  // unchosen. When editing, this value is ignored, because the form starts from the category
  // itself.
  const typeId = parents.find(({ id }) => id === suggestedTypeId)?.id ?? null;
  const form = useSchemaForm(assetCategorySchema, category ?? { ...assetCategoryDefaults, typeId }, {
    // An update is tied to category.id, so the creationId serves only a new category. For an edit,
    // latest reads all categories again and looks for the same id, falling back on the row at hand
    // if it is no longer listed; for a new category there is nothing to read again, and latest is
    // undefined.
    submit: (input, creationId) =>
      category ? assetsApi.updateCategory(category.id, input) : assetsApi.createCategory(input, creationId),
    latest: category && (async () => (await assetsApi.categories()).find(({ id }) => id === category.id) ?? category),
    success: category ? "Catégorie modifiée." : "Catégorie ajoutée.",
    failure: "Erreur de catégorie invalide.",
    invalidates: [["assets"]],
    onSuccess: onClose,
  });

  return (
    <ConfigurationModal
      form={form}
      titre={category ? "Modifier la catégorie" : "Ajouter une catégorie"}
      headerAction={<SwitchField form={form} name="active" label="Actif" />}
      submitIcon={Folder}
      submitLabel={category ? "Modifier" : "Ajouter"}
      onClose={onClose}
      toggles={toggles.map(([name, label]) => <CheckboxField key={name} form={form} name={name} label={label} />)}
    >
      <SelectField
        form={form}
        name="typeId"
        label="Type parent"
        placeholder="Choisissez le type du parent"
        options={parents.map(({ id, name }) => ({ value: id, label: name }))}
        required
      />
      <TextField form={form} name="name" label="Nom de la catégorie" required />
      <TextField form={form} name="code" label="Code unique" />
      <TextField form={form} name="icon" label="Icône" />
      <TextField form={form} name="color" type="color" label="Couleur" />
      {counts.map(([name, label, min]) => (
        <Field key={name} form={form} name={name}>
          {({ value, onChange, error }) => (
            // A count of 0 means none, and shows as an empty field.
            <NumberInput
              {...{ name, label, min, error }}
              value={value || null}
              onChange={(count) => onChange(count ?? 0)}
            />
          )}
        </Field>
      ))}
      <NumberField form={form} name="order" label="Ordre d’affichage" whenEmpty={0} />
      <div className="col-span-full">
        <TextAreaField form={form} name="description" label="Description" />
      </div>
    </ConfigurationModal>
  );
};
