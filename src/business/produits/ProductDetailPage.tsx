import { RefreshCw } from "lucide-react";
import { useAnswerRouter } from "@/core/navigation/leaving/useAnswerRouter";
import { dynamic } from "@/core/navigation/routes/dynamic";
import { useRouteId } from "@/core/navigation/routes/useRouteId";
import { useReturnHref } from "@/core/navigation/useReturnHref";
import { isNotFound } from "@/core/records/apiErrors";
import { formatAccountingAmount } from "@/core/values/accountingAmount";
import { wordOf } from "@/core/values/words";
import { Button } from "@/ui/buttons/Button";
import { useEspaceQuery } from "@/ui/data/useEspaceQuery";
import { LoadingBubble } from "@/ui/feedback/LoadingBubble";
import { useAccountingCurrency } from "@/ui/money/AccountingCurrencyProvider";
import { PageHeader } from "@/ui/page/header/PageHeader";
import { getErrorMessage } from "@/ui/toasts/getErrorMessage";
import { businessReferencesApi } from "../references/businessReferencesApi";
import { type Article, articleTypeWords } from "../references/records/article";
import { ProductsUnavailable } from "./ProductsUnavailable";
import { useProductsConsumerModule } from "./useProductsConsumerModule";

const ProductEditModal = dynamic(async () => (await import("./ProductEditModal")).ProductEditModal);

const ProductDetailPage = () => {
  const id = useRouteId();
  const router = useAnswerRouter();
  const returnHref = useReturnHref();
  const currency = useAccountingCurrency();
  const { consumerModule, loading, mayEdit } = useProductsConsumerModule();
  const product = useEspaceQuery(
    ["references", "articles", consumerModule, id],
    consumerModule && id ? () => businessReferencesApi.article(consumerModule, id) : null,
  );

  if (!id) return <ProductsUnavailable titre="Produit introuvable" text="La référence produit est invalide." />;
  if (loading || product.isLoading) return <LoadingBubble label="Chargement du produit" />;
  if (!consumerModule) return <ProductsUnavailable />;
  if (!product.data) {
    const isMissing = isNotFound(product.error);
    return (
      <ProductsUnavailable
        titre={isMissing ? "Produit introuvable" : "Chargement du produit impossible"}
        text={getErrorMessage(product.error, "Vérifiez votre connexion puis réessayez.")}
        action={
          !isMissing && (
            <Button icon={RefreshCw} onClick={() => product.refetch()}>
              Réessayer
            </Button>
          )
        }
      />
    );
  }

  const backHref = returnHref ?? `/espace/produits?module=${consumerModule}`;
  return (
    <PageHeader
      titre={product.data.name}
      infos={`${mayEdit ? "Modifiez" : "Consultez"} les informations de cette référence partagée.`}
      backHref={backHref}
    >
      {mayEdit ? (
        <ProductEditModal
          key={id}
          articleId={id}
          consumerModule={consumerModule}
          onClose={() => router.replace(backHref)}
        />
      ) : (
        <ProductCard article={product.data} currency={currency} />
      )}
    </PageHeader>
  );
};

const ProductCard = ({ article, currency }: { article: Article; currency: string }) => (
  <dl className="card grid max-w-xl grid-cols-[auto_1fr] gap-x-4 gap-y-2">
    {[
      ["Référence", article.reference ?? article.sku],
      ["Type", wordOf(articleTypeWords, article.articleType)],
      ["Statut", article.active ? "Actif" : "Inactif"],
      ["Prix de vente", formatAccountingAmount(article.salePrice, currency)],
      ["Coût", formatAccountingAmount(article.costPrice, currency)],
    ].map(([label, value]) => (
      <div key={label} className="contents">
        <dt className="text-muted">{label} :</dt>
        <dd className="wrap-anywhere">{value}</dd>
      </div>
    ))}
  </dl>
);

export default ProductDetailPage;
