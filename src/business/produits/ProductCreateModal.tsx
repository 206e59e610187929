import { useRef } from "react";
import type { ConsumerModule } from "@/core/records/consumerModules";
import { Field } from "@/ui/form/Field";
import { FormModal } from "@/ui/form/FormModal";
import { SwitchField } from "@/ui/form/SwitchField";
import { useSchemaForm } from "@/ui/form/useSchemaForm";
import { getErrorMessage } from "@/ui/toasts/getErrorMessage";
import { showToast } from "@/ui/toasts/showToast";
import { businessReferencesApi } from "../references/businessReferencesApi";
import { PendingMediaSection } from "./catalog/ProductMediaSection";
import {
  buildArticlePayload,
  emptyProductFormValues,
  type ProductFormValues,
  productFormSchema,
} from "./form/productFormValues";
import { SharedProductForm } from "./form/SharedProductForm";

type ProductCreateModalProps = {
  open: boolean;
  consumerModule: ConsumerModule;
  /** On a page that closes with it. */
  asksOnClose?: boolean;
  onClose: () => void;
};

/** Closed without saving, it keeps what was entered for the next opening. */
export const ProductCreateModal = ({ open, consumerModule, asksOnClose, onClose }: ProductCreateModalProps) => {
  const uploaded = useRef(new WeakSet<File>()).current;
  /** Once the article exists, a file that fails stops nothing: the result says why each of them failed. */
  const addFiles = async (id: number, values: ProductFormValues) => {
    const failures: string[] = [];
    for (const file of [values.photo, ...values.pendingFiles]) {
      if (!file || uploaded.has(file)) continue;
      const isMain = file === values.photo;
      try {
        if (isMain) await businessReferencesApi.uploadArticlePhoto(consumerModule, id, file);
        else await businessReferencesApi.uploadCatalogMedia(consumerModule, id, file);
        uploaded.add(file);
      } catch (error) {
        failures.push((isMain ? "" : `${file.name} : `) + getErrorMessage(error, "Téléversement impossible."));
      }
    }
    return { id, failures };
  };
  const form = useSchemaForm(productFormSchema, emptyProductFormValues, {
    latest: undefined,
    asksOnClose,
    submit: async (values, creationId) => {
      const article = buildArticlePayload(values);
      const { id } = await businessReferencesApi.createArticle(consumerModule, article, creationId);
      return addFiles(id, values);
    },
    failure: "Enregistrement impossible.",
    invalidates: [["references", "articles"], ["inventaire"]],
    success: ({ failures }) => (failures.length > 0 ? null : "Produit enregistré."),
    onSuccess: ({ failures }) => {
      if (failures.length > 0)
        showToast("error", `Produit créé, mais certains médias n’ont pas été enregistrés : ${failures.join(" ; ")}`);
      form.reset();
      onClose();
    },
  });

  return (
    open && (
      <FormModal
        form={form}
        titre="Nouveau produit"
        headerAction={<SwitchField form={form} name="active" label="Produit actif" />}
        submitLabel={form.isSending ? "Enregistrement..." : "Enregistrer"}
        onClose={onClose}
      >
        <SharedProductForm
          form={form}
          mode="create"
          consumerModule={consumerModule}
          mediaExtra={
            <Field form={form} name="pendingFiles">
              {({ value, onChange }) => <PendingMediaSection files={value} onChange={onChange} busy={form.isSending} />}
            </Field>
          }
        />
      </FormModal>
    )
  );
};
