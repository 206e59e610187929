import { dynamic } from "@/core/navigation/routes/dynamic";
import { useMay } from "@/core/workspace/useMay";
import { HomeCards } from "@/ui/cards/HomeCards";
import { PageHeader } from "@/ui/page/header/PageHeader";

const InventaireDashboardPage = dynamic(() => import("./dashboard/InventaireDashboardPage"));

const cards = [
  {
    eyebrow: "Produits",
    title: "Ajouter un produit",
    text: "Créez un produit et renseignez ses informations, son prix et son suivi en stock.",
    href: "/espace/produits/nouveau?module=inventaire",
  },
  {
    eyebrow: "Entrée de stock",
    title: "Réceptionner des produits",
    text: "Ajoutez au stock les produits que vous venez de recevoir.",
    href: "/espace/inventaire/receptions",
  },
  {
    eyebrow: "Stock",
    title: "Transférer du stock",
    text: "Déplacez des quantités d’un dépôt vers un autre.",
    href: "/espace/inventaire/transferts",
  },
  {
    eyebrow: "Organisation",
    title: "Gérer les catégories",
    text: "Organisez vos produits par catégories pour les retrouver plus facilement.",
    href: "/espace/inventaire/categories",
  },
  {
    eyebrow: "Import",
    title: "Importer des produits",
    text: "Ajoutez plusieurs produits en une seule fois depuis un fichier Excel.",
    href: "/espace/inventaire/import",
  },
];

const InventoryHomePage = () => {
  const may = useMay();
  // Every card adds something; who may only read the stock finds its figures here.
  if (!may("inventaire.create")) return <InventaireDashboardPage />;
  return (
    <PageHeader
      titre="Inventaire"
      infos="Suivez vos stocks et enregistrez les entrées, sorties et transferts de produits."
    >
      <HomeCards cards={cards} />
    </PageHeader>
  );
};

export default InventoryHomePage;
