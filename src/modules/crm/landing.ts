/*
 * Holds the texts, links and screen list of the CRM's public presentation as one typed object,
 * with no logic of its own. The module definition loads it on demand through its landing entry,
 * and both carry the key "crm". The object follows the order of a page: opening message and
 * actions, proofs, screens, features, spotlight, process steps, connections, closing call and the
 * search engine texts. Since all of it is plain data, a change here alters what visitors read or
 * where a link leads, never how the CRM behaves.
 */
import type { ModuleLandingConfig } from "@/workspace/modules/landing/ModuleLandingConfig";

/**
 * The type annotation makes a missing or misspelled entry a type error, which is why "connections"
 * is present even though its list is empty. Features nest in three levels: a group, its features,
 * and the details of each. The four groups hold 2, 2, 3 and 3 features, and each feature has two
 * details. The address "/espace/crm" is written out three times, in the main action, the
 * "contacts" screen and the closing call, and again as the Contacts tab of the module's menu, so a
 * changed route must be changed in all of them.
 */
const crmLandingConfig: ModuleLandingConfig = {
  moduleKey: "crm",
  page: {
    titre: "Gérer vos relations clients",
    infos: "Découvrez les outils pour suivre vos contacts et vos opportunités commerciales.",
  },
  category: "Clients, prospects et opportunités",
  title: "CRM",
  headline: "Gardez l’historique de vos relations commerciales et sachez toujours où en est chaque opportunité.",
  description:
    "Brevantil CRM centralise les clients, les prospects, leurs échanges et les opportunités, pour que vos commerciaux reprennent chaque relation avec son contexte.",
  primaryAction: { label: "Ouvrir le CRM", link: "/espace/crm" },
  secondaryAction: { label: "Voir les offres", link: "/tarification" },
  proofs: [
    { value: "Clients", label: "informations regroupées" },
    { value: "Historique", label: "interactions conservées" },
    { value: "Pipeline", label: "opportunités suivies" },
  ],
  screens: [
    { id: "dashboard", label: "Tableau de bord", route: "/espace/dashboard/crm" },
    { id: "contacts", label: "Contacts", route: "/espace/crm" },
    { id: "opportunites", label: "Opportunités", route: "/espace/crm/opportunites" },
    { id: "objectifs", label: "Objectifs", route: "/espace/crm/objectifs" },
  ],
  featuresLabel: "La relation client au même endroit",
  featuresTitle: "Retrouvez ce qui s’est passé et ce qu’il reste à faire.",
  featuresDescription:
    "Le CRM garde les informations utiles autour de chaque client ou prospect, pour que l’équipe commerciale poursuive le suivi sans repartir de zéro.",
  features: [
    {
      title: "Contacts et organisations",
      description: "Réunissez les personnes et les entreprises avec lesquelles vous travaillez.",
      features: [
        {
          title: "Clients et prospects",
          description: "Retrouvez les coordonnées et la situation de chaque client ou prospect.",
          details: [
            "Distinguez vos prospects de vos clients actifs.",
            "Ajoutez les informations propres à votre activité.",
          ],
        },
        {
          title: "Import de contacts",
          description: "Reprenez vos contacts existants depuis un fichier.",
          details: ["Chargez plusieurs contacts en une seule fois.", "Vérifiez les lignes avant de les enregistrer."],
        },
      ],
    },
    {
      title: "Opportunités et objectifs",
      description: "Suivez les affaires en cours et ce que l’équipe veut atteindre.",
      features: [
        {
          title: "Opportunités et pipeline",
          description: "Voyez à quelle étape se trouve chaque affaire.",
          details: [
            "Faites avancer une opportunité d’une étape à l’autre.",
            "Gardez son montant et sa date de conclusion prévue.",
          ],
        },
        {
          title: "Objectifs commerciaux",
          description: "Fixez des objectifs et suivez leur avancement.",
          details: ["Définissez un objectif pour une période.", "Comparez le résultat obtenu à ce qui était prévu."],
        },
      ],
    },
    {
      title: "Activités et historique",
      description: "Préparez les prochaines actions et retrouvez les précédentes.",
      features: [
        {
          title: "Activités de suivi",
          description: "Planifiez les appels, rendez-vous et relances à effectuer.",
          details: ["Confiez une activité à un membre de l’équipe.", "Repérez celles qui sont en retard."],
        },
        {
          title: "Historique relationnel",
          description: "Relisez les échanges avec un client avant de le recontacter.",
          details: ["Consignez les appels, e-mails et rendez-vous.", "Retrouvez-les dans l’ordre sur sa fiche."],
        },
        {
          title: "Modifications à plusieurs",
          description: "Mettez une fiche à jour sans effacer ce qu’un collègue vient d’y changer.",
          details: [
            "Gardez ce que chacun a modifié de son côté.",
            "Choisissez la valeur à garder si vous avez changé la même.",
          ],
        },
      ],
    },
    {
      title: "Continuité commerciale et pilotage",
      description: "Prolongez le suivi dans les autres modules et mesurez l’activité.",
      features: [
        {
          title: "Continuité avec les ventes",
          description: "Retrouvez vos clients dans Ventes sans les saisir à nouveau.",
          details: [
            "Préparez un devis à partir d’un contact connu.",
            "Gardez les mêmes coordonnées dans les deux modules.",
          ],
        },
        {
          title: "Contexte de facturation",
          description: "Gardez les informations de facturation avec la fiche du client.",
          details: [
            "Renseignez l’adresse et les références à facturer.",
            "Réutilisez-les lors de la prochaine facture.",
          ],
        },
        {
          title: "Tableau de bord commercial",
          description: "Suivez les opportunités et les activités depuis une vue synthétique.",
          details: ["Retrouvez les principaux indicateurs de vente.", "Accédez aux affaires qui demandent une action."],
        },
      ],
    },
  ],
  spotlight: {
    label: "La fiche client",
    title: "Le contexte utile avant chaque nouvelle prise de contact.",
    description: "La fiche réunit les coordonnées, les derniers échanges et les affaires en cours.",
    points: [
      "Coordonnées et informations client faciles à retrouver",
      "Historique des interactions commerciales",
      "Opportunités et avancement visibles au même endroit",
    ],
  },
  processLabel: "Du premier contact au suivi commercial",
  processTitle: "Chaque relation avance sans perdre son historique.",
  processDescription: "Qualifiez un contact, suivez les échanges, puis faites avancer les opportunités.",
  steps: [
    { title: "Qualifier", description: "Ajoutez le contact et précisez son besoin." },
    { title: "Échanger", description: "Consignez les appels, les messages et les rendez-vous." },
    { title: "Faire avancer", description: "Passez l’opportunité d’une étape à la suivante." },
    { title: "Retrouver", description: "Revenez sur l’historique au moment de recontacter le client." },
  ],
  connectionsLabel: "Informations réutilisables",
  connectionsTitle: "Les informations client restent utiles au-delà du CRM.",
  connectionsDescription:
    "Les autres outils Brevantil réutilisent les informations partagées du client, sans dépendre du CRM pour fonctionner.",
  connections: [],
  cta: {
    title: "Donnez à votre équipe une mémoire commerciale commune.",
    description: "Contacts, échanges et opportunités restent accessibles à ceux qui les suivent.",
    label: "Accéder au CRM",
    link: "/espace/crm",
  },
  seoTitle: "CRM clients, prospects et opportunités | Brevantil",
  seoDescription: "Suivez clients, prospects, interactions, opportunités et pipeline commercial avec Brevantil CRM.",
};

/**
 * The module definition calls import("./landing") without picking a name, so the object is reached
 * through the default export. The constant can be renamed freely, but turning this into a named
 * export would leave the loaded module without its default. Some of the texts describe behaviour
 * found in the CRM's own pages and should change with it: checking lines before saving them
 * matches the import's preview step, and setting a goal for a period and comparing it with the
 * result matches the monthly goals and their progress column.
 */
export default crmLandingConfig;
