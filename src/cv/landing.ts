/*
 * Holds the French texts, links and screen list of the TASMIO landing page as one constant object,
 * without any logic. The ModuleLandingConfig type checks its shape at compile time, and the
 * default export hands it over whole.
 */
import type { ModuleLandingConfig } from "@/workspace/modules/landing/ModuleLandingConfig";

/**
 * Paths are repeated as literals: "/espace/tasmio" stands in both primaryAction and cta, and the
 * models path in both secondaryAction and screens, so a route that moves must be changed in each
 * place. The dashboard is at "/espace/dashboard/tasmio", outside the "/espace/tasmio" prefix, and
 * a search for that prefix misses it. The features nest twice: each outer group has its own
 * features list, whose entries carry the details. The outer moduleKey names this module, while
 * those under connections name others. The texts also promise behaviour, such as A4 preview and
 * sending with consent, so they need another look when those functions change.
 */
const tasmioLandingConfig: ModuleLandingConfig = {
  moduleKey: "tasmio",
  page: {
    titre: "Préparer mes candidatures",
    infos: "Découvrez les outils pour créer vos documents et postuler à une offre.",
  },
  category: "CV, lettres et candidatures",
  title: "TASMIO",
  headline: "Préparez vos documents de candidature et adaptez-les facilement à chaque offre.",
  description:
    "TASMIO vous accompagne pour créer vos CV, lettres de motivation et demandes d’emploi, conserver plusieurs versions et postuler aux offres publiées sur Brevantil.",
  primaryAction: { label: "Accéder à TASMIO", link: "/espace/tasmio" },
  secondaryAction: { label: "Nos modèles", link: "/espace/tasmio/models" },
  proofs: [
    { value: "CV", label: "création et modèles" },
    { value: "Lettres", label: "documents adaptés" },
    { value: "Candidatures", label: "offres et suivi" },
  ],
  screens: [
    { id: "dashboard", label: "Tableau de bord", route: "/espace/dashboard/tasmio" },
    { id: "documents", label: "Documents", route: "/espace/tasmio/documents" },
    { id: "modeles", label: "Modèles", route: "/espace/tasmio/models" },
    { id: "candidatures", label: "Candidatures", route: "/espace/tasmio/candidatures" },
  ],
  featuresLabel: "Préparer une candidature complète",
  featuresTitle: "Créez, relisez et réutilisez vos documents professionnels.",
  featuresDescription:
    "Chaque document peut être préparé à votre rythme, adapté à une offre et conservé pour une prochaine candidature.",
  features: [
    {
      title: "CV et documents de candidature",
      description: "Préparez plusieurs documents professionnels adaptés à vos démarches.",
      features: [
        {
          title: "CV guidé",
          description:
            "Construisez votre CV section par section avec vos coordonnées, expériences, formations et compétences.",
          details: [
            "Renseignez les rubriques principales de votre parcours.",
            "Organisez ces informations dans un document structuré.",
          ],
        },
        {
          title: "Modèles et mise en page",
          description: "Choisissez un modèle et ajustez la présentation tout en contrôlant le rendu A4.",
          details: ["Sélectionnez une présentation pour le document.", "Vérifiez la mise en page au format A4."],
        },
        {
          title: "Versions réutilisables",
          description: "Conservez plusieurs documents et adaptez-les à différents postes ou employeurs.",
          details: [
            "Gardez des versions distinctes de vos documents.",
            "Réutilisez puis adaptez le contenu selon le poste visé.",
          ],
        },
      ],
    },
    {
      title: "Rédaction et vérification",
      description: "Rédigez, relisez et contrôlez la présentation de vos pièces.",
      features: [
        {
          title: "Lettres et demandes d’emploi",
          description: "Préparez vos lettres de motivation et demandes d’emploi dans les éditeurs dédiés.",
          details: [
            "Rédigez les documents associés à une candidature.",
            "Conservez-les avec les pièces préparées dans TASMIO.",
          ],
        },
        {
          title: "Aide à la rédaction",
          description:
            "Utilisez les suggestions disponibles pour reformuler ou compléter certaines parties de vos documents.",
          details: [
            "Obtenez des suggestions sur les passages concernés.",
            "Choisissez les propositions utiles avant de les reprendre dans le texte.",
          ],
        },
        {
          title: "Import de CV",
          description: "Importez un CV existant pour préparer vos documents dans TASMIO.",
          details: [
            "Sélectionnez un CV existant à importer.",
            "Reprenez son contenu pour poursuivre la préparation des documents.",
          ],
        },
        {
          title: "Aperçu des documents",
          description: "Relisez le rendu de vos CV et lettres avant de les utiliser pour une candidature.",
          details: [
            "Contrôlez le résultat visuel du document.",
            "Repérez les ajustements à faire avant de l’associer à une démarche.",
          ],
        },
        {
          title: "Contrôle de la pagination",
          description: "Vérifiez les sauts de page et la présentation de vos documents avant leur export.",
          details: [
            "Examinez la répartition du contenu sur les pages.",
            "Corrigez la mise en page avant de produire le document final.",
          ],
        },
      ],
    },
    {
      title: "Offres et candidatures",
      description: "Retrouvez les offres, les documents envoyés et l’avancement de vos démarches.",
      features: [
        {
          title: "Offres et candidatures",
          description:
            "Consultez les offres publiées, choisissez vos documents et suivez les candidatures déjà envoyées.",
          details: [
            "Parcourez les offres disponibles.",
            "Associez les documents retenus et retrouvez les candidatures transmises.",
          ],
        },
        {
          title: "Tableau de bord des candidatures",
          description: "Retrouvez vos documents et l’avancement de vos démarches depuis la vue d’ensemble.",
          details: [
            "Rassemblez les documents et candidatures suivis.",
            "Consultez l’avancement des démarches depuis un point d’entrée unique.",
          ],
        },
      ],
    },
  ],
  spotlight: {
    label: "Votre document",
    title: "Écrivez et contrôlez le rendu avant de l’utiliser.",
    description:
      "L’éditeur vous permet de travailler le contenu et la présentation tout en visualisant le résultat final.",
    points: [
      "Aperçu A4 pendant la préparation",
      "Plusieurs modèles et réglages de présentation",
      "Documents conservés pour de futures adaptations",
    ],
  },
  processLabel: "De votre profil à la candidature",
  processTitle: "Un parcours simple pour préparer puis envoyer les bons documents.",
  processDescription:
    "Vous pouvez créer vos documents, les adapter à une offre et choisir explicitement ceux que vous souhaitez transmettre.",
  steps: [
    {
      title: "Créer",
      description: "Renseignez votre parcours et préparez votre CV, votre lettre ou votre demande d’emploi.",
    },
    {
      title: "Adapter",
      description: "Choisissez le modèle, le contenu et la présentation adaptés à votre candidature.",
    },
    {
      title: "Relire",
      description: "Contrôlez le rendu et apportez les corrections nécessaires avant utilisation.",
    },
    {
      title: "Postuler",
      description: "Sélectionnez une offre et transmettez les documents de votre choix avec votre accord.",
    },
  ],
  connectionsLabel: "Des outils qui complètent TASMIO",
  connectionsTitle: "Importez un CV existant ou utilisez vos documents pour candidater.",
  connectionsDescription: "Ces parcours font partie des usages réellement disponibles autour de TASMIO.",
  connections: [
    {
      moduleKey: "ocr",
      title: "OCR",
      description: "Un CV existant peut être analysé pour préparer une base éditable dans TASMIO.",
    },
    {
      moduleKey: "rh",
      title: "Ressources humaines",
      description:
        "Les offres publiées peuvent recevoir les documents que vous choisissez d’envoyer avec votre candidature.",
    },
  ],
  cta: {
    title: "Préparez votre prochaine candidature dans TASMIO.",
    description: "Créez vos documents, conservez-les et adaptez-les aux offres qui vous intéressent.",
    label: "Accédez à TASMIO",
    link: "/espace/tasmio",
  },
  seoTitle: "TASMIO | CV, lettres et candidatures | Brevantil",
  seoDescription:
    "Créez vos CV, lettres de motivation et demandes d’emploi, consultez les offres et suivez vos candidatures avec TASMIO.",
};

/**
 * Importers share this one object, which isn't frozen: code that altered it would alter it for all
 * of them.
 */
export default tasmioLandingConfig;
