import { dynamic } from "@/core/navigation/routes/dynamic";
import { useWorkspaceRouter } from "@/core/navigation/workspaceNavigation";
import { useMay } from "@/core/workspace/useMay";
import { CardAccueil } from "@/ui/cards/CardAccueil";
import { CardAccueilGrid } from "@/ui/cards/CardAccueilGrid";
import { PageHeader } from "@/ui/page/header/PageHeader";

const InventaireDashboardPage = dynamic(() => import("./dashboard/InventaireDashboardPage"));

const cards = [
  {
    eyebrow: "Produits",
    title: "Ajouter un produit",
    text: "Créez un produit et renseignez ses informations, son prix et son suivi en stock.",
    action: "Ajouter",
    href: "/espace/produits/nouveau?module=inventaire",
  },
  {
    eyebrow: "Entrée de stock",
    title: "Réceptionner des produits",
    text: "Ajoutez au stock les produits que vous venez de recevoir.",
    action: "Réceptionner",
    href: "/espace/inventaire/receptions",
  },
  {
    eyebrow: "Stock",
    title: "Transférer du stock",
    text: "Déplacez des quantités d’un dépôt vers un autre.",
    action: "Transférer",
    href: "/espace/inventaire/transferts",
  },
  {
    eyebrow: "Organisation",
    title: "Gérer les catégories",
    text: "Organisez vos produits par catégories pour les retrouver plus facilement.",
    action: "Gérer",
    href: "/espace/inventaire/categories",
  },
  {
    eyebrow: "Import",
    title: "Importer des produits",
    text: "Ajoutez plusieurs produits en une seule fois depuis un fichier Excel.",
    action: "Importer",
    href: "/espace/inventaire/import",
  },
];

const InventoryHomePage = () => {
  const router = useWorkspaceRouter();
  const may = useMay();
  // Every card adds something; who may only read the stock finds its figures here.
  if (!may("inventaire.create")) return <InventaireDashboardPage />;
  return (
    <PageHeader
      titre="Inventaire"
      infos="Suivez vos stocks et enregistrez les entrées, sorties et transferts de produits."
    >
      <CardAccueilGrid>
        {cards.map(({ href, eyebrow, title, text, action }) => (
          <CardAccueil
            key={href}
            eyebrow={eyebrow}
            title={title}
            fields={[{ label: "Action", value: text, fullWidth: true }]}
            primaryAction={{ label: action, onClick: () => router.push(href) }}
            onOpen={() => router.push(href)}
          />
        ))}
      </CardAccueilGrid>
    </PageHeader>
  );
};

export default InventoryHomePage;
