/*
 * Holds the French texts and links that present the human resources module, as one constant object
 * with no logic. It moves from the opening words and actions to the screens, the groups of
 * features, the employee record, the four steps from offer to follow-up, the links with other
 * modules and a closing call, followed by the title and description meant for search engines. The
 * type ModuleLandingConfig sets its shape, so a missing or misspelt property is caught at compile
 * time.
 */
import type { ModuleLandingConfig } from "@/workspace/modules/landing/ModuleLandingConfig";

/**
 * Routes are written out as text here, so a screen that moves must be changed here too; /espace/rh
 * appears in both primaryAction and cta, and the dashboard sits under /espace/dashboard, unlike
 * the other screens. Features nest on two levels: a group holds a list of features even when it
 * has one, as "Recrutement" does, and the inner ones carry the details. The sentences describe
 * behaviour that lives elsewhere, such as closed pay periods being kept as they are, and the
 * compiler cannot notice when one stops being true.
 */
const rhLandingConfig: ModuleLandingConfig = {
  moduleKey: "rh",
  page: {
    titre: "Gérer votre équipe",
    infos: "Découvrez les outils pour recruter et suivre vos employés, leurs contrats et leurs absences.",
  },
  category: "Recrutement et gestion de l’équipe",
  title: "Ressources humaines",
  headline: "Gérez vos recrutements et le suivi de vos employés au même endroit.",
  description:
    "Publiez vos offres, suivez les candidatures et organisez les entretiens, puis tenez les dossiers des employés, leurs contrats, leurs congés, leurs évaluations et leur paie.",
  primaryAction: { label: "Ouvrir les ressources humaines", link: "/espace/rh" },
  secondaryAction: { label: "Consulter les offres d’emploi", link: "/emplois" },
  proofs: [
    { value: "Recrutement", label: "offres et candidatures" },
    { value: "Employés", label: "dossiers professionnels" },
    { value: "Paie", label: "préparation et clôture" },
  ],
  screens: [
    { id: "dashboard", label: "Tableau de bord", route: "/espace/dashboard/rh" },
    { id: "employes", label: "Employés", route: "/espace/rh/employes" },
    { id: "conges", label: "Congés", route: "/espace/rh/conges" },
    { id: "paie", label: "Paie", route: "/espace/rh/paie" },
  ],
  featuresLabel: "Toute la vie de l’équipe",
  featuresTitle: "Du recrutement au suivi quotidien des employés.",
  featuresDescription:
    "Chaque fonction RH reste organisée autour des personnes, des décisions et des périodes concernées.",
  features: [
    {
      title: "Recrutement",
      description: "Trouvez les personnes qui rejoindront votre équipe.",
      features: [
        {
          title: "Recrutement",
          description: "Publiez vos offres et suivez chaque candidature jusqu’à la décision.",
          details: [
            "Lisez les documents transmis par les candidats.",
            "Organisez les entretiens et gardez leurs conclusions.",
          ],
        },
      ],
    },
    {
      title: "Employés et contrats",
      description: "Tenez les dossiers de l’équipe à jour.",
      features: [
        {
          title: "Dossiers employés",
          description: "Retrouvez le poste, le service et les périodes d’emploi de chacun.",
          details: ["Créez le dossier dès l’embauche.", "Complétez-le au fil du parcours."],
        },
        {
          title: "Contrats",
          description: "Gardez les contrats, leurs dates et les rémunérations prévues.",
          details: [
            "Consultez le contrat en cours et les précédents.",
            "Réservez la rémunération aux personnes autorisées.",
          ],
        },
      ],
    },
    {
      title: "Absences et évaluations",
      description: "Suivez la présence et la progression de chacun.",
      features: [
        {
          title: "Congés",
          description: "Recevez les demandes d’absence et répondez-y.",
          details: ["Déposez une demande pour la période voulue.", "Acceptez ou refusez celles de l’équipe."],
        },
        {
          title: "Évaluations",
          description: "Préparez les bilans professionnels et leurs objectifs.",
          details: ["Notez les points abordés pendant l’entretien.", "Retrouvez les objectifs au bilan suivant."],
        },
      ],
    },
    {
      title: "Paie et pilotage RH",
      description: "Préparez la paie et gardez une vue d’ensemble.",
      features: [
        {
          title: "Paie contrôlée",
          description: "Réunissez les éléments d’une période, vérifiez-les, puis clôturez-la.",
          details: ["Contrôlez les montants avant la clôture.", "Gardez les périodes clôturées telles quelles."],
        },
        {
          title: "Tableau de bord RH",
          description: "Suivez les effectifs et les recrutements en cours.",
          details: ["Voyez les candidatures qui attendent une réponse.", "Retrouvez le nombre d’employés en poste."],
        },
      ],
    },
  ],
  spotlight: {
    label: "Le dossier employé",
    title: "Les informations de chacun, réservées à ceux qui en ont besoin.",
    description: "Le dossier donne l’essentiel du parcours et mène aux écrans où le reste se gère.",
    points: [
      "Poste, service et période d’emploi",
      "Contrats et rémunération protégés par les droits",
      "Congés, évaluations et paie dans leurs propres écrans",
    ],
  },
  processLabel: "Du candidat à l’employé",
  processTitle: "Un recrutement réussi devient un dossier complet.",
  processDescription: "Les informations du candidat suivent la personne lorsqu’elle rejoint l’équipe.",
  steps: [
    { title: "Publier", description: "Préparez l’offre et ouvrez-la aux candidatures." },
    { title: "Sélectionner", description: "Étudiez les candidatures et menez les entretiens." },
    { title: "Embaucher", description: "Créez le dossier de l’employé et son contrat." },
    { title: "Gérer", description: "Suivez ses congés, ses évaluations et sa paie." },
  ],
  connectionsLabel: "Des parcours qui se prolongent",
  connectionsTitle: "Le recrutement et la paie peuvent s’appuyer sur d’autres modules.",
  connectionsDescription: "Ressources humaines fonctionne seul ; ces liaisons restent facultatives.",
  connections: [
    {
      moduleKey: "tasmio",
      title: "TASMIO",
      description:
        "Les candidats peuvent préparer leurs documents dans TASMIO et les transmettre avec leur candidature.",
    },
    {
      moduleKey: "comptabilite",
      title: "Comptabilité",
      description: "Une paie clôturée peut être transmise à Comptabilité lorsque cette automatisation est activée.",
    },
  ],
  cta: {
    title: "Réunissez le recrutement et le suivi de votre équipe.",
    description: "Offres, dossiers, congés et paie restent organisés autour des personnes.",
    label: "Ouvrir le module",
    link: "/espace/rh",
  },
  seoTitle: "Ressources humaines, recrutement et paie | Brevantil",
  seoDescription:
    "Gérez offres d’emploi, candidatures, employés, contrats, congés, évaluations et paies avec Brevantil Ressources humaines.",
};

/**
 * Importers share this one object, so a change made to it at run time would be seen by them all;
 * treat it as read-only.
 */
export default rhLandingConfig;
