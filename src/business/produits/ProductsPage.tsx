import { Package, Plus } from "lucide-react";
import { useState } from "react";
import { dynamic } from "@/core/navigation/routes/dynamic";
import { useWorkspaceSearchParams } from "@/core/navigation/workspaceNavigation";
import { Button } from "@/ui/buttons/Button";
import { QueryView } from "@/ui/data/QueryView";
import { useEspaceQuery } from "@/ui/data/useEspaceQuery";
import { useListState } from "@/ui/data/useListState";
import { EmptyState } from "@/ui/feedback/EmptyState";
import { LoadingBubble } from "@/ui/feedback/LoadingBubble";
import { SmartInput } from "@/ui/inputs/SmartInput";
import { PageHeader } from "@/ui/page/header/PageHeader";
import { businessReferencesApi } from "../references/businessReferencesApi";
import { ProductsTable } from "./ProductsTable";
import { ProductsUnavailable } from "./ProductsUnavailable";
import { useProductsConsumerModule } from "./useProductsConsumerModule";

const ProductCreateModal = dynamic(async () => (await import("./ProductCreateModal")).ProductCreateModal);
const ProductEditModal = dynamic(async () => (await import("./ProductEditModal")).ProductEditModal);

const ProductsPage = () => {
  const { consumerModule, loading, mayCreate, mayEdit } = useProductsConsumerModule();
  const isOpenedFromModule = useWorkspaceSearchParams().get("module") === consumerModule;
  const { search, setSearch, debouncedSearch } = useListState();
  const products = useEspaceQuery(
    ["references", "articles", consumerModule, { search: debouncedSearch, includeInactive: true }],
    consumerModule &&
      (() => businessReferencesApi.articles(consumerModule, { search: debouncedSearch, includeInactive: true })),
    { keepPrevious: true },
  );
  // `keepPrevious` ends when the new search fails; here the last rows stay, under the error.
  const [lastRows, setLastRows] = useState(products.data);
  if (products.data && products.data !== lastRows) setLastRows(products.data);

  // Null until the first opening; from then on the dialog stays mounted, with what was entered.
  const [isCreating, setCreating] = useState<boolean | null>(null);
  const [editedId, setEditedId] = useState<number | null>(null);

  if (loading) return <LoadingBubble label="Chargement des produits" />;
  if (!consumerModule) return <ProductsUnavailable />;

  const newButton = mayCreate && (
    <Button look="main" icon={Plus} onClick={() => setCreating(true)}>
      Nouveau produit
    </Button>
  );
  return (
    <PageHeader
      titre="Produits"
      infos="Retrouvez et gérez les produits utilisés dans votre activité."
      isReadOnly={!mayCreate && !mayEdit}
      action={newButton}
      actionApresMenu
      // The list stands outside the modules: whoever came from one’s tabs needs a way back to them.
      backHref={isOpenedFromModule ? `/espace/${consumerModule}` : undefined}
    >
      <div className="flex flex-col gap-4">
        <SmartInput
          placeholder="Rechercher par produit, référence interne, référence ou code-barres"
          value={search}
          onSearchChange={setSearch}
          scannerEnabled
          scannerLabel="Scanner un produit"
        />
        {products.isPlaceholderData && <LoadingBubble label="Chargement des produits" />}
        <QueryView
          query={{ ...products, data: products.data ?? lastRows }}
          loading="Chargement des produits"
          failure="Une erreur inattendue est survenue."
          empty={
            <EmptyState
              isSearch={Boolean(debouncedSearch)}
              icon={Package}
              isAllowed={mayCreate}
              titre="Aucun produit"
              text="Ajoutez un premier produit pour commencer."
            />
          }
        >
          {(rows) => <ProductsTable rows={rows} onOpen={mayEdit ? ({ id }) => setEditedId(id) : undefined} />}
        </QueryView>
      </div>
      {isCreating !== null && (
        <ProductCreateModal open={isCreating} consumerModule={consumerModule} onClose={() => setCreating(false)} />
      )}
      {editedId !== null && (
        <ProductEditModal
          key={editedId}
          articleId={editedId}
          consumerModule={consumerModule}
          onClose={() => setEditedId(null)}
        />
      )}
    </PageHeader>
  );
};

export default ProductsPage;
