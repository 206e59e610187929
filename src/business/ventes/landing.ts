import type { ModuleLandingConfig } from "@/workspace/modules/landing/ModuleLandingConfig";

const ventesLandingConfig: ModuleLandingConfig = {
  moduleKey: "ventes",
  page: {
    titre: "Suivre vos ventes",
    infos: "Découvrez les outils pour préparer vos devis et suivre vos commandes.",
  },
  category: "Devis et commandes",
  title: "Ventes",
  headline: "Préparez vos devis, confirmez vos commandes et gardez le suivi commercial jusqu’aux étapes suivantes.",
  description:
    "Brevantil Ventes organise les devis et commandes avec leurs clients, articles, quantités, prix et statuts afin de garder un suivi clair de chaque opération commerciale.",
  primaryAction: { label: "Ouvrir les ventes", link: "/espace/ventes" },
  secondaryAction: { label: "Voir les offres", link: "/tarification" },
  proofs: [
    { value: "Devis", label: "propositions commerciales" },
    { value: "Commandes", label: "confirmation et suivi" },
    { value: "Historique", label: "actions commerciales" },
  ],
  screens: [
    { id: "dashboard", label: "Tableau de bord", route: "/espace/dashboard/ventes" },
    { id: "commandes", label: "Ventes", route: "/espace/ventes" },
    { id: "produits", label: "Produits", route: "/espace/produits?module=ventes" },
    { id: "creation", label: "Nouvelle vente", route: "/espace/ventes/nouveau" },
  ],
  featuresLabel: "Du devis à la commande",
  featuresTitle: "Gardez le client, les articles et les montants cohérents à chaque étape.",
  featuresDescription:
    "Le module rassemble les informations de la vente et permet de suivre son évolution jusqu’à la confirmation, l’annulation ou les traitements suivants.",
  features: [
    {
      title: "Devis et commandes",
      description: "Préparez les propositions commerciales et suivez leur transformation en commandes.",
      features: [
        {
          title: "Devis",
          description: "Préparez une proposition avec le client, les articles, quantités, prix et conditions.",
          details: [
            "Associez un client et les articles proposés.",
            "Précisez les quantités, prix et conditions avant de transmettre le devis.",
          ],
        },
        {
          title: "Catalogue de produits",
          description: "Retrouvez les produits disponibles pour préparer les lignes d’un devis ou d’une commande.",
          details: ["Parcourez les produits référencés.", "Ajoutez les produits choisis aux lignes commerciales."],
        },
        {
          title: "Commandes",
          description: "Transformez le suivi commercial en commande et retrouvez toutes ses lignes au même endroit.",
          details: [
            "Rassemblez les articles, quantités et prix dans la commande.",
            "Retrouvez les lignes associées au client et à l’opération.",
          ],
        },
        {
          title: "Aperçu des commandes",
          description: "Vérifiez la présentation d’une commande avant de la partager ou de l’archiver.",
          details: [
            "Contrôlez le document de commande généré.",
            "Vérifiez les informations affichées avant son partage ou son archivage.",
          ],
        },
      ],
    },
    {
      title: "Traitement et encaissements",
      description: "Faites évoluer les commandes et consignez les opérations de paiement.",
      features: [
        {
          title: "Confirmation et annulation",
          description: "Faites évoluer la commande selon son état réel et les décisions prises.",
          details: [
            "Confirmez la commande quand la vente est validée.",
            "Annulez-la lorsque la décision ou la situation le nécessite.",
          ],
        },
        {
          title: "Encaissements",
          description: "Gérez les opérations de paiement prévues dans le module selon les droits accordés.",
          details: [
            "Consignez les paiements disponibles dans le parcours de vente.",
            "Respectez les actions autorisées pour votre rôle.",
          ],
        },
        {
          title: "Stock en option",
          description:
            "Lorsque l’automatisation Inventaire est activée, la confirmation d’une vente peut déclencher la sortie de stock.",
          details: [
            "Utilisez le lien avec Inventaire si l’automatisation correspondante est activée.",
            "Déclenchez la sortie lors de la confirmation selon la configuration de l’espace.",
          ],
        },
      ],
    },
    {
      title: "Historique et pilotage",
      description: "Retrouvez les opérations commerciales et suivez l’activité de vente.",
      features: [
        {
          title: "Historique commercial",
          description: "Retrouvez les opérations importantes et les changements effectués sur les ventes.",
          details: [
            "Consultez les étapes conservées pour une vente.",
            "Retrouvez les changements utiles au suivi commercial.",
          ],
        },
        {
          title: "Tableau de bord des ventes",
          description: "Suivez l’activité commerciale et les commandes depuis une vue synthétique.",
          details: ["Rassemblez les principaux indicateurs de vente.", "Accédez rapidement aux commandes à suivre."],
        },
      ],
    },
  ],
  spotlight: {
    label: "La commande",
    title: "Le client, les articles et l’avancement réunis dans une seule vue.",
    description:
      "La fiche commande permet de vérifier les lignes, les montants et le statut avant de poursuivre le traitement commercial.",
    points: [
      "Client et informations de la commande",
      "Articles, quantités et prix",
      "Statut et actions disponibles selon l’avancement",
    ],
  },
  processLabel: "Faire avancer une vente",
  processTitle: "Chaque étape garde les informations déjà préparées.",
  processDescription:
    "Vous pouvez préparer la proposition, confirmer la commande puis utiliser les automatisations disponibles lorsque les modules concernés sont activés.",
  steps: [
    { title: "Préparer", description: "Créez le devis ou la commande avec le client et les lignes concernées." },
    { title: "Vérifier", description: "Contrôlez les articles, quantités, prix et conditions avant confirmation." },
    { title: "Confirmer", description: "Validez la commande lorsqu’elle est prête à être traitée." },
    {
      title: "Poursuivre",
      description: "Selon vos automatisations, la commande peut ensuite alimenter le stock ou la facturation.",
    },
  ],
  connectionsLabel: "Automatisations de vente",
  connectionsTitle: "Une commande confirmée peut déclencher les étapes suivantes.",
  connectionsDescription:
    "Ces automatisations sont facultatives : Ventes continue de fonctionner même si Inventaire ou Facturation ne sont pas activés.",
  connections: [
    {
      moduleKey: "inventaire",
      title: "Inventaire",
      description: "Déclenchez une sortie de stock à la confirmation lorsque l’automatisation est activée.",
    },
    {
      moduleKey: "facturation",
      title: "Facturation",
      description: "Créez une facture à partir d’une commande confirmée lorsque l’automatisation est activée.",
    },
  ],
  cta: {
    title: "Gardez vos ventes organisées du devis à la commande.",
    description: "Centralisez les clients, lignes, montants et statuts afin de suivre chaque opération commerciale.",
    label: "Accéder aux ventes",
    link: "/espace/ventes",
  },
  seoTitle: "Devis, commandes et gestion des ventes | Brevantil",
  seoDescription:
    "Gérez devis, commandes, clients, articles, statuts commerciaux et automatisations vers Inventaire ou Facturation avec Brevantil Ventes.",
};

export default ventesLandingConfig;
