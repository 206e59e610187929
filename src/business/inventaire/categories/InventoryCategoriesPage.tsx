import { Plus, Tags } from "lucide-react";
import { useState } from "react";
import { useMay } from "@/core/workspace/useMay";
import { Button } from "@/ui/buttons/Button";
import { ShortLabel } from "@/ui/buttons/ShortLabel";
import { QueryView } from "@/ui/data/QueryView";
import { useAction } from "@/ui/data/useAction";
import { useEspaceQuery } from "@/ui/data/useEspaceQuery";
import { EmptyState } from "@/ui/feedback/EmptyState";
import { PageHeader } from "@/ui/page/header/PageHeader";
import { businessReferencesApi } from "../../references/businessReferencesApi";
import type { ProductCategory } from "../../references/records/article";
import { CategoryModal } from "./CategoryModal";
import { CategoryTable } from "./CategoryTable";

const InventoryCategoriesPage = () => {
  const may = useMay();
  const categories = useEspaceQuery(["references", "categories", "inventaire"], () =>
    businessReferencesApi.articleCategories("inventaire"),
  );

  const [dialog, setDialog] = useState<{ category?: ProductCategory } | null>(null);
  const archive = useAction(
    ({ categoryId }: ProductCategory) => businessReferencesApi.archiveArticleCategory("inventaire", categoryId),
    {
      confirm: ({ name }) => ({
        title: `Archiver la catégorie ${name} ?`,
        confirmButtonText: "Archiver la catégorie",
        danger: true,
      }),
      success: "Catégorie archivée.",
      failure: "Archivage de la catégorie impossible.",
      invalidates: [["references", "categories"], ["inventaire"]],
    },
  );

  const newButton = may("inventaire.create") && (
    <Button look="main" icon={Plus} onClick={() => setDialog({})}>
      <ShortLabel>Nouvelle catégorie</ShortLabel>
    </Button>
  );
  return (
    <PageHeader
      titre="Catégories de produits"
      infos="Classez vos produits pour les retrouver plus facilement."
      isReadOnly={!may("inventaire.create")}
      action={newButton}
      actionApresMenu
    >
      <QueryView
        query={categories}
        loading="Chargement des catégories"
        failure="Chargement des catégories impossible."
        empty={
          <EmptyState
            icon={Tags}
            isAllowed={may("inventaire.create")}
            titre="Aucune catégorie"
            text="Ajoutez une catégorie pour structurer le catalogue produit."
          />
        }
      >
        {(rows) => (
          <CategoryTable
            categories={rows}
            isBusy={archive.isPending}
            onEdit={(category) => setDialog({ category })}
            onArchive={archive.run}
          />
        )}
      </QueryView>
      {dialog && (
        <CategoryModal category={dialog.category} categories={categories.data ?? []} onClose={() => setDialog(null)} />
      )}
    </PageHeader>
  );
};

export default InventoryCategoriesPage;
