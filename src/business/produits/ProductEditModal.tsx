import { useQueryClient } from "@tanstack/react-query";
import { useEffect, useRef, useState } from "react";
import { refreshQueries } from "@/core/api/queryClient";
import { InputError, isRefusal } from "@/core/records/apiErrors";
import type { ConsumerModule } from "@/core/records/consumerModules";
import { QueryView } from "@/ui/data/QueryView";
import { useEspaceQuery } from "@/ui/data/useEspaceQuery";
import { FormModal } from "@/ui/form/FormModal";
import { SwitchField } from "@/ui/form/SwitchField";
import { useSchemaForm } from "@/ui/form/useSchemaForm";
import { getErrorMessage } from "@/ui/toasts/getErrorMessage";
import { businessReferencesApi } from "../references/businessReferencesApi";
import { ProductMediaSection } from "./catalog/ProductMediaSection";
import {
  buildArticlePayload,
  cloneProductCatalog,
  emptyProductFormValues,
  type ProductFormValues,
  productFormSchema,
  toProductFormValues,
} from "./form/productFormValues";
import { SharedProductForm } from "./form/SharedProductForm";

type ProductEditModalProps = { articleId: number; consumerModule: ConsumerModule; onClose: () => void };

const changedQueries = [["references", "articles"], ["inventaire"]];

/** Mount it for one article: its form is filled once, and the gallery's reloads leave the form alone. */
export const ProductEditModal = ({ articleId, consumerModule, onClose }: ProductEditModalProps) => {
  const queryClient = useQueryClient();
  const load = () =>
    Promise.all([
      businessReferencesApi.article(consumerModule, articleId),
      businessReferencesApi.catalog(consumerModule, articleId),
    ]);
  const product = useEspaceQuery(["references", "articles", consumerModule, articleId, "withCatalog"], load, {
    noCache: true,
  });

  const isPartlySaved = useRef(false);
  const save = async (values: ProductFormValues): Promise<void> => {
    isPartlySaved.current = false;
    await businessReferencesApi.updateArticle(consumerModule, articleId, buildArticlePayload(values));
    isPartlySaved.current = true;
    if (!values.photo) return;
    try {
      await businessReferencesApi.uploadArticlePhoto(consumerModule, articleId, values.photo, "edit");
    } catch (error) {
      // With the ids of the new variants and links, since the form will be sent again.
      form.setValue("catalog", cloneProductCatalog(await businessReferencesApi.catalog(consumerModule, articleId)));
      throw error;
    }
  };
  const form = useSchemaForm(productFormSchema, emptyProductFormValues, {
    submit: save,
    latest: async () => toProductFormValues(...(await load())),
    success: "Produit mis à jour.",
    failure: (error) => {
      const message = getErrorMessage(error, "Opération impossible.");
      // What others changed is asked about before anything is sent.
      if (error instanceof InputError || (isRefusal(error) && !isPartlySaved.current)) return message;
      return `Certaines modifications ont pu être enregistrées. Vérifiez la fiche avant de réessayer : ${message}`;
    },
    invalidates: changedQueries,
    onSuccess: onClose,
    onError: () => changedQueries.map((key) => refreshQueries(queryClient, key)),
  });

  const [isFilled, setFilled] = useState(false);
  const { reset } = form;
  useEffect(() => {
    if (isFilled || !product.data) return;
    reset(toProductFormValues(...product.data));
    setFilled(true);
  }, [isFilled, product.data, reset]);

  return (
    <FormModal
      form={form}
      titre="Modifier le produit"
      headerAction={isFilled && <SwitchField form={form} name="active" label="Produit actif" />}
      submitLabel={form.isSending ? "Enregistrement..." : "Enregistrer les modifications"}
      submitDisabled={!isFilled}
      onClose={onClose}
    >
      {isFilled && product.data ? (
        <SharedProductForm
          form={form}
          mode="edit"
          consumerModule={consumerModule}
          currentImageUrl={product.data[0].imageUrl}
          mediaExtra={
            <ProductMediaSection
              consumerModule={consumerModule}
              articleId={articleId}
              media={product.data[1].media}
              onReload={() => product.refetch({ throwOnError: true })}
              busy={form.isSending}
            />
          }
        />
      ) : (
        <QueryView query={product} loading="Chargement du produit" failure="Opération impossible.">
          {() => null}
        </QueryView>
      )}
    </FormModal>
  );
};
