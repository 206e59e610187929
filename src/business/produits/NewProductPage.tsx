import { useAnswerRouter } from "@/core/navigation/leaving/useAnswerRouter";
import { dynamic } from "@/core/navigation/routes/dynamic";
import { askManager } from "@/core/values/askManager";
import { LoadingBubble } from "@/ui/feedback/LoadingBubble";
import { PageHeader } from "@/ui/page/header/PageHeader";
import { ProductsUnavailable } from "./ProductsUnavailable";
import { useProductsConsumerModule } from "./useProductsConsumerModule";

const ProductCreateModal = dynamic(async () => (await import("./ProductCreateModal")).ProductCreateModal);

const NewProductPage = () => {
  const router = useAnswerRouter();
  const { consumerModule, loading, mayCreate } = useProductsConsumerModule();

  if (loading) return <LoadingBubble label="Chargement du formulaire produit" />;
  if (!consumerModule)
    return <ProductsUnavailable text="Aucun module de cet espace ne permet de créer des produits." />;
  if (!mayCreate) {
    return (
      <ProductsUnavailable
        titre="Création non autorisée"
        text={`Votre rôle ne permet pas de créer des produits dans cet espace. ${askManager}`}
      />
    );
  }

  return (
    <PageHeader titre="Nouveau produit" infos="Ajoutez une référence commune à votre espace.">
      <ProductCreateModal
        open
        consumerModule={consumerModule}
        asksOnClose
        onClose={() => router.replace(`/espace/produits?module=${consumerModule}`)}
      />
    </PageHeader>
  );
};

export default NewProductPage;
