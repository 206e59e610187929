import type { ConsumerModule } from "@/core/records/consumerModules";
import { Field } from "@/ui/form/Field";
import { FormModal } from "@/ui/form/FormModal";
import { SwitchField } from "@/ui/form/SwitchField";
import { useSchemaForm } from "@/ui/form/useSchemaForm";
import { getErrorMessage } from "@/ui/toasts/getErrorMessage";
import { showToast } from "@/ui/toasts/showToast";
import { useToastFeedback } from "@/ui/toasts/useToastFeedback";
import { businessReferencesApi } from "../references/businessReferencesApi";
import { PendingMediaSection } from "./catalog/ProductMediaSection";
import {
  buildArticlePayload,
  emptyProductFormValues,
  type ProductFormValues,
  productFormSchema,
} from "./form/productFormValues";
import { SharedProductForm } from "./form/SharedProductForm";

type ProductCreateModalProps = { open: boolean; consumerModule: ConsumerModule; onClose: () => void };

/** Closed without saving, it keeps what was entered for the next opening. */
export const ProductCreateModal = ({ open, consumerModule, onClose }: ProductCreateModalProps) => {
  const form = useSchemaForm(productFormSchema, emptyProductFormValues, {
    latest: undefined,
    submit: (values, creationId) => createProduct(consumerModule, values, creationId),
    failure: "Enregistrement impossible.",
    inlineError: true,
    invalidates: [["references", "articles"], ["inventaire"]],
    onSuccess: (mediaFailures) => {
      if (mediaFailures.length === 0) showToast("success", "Produit enregistré.");
      else
        showToast(
          "error",
          `Produit créé, mais certains médias n’ont pas été enregistrés : ${mediaFailures.join(" ; ")}`,
        );
    },
    onDone: () => {
      form.reset();
      onClose();
    },
  });
  useToastFeedback({ error: form.error });

  return (
    open && (
      <FormModal
        form={form}
        titre="Nouveau produit"
        headerAction={<SwitchField form={form} name="active" label="Produit actif" />}
        submitLabel={form.isPending ? "Enregistrement..." : "Enregistrer"}
        onClose={onClose}
      >
        <SharedProductForm
          form={form}
          mode="create"
          consumerModule={consumerModule}
          mediaExtra={
            <Field form={form} name="pendingFiles">
              {({ value, onChange }) => <PendingMediaSection files={value} onChange={onChange} busy={form.isPending} />}
            </Field>
          }
        />
      </FormModal>
    )
  );
};

/** Once the article exists, a file that fails stops nothing: the result says why each of them failed. */
const createProduct = async (module: ConsumerModule, values: ProductFormValues, creationId: string) => {
  const { id } = await businessReferencesApi.createArticle(module, buildArticlePayload(values), creationId);
  const failures: string[] = [];
  const noteFailure = (prefix: string) => (error: unknown) =>
    failures.push(prefix + getErrorMessage(error, "Téléversement impossible."));

  if (values.photo) await businessReferencesApi.uploadArticlePhoto(module, id, values.photo).catch(noteFailure(""));
  for (const file of values.pendingFiles)
    await businessReferencesApi.uploadCatalogMedia(module, id, file).catch(noteFailure(`${file.name} : `));
  return failures;
};
