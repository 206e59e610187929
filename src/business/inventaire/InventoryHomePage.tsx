import { useWorkspaceRouter } from "@/core/navigation/workspaceNavigation";
import { CardAccueil } from "@/ui/cards/CardAccueil";
import { CardAccueilGrid } from "@/ui/cards/CardAccueilGrid";
import { PageHeader } from "@/ui/page/header/PageHeader";

const actions = [
  {
    eyebrow: "Produits",
    title: "Ajouter un produit",
    description: "Créez un produit et renseignez ses informations, son prix et son suivi en stock.",
    label: "Ajouter",
    href: "/espace/produits/nouveau?module=inventaire",
  },
  {
    eyebrow: "Entrée de stock",
    title: "Réceptionner des produits",
    description: "Ajoutez au stock les produits que vous venez de recevoir.",
    label: "Réceptionner",
    href: "/espace/inventaire/receptions",
  },
  {
    eyebrow: "Stock",
    title: "Transférer du stock",
    description: "Déplacez des quantités d’un dépôt vers un autre.",
    label: "Transférer",
    href: "/espace/inventaire/transferts",
  },
  {
    eyebrow: "Organisation",
    title: "Gérer les catégories",
    description: "Organisez vos produits par catégories pour les retrouver plus facilement.",
    label: "Gérer",
    href: "/espace/inventaire/categories",
  },
  {
    eyebrow: "Import",
    title: "Importer des produits",
    description: "Ajoutez plusieurs produits en une seule fois depuis un fichier Excel.",
    label: "Importer",
    href: "/espace/inventaire/import",
  },
];

const InventoryHomePage = () => {
  const router = useWorkspaceRouter();
  return (
    <PageHeader
      titre="Inventaire"
      infos="Suivez vos stocks et enregistrez les entrées, sorties et transferts de produits."
    >
      <CardAccueilGrid>
        {actions.map(({ eyebrow, title, description, label, href }) => (
          <CardAccueil
            key={href}
            eyebrow={eyebrow}
            title={title}
            statusLabel={label}
            statusTone="active"
            fields={[{ label: "Action", value: description }]}
            primaryAction={{ label, onClick: () => router.push(href) }}
            onOpen={() => router.push(href)}
          />
        ))}
      </CardAccueilGrid>
    </PageHeader>
  );
};

export default InventoryHomePage;
