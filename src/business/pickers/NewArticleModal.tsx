import * as v from "valibot";
import type { ConsumerModule } from "@/core/records/consumerModules";
import { optionalText, requiredText } from "@/core/records/inputs";
import { AmountField } from "@/ui/form/AmountField";
import { Field, useFormValue } from "@/ui/form/Field";
import { FormModal } from "@/ui/form/FormModal";
import { TextField } from "@/ui/form/TextField";
import { type SchemaForm, useSchemaForm } from "@/ui/form/useSchemaForm";
import { Select } from "@/ui/inputs/Select";
import { ProductTypeDetailsSection } from "../produits/catalog/ProductTypeDetailsSection";
import { validateProductCatalog } from "../produits/catalog/validateProductCatalog";
import { businessReferencesApi } from "../references/businessReferencesApi";
import { type Article, articleTypes } from "../references/records/article";
import { type ArticleCatalog, emptyProductCatalog } from "../references/records/articleCatalog";

const price = v.pipe(v.nullable(v.number()), v.number("Ce champ est obligatoire."));

const newArticleSchema = v.object({
  name: requiredText(180),
  sku: requiredText(80),
  reference: optionalText(120),
  articleType: v.picklist(articleTypes),
  salePrice: price,
  costPrice: price,
  // Checked at submission, against the type.
  catalog: v.custom<ArticleCatalog>(() => true),
});
export type NewArticleValues = v.InferInput<typeof newArticleSchema>;
type NewArticleForm = SchemaForm<NewArticleValues, v.InferOutput<typeof newArticleSchema>>;

const emptyValues: NewArticleValues = {
  name: "",
  sku: "",
  reference: "",
  articleType: "service",
  salePrice: null,
  costPrice: null,
  catalog: emptyProductCatalog("service"),
};

const typeOptions = [
  { value: "service", label: "Service" },
  { value: "stockable", label: "Produit stockable" },
  { value: "consumable", label: "Consommable" },
] as const;

const serviceLabels = { name: "Nom de la prestation", price: "Tarif de la prestation", cost: "Coût de réalisation" };
const productLabels = { name: "Nom du produit", price: "Prix de vente", cost: "Coût d’achat" };

const toPayload = (article: v.InferOutput<typeof newArticleSchema>) => {
  const refusal = validateProductCatalog(article.catalog, article.articleType);
  if (refusal) throw new Error(refusal);
  return { ...article, barcode: null, saleDescription: null };
};

type NewArticleModalProps = {
  consumerModule: ConsumerModule;
  initialValues: Partial<NewArticleValues>;
  onCreated: (article: Article) => void;
  onError: (error: unknown) => void;
  /** Gets the values that the next opening starts from. */
  onClose: (values: NewArticleValues) => void;
};

export const NewArticleModal = ({
  consumerModule,
  initialValues,
  onCreated,
  onError,
  onClose,
}: NewArticleModalProps) => {
  const form: NewArticleForm = useSchemaForm(
    newArticleSchema,
    { ...emptyValues, ...initialValues },
    {
      latest: undefined,
      submit: async (article, creationId) =>
        businessReferencesApi.createArticle(consumerModule, toPayload(article), creationId),
      invalidates: [["references", "articles"], ["inventaire"]],
      onError,
      onSuccess: (created) => {
        onCreated(created);
        const values = form.getValues();
        onClose({ ...values, catalog: emptyProductCatalog(values.articleType) });
      },
    },
  );
  const articleType = useFormValue(form, "articleType");
  const labels = articleType === "service" ? serviceLabels : productLabels;

  const changeType = (text: string) => {
    const type = articleTypes.find((known) => known === text) ?? articleType;
    form.setValue("articleType", type);
    form.setValue("catalog", emptyProductCatalog(type));
  };

  return (
    <FormModal
      form={form}
      titre="Nouvel article"
      submitLabel={form.isSending ? "Création…" : "Créer l’article"}
      className="grid gap-x-4 gap-y-3 sm:grid-cols-2"
      onClose={() => onClose(form.getValues())}
    >
      <TextField form={form} name="name" label={labels.name} required />
      <TextField form={form} name="sku" label="Référence interne" spellCheck={false} required />
      <Select mode="label" label="Type" options={typeOptions} value={articleType} onChange={changeType} />
      <TextField form={form} name="reference" label="Référence" spellCheck={false} />
      <AmountField
        form={form}
        name="salePrice"
        label={labels.price}
        description="Hors taxe : le document l’ajoute."
        whenEmpty={null}
        required
      />
      <AmountField form={form} name="costPrice" label={labels.cost} whenEmpty={null} required />
      <div className="col-span-full mt-1 border-line border-t pt-3">
        <Field form={form} name="catalog">
          {({ value, onChange }) => (
            <ProductTypeDetailsSection value={value} onChange={onChange} productType={articleType} />
          )}
        </Field>
      </div>
    </FormModal>
  );
};
