import type { ModuleLandingConfig } from "@/workspace/modules/landing/ModuleLandingConfig";

const marketingLandingConfig: ModuleLandingConfig = {
  moduleKey: "marketing",
  page: {
    titre: "Communiquer avec vos contacts",
    infos: "Découvrez les outils pour préparer vos messages et suivre vos campagnes.",
  },
  category: "Campagnes email et audiences",
  title: "Marketing",
  headline: "Préparez vos campagnes email, ciblez les bons contacts et mesurez les résultats.",
  description:
    "Brevantil Marketing réunit les modèles d’email, les contacts, les audiences, les campagnes, leur programmation, les automatisations et les résultats d’envoi.",
  primaryAction: { label: "Ouvrir Marketing", link: "/espace/marketing" },
  secondaryAction: { label: "Voir les offres", link: "/tarification" },
  proofs: [
    { value: "Modèles", label: "emails réutilisables" },
    { value: "Audiences", label: "contacts ciblés" },
    { value: "Résultats", label: "ouvertures et clics" },
  ],
  screens: [
    { id: "dashboard", label: "Tableau de bord", route: "/espace/dashboard/marketing" },
    { id: "campagnes", label: "Campagnes", route: "/espace/marketing/campagnes" },
    { id: "audiences", label: "Audiences", route: "/espace/marketing/audiences" },
    { id: "automatisations", label: "Automatisations", route: "/espace/marketing/automatisations" },
  ],
  featuresLabel: "De la préparation au résultat",
  featuresTitle: "Gardez le contenu, la cible et le suivi d’une campagne au même endroit.",
  featuresDescription:
    "Préparez les éléments d’une campagne, choisissez son audience, programmez l’envoi, puis analysez ce qui s’est passé.",
  features: [
    {
      title: "Contacts et audiences",
      description: "Sachez à qui vous écrivez et qui souhaite vous lire.",
      features: [
        {
          title: "Contacts et préférences",
          description: "Gardez les coordonnées de vos contacts et leur choix de recevoir vos messages.",
          details: [
            "Suivez l’abonnement de chaque contact.",
            "Respectez les préférences et les désinscriptions enregistrées.",
          ],
        },
        {
          title: "Audiences",
          description: "Regroupez les contacts qui partagent les mêmes critères.",
          details: ["Définissez les critères d’une audience.", "Réutilisez-la dans vos prochaines campagnes."],
        },
      ],
    },
    {
      title: "Contenus et campagnes",
      description: "Préparez vos messages et décidez du moment de leur envoi.",
      features: [
        {
          title: "Modèles d’email",
          description: "Composez des modèles que vous reprendrez d’une campagne à l’autre.",
          details: ["Préparez la mise en page une seule fois.", "Adaptez le contenu avant chaque envoi."],
        },
        {
          title: "Campagnes programmées",
          description: "Réunissez le contenu, l’audience et la date d’envoi.",
          details: ["Choisissez le modèle et l’audience de la campagne.", "Programmez l’envoi à la date voulue."],
        },
        {
          title: "Automatisations marketing",
          description: "Créez des scénarios à partir des déclencheurs et des règles du module.",
          details: ["Choisissez l’événement qui lance le scénario.", "Définissez les messages à envoyer ensuite."],
        },
      ],
    },
    {
      title: "Envois et résultats",
      description: "Voyez ce que sont devenus vos messages.",
      features: [
        {
          title: "Suivi des envois",
          description: "Consultez les livraisons, ouvertures, clics, erreurs et désinscriptions.",
          details: ["Mesurez l’intérêt pour chaque campagne.", "Repérez les adresses qui posent problème."],
        },
        {
          title: "Journaux d’envoi",
          description: "Retrouvez les événements et les erreurs enregistrés pendant l’envoi.",
          details: ["Suivez un message du départ à l’arrivée.", "Comprenez pourquoi un envoi a échoué."],
        },
        {
          title: "Tableau de bord des campagnes",
          description: "Comparez vos campagnes depuis une vue synthétique.",
          details: ["Retrouvez leurs principaux indicateurs.", "Ouvrez celles qui demandent votre attention."],
        },
      ],
    },
  ],
  spotlight: {
    label: "La campagne",
    title: "Préparez l’envoi puis retrouvez ses résultats au même endroit.",
    description:
      "Chaque campagne garde son contenu, son audience, sa programmation et les événements qui suivent l’envoi.",
    points: [
      "Modèle et audience connus avant l’envoi",
      "Programmation à la date de votre choix",
      "Livraisons, ouvertures, clics et désinscriptions",
    ],
  },
  processLabel: "Préparer une campagne",
  processTitle: "Le contenu et la cible d’abord, l’envoi ensuite.",
  processDescription: "Une fois la campagne prête, programmez-la, puis analysez ses résultats.",
  steps: [
    { title: "Composer", description: "Préparez le message à partir d’un modèle." },
    { title: "Cibler", description: "Choisissez l’audience qui le recevra." },
    { title: "Programmer", description: "Fixez la date et l’heure de l’envoi." },
    { title: "Mesurer", description: "Consultez les ouvertures, les clics et les désinscriptions." },
  ],
  connectionsLabel: "Contacts Brevantil",
  connectionsTitle: "Vos contacts marketing restent indépendants ou se synchronisent.",
  connectionsDescription:
    "Le module garde ses propres contacts et règles de consentement ; une synchronisation peut les compléter lorsqu’elle est activée.",
  connections: [],
  cta: {
    title: "Centralisez vos campagnes et leur suivi.",
    description: "Préparez vos messages, ciblez vos contacts et mesurez les résultats dans un même module.",
    label: "Accéder à Marketing",
    link: "/espace/marketing",
  },
  seoTitle: "Email marketing, audiences et campagnes | Brevantil",
  seoDescription:
    "Gérez modèles, contacts et audiences, campagnes programmées, ouvertures, clics et désinscriptions avec Brevantil Marketing.",
};

export default marketingLandingConfig;
