/*
 * Adds a custom field for assets, optionally limited to a type or a category. The form starts from
 * assetCustomFieldDefaults, is checked by its schema and is sent with createCustomField; a success
 * closes the dialog. The two scope selectors share one piece of markup and turn the chosen text
 * back into an id before it enters the form. There is no editing here, so the form has no stored
 * row to compare with.
 */
import { Plus } from "lucide-react";
import { parseId } from "@/core/records/parseId";
import { CheckboxField } from "@/ui/form/CheckboxField";
import { Field } from "@/ui/form/Field";
import { NumberField } from "@/ui/form/NumberField";
import { SelectField } from "@/ui/form/SelectField";
import { SwitchField } from "@/ui/form/SwitchField";
import { TextField } from "@/ui/form/TextField";
import { useSchemaForm } from "@/ui/form/useSchemaForm";
import { toOptions } from "@/ui/inputs/options/toOptions";
import { Select } from "@/ui/inputs/Select";
import { assetsApi } from "../assetsApi";
import type { AssetType } from "../records/assetType";
import type { AssetCategory } from "../records/category";
import { assetCustomFieldDefaults, assetCustomFieldSchema } from "../records/customField";
import { assetCustomFieldTypeWords } from "../records/words";
import { ConfigurationModal } from "./ConfigurationModal";
import { typeChoices } from "./typeChoices";

type AssetCustomFieldModalProps = {
  types: readonly AssetType[];
  /**
   * Inactive categories may be passed in; categoryChoices leaves them out of the options.
   */
  categories: readonly AssetCategory[];
  /**
   * Runs after a successful creation as well as on a plain close.
   */
  onClose: () => void;
};

export const AssetCustomFieldModal = ({ types, categories, onClose }: AssetCustomFieldModalProps) => {
  // createCustomField can be passed directly because it takes the input and the creationId in the
  // order in which the form hands them over. Changing its parameters would break this call.
  const form = useSchemaForm(assetCustomFieldSchema, assetCustomFieldDefaults, {
    latest: undefined,
    submit: assetsApi.createCustomField,
    success: "Champ personnalisé ajouté.",
    failure: "Erreur de champ personnalisé invalide.",
    invalidates: [["assets"]],
    onSuccess: onClose,
  });
  // Field name, label and options of each selector. The const assertion keeps the two names as
  // literals, so they remain valid names of the form's fields. Option values are strings while the
  // form holds ids, hence parseId on every change.
  const scopes = [
    ["typeId", "Type d’asset", typeChoices(types)],
    ["categoryId", "Catégorie", categoryChoices(categories)],
  ] as const;

  return (
    <ConfigurationModal
      form={form}
      titre="Ajouter un champ personnalisé"
      headerAction={<SwitchField form={form} name="actif" label="Actif" />}
      submitIcon={Plus}
      submitLabel="Ajouter"
      onClose={onClose}
      toggles={
        <>
          <CheckboxField form={form} name="obligatoire" label="Obligatoire" />
          <CheckboxField form={form} name="visibleListe" label="Visible liste" />
        </>
      }
    >
      <TextField form={form} name="nom" label="Nom du champ" required />
      <TextField form={form} name="cle" label="Clé technique" autoCapitalize="none" required />
      <SelectField
        form={form}
        name="champType"
        label="Type de champ"
        placeholder="Choisissez le type de champ"
        options={toOptions(assetCustomFieldTypeWords)}
      />
      {scopes.map(([name, label, options]) => (
        <Field key={name} form={form} name={name}>
          {({ onChange, ...field }) => (
            <Select mode="label" label={label} options={options} onChange={(id) => onChange(parseId(id))} {...field} />
          )}
        </Field>
      ))}
      <NumberField form={form} name="ordreAffichage" label="Ordre" whenEmpty={0} />
    </ConfigurationModal>
  );
};

/**
 * The first choice, with an empty value, stands for all categories. A category whose active is
 * missing counts as active; only an explicit false removes it. Category 3, "Fours", of a type
 * "Cuisine" gives the value "3" and the label "Fours · Cuisine"; without a type name the label
 * ends in "Type". The type is shown because two types may have categories of the same name.
 */
const categoryChoices = (categories: readonly AssetCategory[]) => [
  { value: "", label: "Toutes les catégories" },
  ...categories
    .filter(({ active }) => active !== false)
    .map(({ id, name, typeName }) => ({ value: String(id), label: `${name} · ${typeName || "Type"}` })),
];
