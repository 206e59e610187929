import type { ModuleLandingConfig } from "@/workspace/modules/landing/ModuleLandingConfig";
import { receptionCorrection } from "./records/stock";

const inventaireLandingConfig: ModuleLandingConfig = {
  moduleKey: "inventaire",
  page: {
    titre: "Gérer vos stocks",
    infos: "Découvrez les outils pour organiser vos produits, vos dépôts et vos mouvements de stock.",
  },
  category: "Produits, dépôts et stock",
  title: "Inventaire",
  headline: "Sachez ce que vous avez en stock, où il se trouve et pourquoi les quantités ont changé.",
  description:
    "Brevantil Inventaire vous aide à gérer vos produits stockés, vos dépôts, les réceptions, transferts, ajustements et autres mouvements qui font évoluer les quantités disponibles.",
  primaryAction: { label: "Ouvrir l’inventaire", link: "/espace/inventaire" },
  secondaryAction: { label: "Voir les offres", link: "/tarification" },
  proofs: [
    { value: "Dépôts", label: "stock par emplacement" },
    { value: "Mouvements", label: "entrées et sorties" },
    { value: "Alertes", label: "seuils de stock" },
  ],
  screens: [
    { id: "produits", label: "Produits", route: "/espace/produits?module=inventaire" },
    { id: "mouvements", label: "Mouvements", route: "/espace/inventaire/mouvements" },
    { id: "depots", label: "Dépôts", route: "/espace/inventaire/depots" },
  ],
  featuresLabel: "Un stock facile à expliquer",
  featuresTitle: "Chaque quantité est reliée aux mouvements qui l’ont fait évoluer.",
  featuresDescription:
    "Le module permet de connaître les niveaux disponibles et de retrouver l’historique des opérations effectuées sur le stock.",
  features: [
    {
      title: "Catalogue des produits",
      description: "Structurez les produits gérés et préparez les données de stock.",
      features: [
        {
          title: "Produits stockés",
          description:
            "Suivez les produits physiques qui doivent avoir une quantité disponible et des règles de stock.",
          details: [
            "Distinguez les produits dont les quantités sont suivies.",
            "Consultez les données de stock associées à chaque produit.",
          ],
        },
        {
          title: "Catégories de produits",
          description: "Organisez les produits par catégorie pour simplifier le catalogue et les recherches.",
          details: [
            "Classez les références selon les catégories utilisées.",
            "Retrouvez plus facilement les produits dans le catalogue.",
          ],
        },
        {
          title: "Import de produits",
          description: "Importez les données de produits pour initialiser ou compléter votre inventaire.",
          details: [
            "Chargez les références produit à intégrer.",
            "Complétez le catalogue sans recréer chaque fiche manuellement.",
          ],
        },
      ],
    },
    {
      title: "Niveaux et dépôts",
      description: "Suivez les quantités disponibles et les seuils définis pour vos produits.",
      features: [
        {
          title: "Plusieurs dépôts",
          description: "Consultez la quantité disponible dans chaque dépôt et la répartition de votre stock.",
          details: ["Distinguez les stocks par lieu de dépôt.", "Comparez les quantités réparties entre les dépôts."],
        },
        {
          title: "Seuils et alertes",
          description: "Repérez les produits dont le niveau devient faible afin de préparer le réapprovisionnement.",
          details: [
            "Définissez ou consultez les seuils de stock utilisés.",
            "Identifiez les références qui passent sous le niveau attendu.",
          ],
        },
      ],
    },
    {
      title: "Réceptions et mouvements",
      description: "Enregistrez les opérations qui font évoluer les quantités de stock.",
      features: [
        {
          title: "Réceptions",
          description: "Enregistrez les quantités reçues et le dépôt dans lequel elles arrivent.",
          details: ["Ajoutez les quantités réceptionnées.", "Rattachez chaque réception au dépôt concerné."],
        },
        {
          title: "Transferts",
          description: "Déplacez des quantités entre dépôts tout en gardant une trace du mouvement.",
          details: [
            "Indiquez les dépôts de départ et d’arrivée.",
            "Conservez le mouvement correspondant au transfert.",
          ],
        },
        {
          title: "Ajustements",
          description: "Corrigez une réception fausse en gardant la trace de chaque opération.",
          details: [receptionCorrection, "Retrouvez qui a corrigé la quantité, et quand."],
        },
        {
          title: "Mouvements de stock",
          description: "Consultez les mouvements enregistrés et ouvrez leur détail pour en comprendre l’origine.",
          details: [
            "Parcourez les mouvements de stock consignés.",
            "Ouvrez le détail pour retrouver l’opération associée.",
          ],
        },
      ],
    },
    {
      title: "Pilotage et audit",
      description: "Repérez les variations de stock et retrouvez les opérations qui les expliquent.",
      features: [
        {
          title: "Tableau de bord des stocks",
          description: "Consultez les indicateurs de stock et les points à traiter en priorité.",
          details: [
            "Rassemblez les indicateurs de l’inventaire dans une vue d’ensemble.",
            "Accédez aux produits et alertes qui nécessitent un suivi.",
          ],
        },
        {
          title: "Historique et audit",
          description: "Retrouvez les opérations de stock et les changements consignés pour expliquer les écarts.",
          details: [
            "Consultez les opérations qui ont modifié les quantités.",
            "Retrouvez les traces utiles à l’analyse des écarts.",
          ],
        },
      ],
    },
  ],
  spotlight: {
    label: "La fiche stock",
    title: "Voyez immédiatement la disponibilité d’un produit.",
    description:
      "La fiche présente les quantités disponibles, leur répartition, les seuils définis et les mouvements récents.",
    points: [
      "Quantité disponible par dépôt",
      "Historique des entrées, sorties, transferts et corrections",
      "Seuils minimums et alertes de stock",
    ],
  },
  processLabel: "Gérer les mouvements",
  processTitle: "Enregistrez chaque opération au moment où le stock change.",
  processDescription:
    "Le suivi reste clair lorsque chaque réception, transfert, ajustement ou sortie est enregistré avec son contexte.",
  steps: [
    {
      title: "Référencer",
      description: "Préparez le produit et les informations nécessaires à son suivi en stock.",
    },
    { title: "Réceptionner", description: "Ajoutez les quantités reçues dans le dépôt concerné." },
    {
      title: "Déplacer",
      description: "Transférez ou ajustez les quantités lorsque la situation réelle évolue.",
    },
    {
      title: "Contrôler",
      description: "Consultez les niveaux, les mouvements et les alertes pour vérifier votre stock.",
    },
  ],
  connectionsLabel: "Avec les ventes",
  connectionsTitle: "Une vente confirmée peut mettre le stock à jour automatiquement.",
  connectionsDescription:
    "Inventaire fonctionne aussi seul ; cette mise à jour automatique n’a lieu que lorsque la liaison avec Ventes est activée.",
  connections: [
    {
      moduleKey: "ventes",
      title: "Ventes",
      description:
        "Déclenchez une sortie de stock lors de la confirmation d’une commande lorsque l’automatisation est activée.",
    },
  ],
  cta: {
    title: "Gardez un stock fiable et compréhensible.",
    description: "Organisez vos produits et dépôts, puis enregistrez chaque mouvement au fur et à mesure.",
    label: "Accéder à l’inventaire",
    link: "/espace/inventaire",
  },
  seoTitle: "Inventaire, dépôts et mouvements de stock | Brevantil",
  seoDescription:
    "Gérez produits, dépôts, réceptions, transferts, ajustements, mouvements et alertes de stock avec Brevantil Inventaire.",
};

export default inventaireLandingConfig;
