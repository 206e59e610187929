/*
 * Holds the French texts and links that present the invoicing module, as one typed constant
 * without logic. The object goes from the general to the particular: headings and actions, proofs,
 * screens, three groups of features, a spotlight, the steps of the work, the links with other
 * modules, a closing call and the texts for search engines. Its annotation checks the fields
 * against `ModuleLandingConfig`, but the meaning of the texts and their agreement with the
 * application are left to whoever edits them.
 */
import type { ModuleLandingConfig } from "@/workspace/modules/landing/ModuleLandingConfig";

/**
 * Links and routes are written out by hand, so moving a page means changing them here too.
 * `/espace/facturation` stands three times: in the primary action, in the `factures` screen and in
 * the closing call. It is also where the dashboard's lists lead, as `/espace/facturation/nouveau`
 * is where the invoices list creates one. Features are nested on two levels: a group has a title,
 * a description and its own `features`, whose entries add `details`. The automatic links with
 * sales and accounting are described as optional in the introduction and in both connections, so a
 * change to that rule touches all three.
 */
const facturationLandingConfig: ModuleLandingConfig = {
  moduleKey: "facturation",
  page: {
    titre: "Gérer votre facturation",
    infos: "Découvrez les outils pour facturer vos clients et suivre les paiements.",
  },
  category: "Factures, échéances et paiements",
  title: "Facturation",
  headline: "Créez vos factures et suivez clairement ce qui est dû, payé ou encore en attente.",
  description:
    "Brevantil Facturation vous permet de préparer les factures clients, gérer les lignes, taxes et remises, enregistrer les échéances et paiements, puis suivre les soldes et impayés.",
  primaryAction: { label: "Ouvrir la facturation", link: "/espace/facturation" },
  secondaryAction: { label: "Voir les offres", link: "/tarification" },
  proofs: [
    { value: "Factures", label: "création et suivi" },
    { value: "Échéances", label: "règlements attendus" },
    { value: "Paiements", label: "soldes et reçus" },
  ],
  screens: [
    { id: "dashboard", label: "Tableau de bord", route: "/espace/dashboard/facturation" },
    { id: "factures", label: "Factures", route: "/espace/facturation" },
    { id: "produits", label: "Produits", route: "/espace/produits?module=facturation" },
    { id: "creation", label: "Nouvelle facture", route: "/espace/facturation/nouveau" },
  ],
  featuresLabel: "Du brouillon au règlement",
  featuresTitle: "Gardez une vue claire sur chaque facture et son paiement.",
  featuresDescription:
    "Le module rassemble les informations utiles avant l’émission de la facture et continue le suivi jusqu’au règlement complet.",
  features: [
    {
      title: "Création et lignes de facture",
      description: "Préparez les factures à partir des clients, produits et conditions de vente.",
      features: [
        {
          title: "Factures détaillées",
          description:
            "Ajoutez le client, les lignes, quantités, taxes, remises et conditions nécessaires à la facture.",
          details: [
            "Composez la facture avec plusieurs lignes et leurs quantités.",
            "Associez les taxes, remises et conditions prévues.",
          ],
        },
        {
          title: "Produits facturables",
          description: "Gérez les produits réutilisables dans les lignes de facture.",
          details: [
            "Conservez les références utilisées pour facturer.",
            "Réinsérez ces produits dans les prochaines factures.",
          ],
        },
        {
          title: "Montants calculés",
          description: "Contrôlez les sous-totaux, taxes, remises et le montant total avant de valider la facture.",
          details: [
            "Vérifiez les sous-totaux et remises appliqués.",
            "Contrôlez les taxes et le total avant validation.",
          ],
        },
      ],
    },
    {
      title: "Échéances et règlements",
      description: "Suivez les paiements attendus, reçus et restant à percevoir.",
      features: [
        {
          title: "Échéances et impayés",
          description: "Suivez les dates attendues et identifiez les factures partiellement réglées ou en retard.",
          details: [
            "Repérez les échéances à venir et dépassées.",
            "Distinguez les factures réglées en partie de celles en retard.",
          ],
        },
        {
          title: "Paiements",
          description: "Enregistrez les règlements reçus et gardez le solde restant à jour.",
          details: [
            "Rattachez un règlement à la facture concernée.",
            "Consultez le solde après prise en compte du paiement.",
          ],
        },
        {
          title: "Reçus",
          description: "Conservez les reçus associés aux paiements enregistrés.",
          details: ["Retrouvez le justificatif du paiement.", "Gardez le reçu lié au règlement et à sa facture."],
        },
      ],
    },
    {
      title: "Suivi et contrôles",
      description: "Retrouvez les opérations et les indicateurs de facturation à examiner.",
      features: [
        {
          title: "Historique des opérations",
          description: "Retrouvez les changements importants et les actions effectuées sur les factures.",
          details: [
            "Consultez les événements conservés pour chaque facture.",
            "Reconstituez les principales étapes de traitement.",
          ],
        },
        {
          title: "Audit des opérations",
          description: "Consultez les changements consignés sur les factures et les opérations associées.",
          details: [
            "Retrouvez les modifications enregistrées sur une opération.",
            "Utilisez ces traces pour les contrôles de facturation.",
          ],
        },
        {
          title: "Tableau de bord de facturation",
          description: "Repérez les factures et paiements à suivre depuis une vue synthétique.",
          details: [
            "Obtenez une vue d’ensemble des factures et paiements.",
            "Accédez aux éléments qui demandent un suivi.",
          ],
        },
      ],
    },
  ],
  spotlight: {
    label: "La fiche facture",
    title: "Le client, les montants et les règlements réunis au même endroit.",
    description:
      "La fiche permet de retrouver les lignes facturées, les échéances prévues, les paiements reçus et le solde encore dû.",
    points: [
      "Informations client et lignes facturées",
      "Taxes, remises et total à payer",
      "Échéances, paiements et solde restant",
    ],
  },
  processLabel: "Un suivi jusqu’au paiement",
  processTitle: "Chaque facture avance avec un état compréhensible.",
  processDescription:
    "Vous préparez la facture, l’émettez, enregistrez les paiements puis suivez ce qui reste à encaisser.",
  steps: [
    { title: "Préparer", description: "Choisissez le client, ajoutez les lignes et vérifiez les montants." },
    { title: "Émettre", description: "Validez la facture et définissez les échéances prévues." },
    { title: "Encaisser", description: "Enregistrez les paiements reçus et les reçus correspondants." },
    { title: "Suivre", description: "Contrôlez les soldes restants et les éventuels retards de paiement." },
  ],
  connectionsLabel: "Avec Ventes et Comptabilité",
  connectionsTitle: "Certaines étapes peuvent être automatisées lorsque vous le souhaitez.",
  connectionsDescription:
    "Facturation fonctionne seule ; les liaisons avec Ventes et Comptabilité n’interviennent que lorsqu’elles sont activées.",
  connections: [
    {
      moduleKey: "ventes",
      title: "Ventes",
      description: "Une commande confirmée peut être transformée en facture lorsque cette automatisation est activée.",
    },
    {
      moduleKey: "comptabilite",
      title: "Comptabilité",
      description:
        "Les factures et règlements peuvent être transmis à Comptabilité lorsque cette automatisation est activée.",
    },
  ],
  cta: {
    title: "Gardez le contrôle sur vos factures et vos encaissements.",
    description: "Créez vos factures, suivez leurs échéances et enregistrez les paiements dans un même espace.",
    label: "Accéder à la facturation",
    link: "/espace/facturation",
  },
  seoTitle: "Facturation, paiements et impayés | Brevantil",
  seoDescription:
    "Créez vos factures et suivez lignes, taxes, échéances, paiements, reçus, soldes et impayés avec Brevantil Facturation.",
};

/**
 * The module runs once, so whoever imports this gets the same object. It isn't frozen, unlike
 * `ventesApi`: a consumer that needs another text or order should work on a copy, since a change
 * made in place would show everywhere else. The arrays are plain lists, and the order of their
 * entries is part of the content: the four steps, for instance, run from preparing an invoice to
 * following what is still owed.
 */
export default facturationLandingConfig;
