import { Field } from "@/ui/form/Field";
import { FormModal } from "@/ui/form/FormModal";
import { SelectField } from "@/ui/form/SelectField";
import { TextAreaField } from "@/ui/form/TextAreaField";
import { TextField } from "@/ui/form/TextField";
import { useSchemaForm } from "@/ui/form/useSchemaForm";
import { businessReferencesApi } from "../../references/businessReferencesApi";
import { type ProductCategory, productCategoryPayloadSchema } from "../../references/records/article";
import { isArchived, listParentChoices } from "./categoryRules";

type CategoryModalProps = {
  /** The category to edit; none for a new one. */
  category?: ProductCategory;
  categories: readonly ProductCategory[];
  onClose: () => void;
};

const readCategory = async (former: ProductCategory) => {
  const all = await businessReferencesApi.articleCategories("inventaire");
  return all.find(({ categoryId }) => categoryId === former.categoryId) ?? former;
};

const newCategory = { name: "", code: "", description: "", parentId: null };

export const CategoryModal = ({ category, categories, onClose }: CategoryModalProps) => {
  const form = useSchemaForm(productCategoryPayloadSchema, category ?? newCategory, {
    submit: (payload, creationId) =>
      category
        ? businessReferencesApi.updateArticleCategory("inventaire", category.categoryId, payload)
        : businessReferencesApi.createArticleCategory("inventaire", payload, creationId),
    latest: category && (() => readCategory(category)),
    success: category ? "Catégorie enregistrée." : "Catégorie ajoutée.",
    failure: "Enregistrement de la catégorie impossible.",
    invalidates: [["references", "categories"], ["inventaire"]],
    onSuccess: onClose,
  });
  const parents = listParentChoices(categories, category);

  return (
    <FormModal
      form={form}
      titre={category ? "Modifier la catégorie" : "Nouvelle catégorie"}
      submitLabel="Enregistrer"
      onClose={onClose}
    >
      <TextField form={form} name="name" label="Nom" placeholder="Accessoires informatiques" required />
      <TextField
        form={form}
        name="code"
        label="Code"
        placeholder="ACCESSOIRES_INFORMATIQUES"
        autoCapitalize="characters"
        spellCheck={false}
        required
      />
      <SelectField
        form={form}
        name="parentId"
        label="Catégorie parente"
        placeholder="Aucune catégorie parente"
        options={parents.map(({ categoryId, name }) => ({ value: categoryId, label: name }))}
      />
      <Field form={form} name="parentId">
        {({ value }) => <ArchivedParentNote parent={categories.find(({ categoryId }) => categoryId === value)} />}
      </Field>
      <TextAreaField
        form={form}
        name="description"
        label="Description"
        placeholder="Description courte de la catégorie"
      />
    </FormModal>
  );
};

/** An archived parent is kept until another is chosen, but the select doesn't list it. */
const ArchivedParentNote = ({ parent }: { parent?: ProductCategory }) =>
  parent && isArchived(parent) && <p className="-mt-2 text-muted text-sm">Actuellement : {parent.name} (archivée).</p>;
