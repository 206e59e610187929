import type { ModuleLandingConfig } from "@/workspace/modules/landing/ModuleLandingConfig";

const mediathequeLandingConfig: ModuleLandingConfig = {
  moduleKey: "mediatheques",
  page: {
    titre: "Organiser votre médiathèque",
    infos: "Découvrez comment organiser vos catalogues et retrouver vos contenus.",
  },
  category: "Catalogues multimédias",
  title: "Médiathèques",
  headline: "Organisez vos contenus multimédias pour les retrouver et les parcourir facilement.",
  description:
    "Brevantil Médiathèques vous permet de créer des fiches de contenu et de les classer avec leurs affiches, résumés, genres, acteurs, sociétés, pays, groupes et plateformes.",
  primaryAction: { label: "Ouvrir la médiathèque", link: "/espace/mediatheques" },
  secondaryAction: { label: "Voir les offres", link: "/tarification" },
  proofs: [
    { value: "Contenus", label: "fiches et affiches" },
    { value: "Classement", label: "genres et catégories" },
    { value: "Recherche", label: "navigation rapide" },
  ],
  screens: [
    { id: "dashboard", label: "Tableau de bord", route: "/espace/dashboard/mediatheques" },
    { id: "catalogues", label: "Catalogues", route: "/espace/mediatheques/catalogues" },
    { id: "acteurs", label: "Acteurs", route: "/espace/mediatheques/acteurs" },
    { id: "groupes", label: "Groupes", route: "/espace/mediatheques/groupes" },
  ],
  featuresLabel: "Un catalogue facile à parcourir",
  featuresTitle: "Chaque contenu se retrouve par son titre, son genre ou ceux qui l’ont fait.",
  featuresDescription:
    "Le module réunit les fiches, leur classement et les demandes de vos lecteurs dans un même catalogue.",
  features: [
    {
      title: "Catalogue des contenus",
      description: "Parcourez les œuvres et composez votre propre sélection.",
      features: [
        {
          title: "Fiches de contenu",
          description: "Retrouvez l’affiche, le résumé et les informations d’une œuvre.",
          details: ["Consultez sa distribution et sa durée.", "Sachez si elle est disponible chez vous."],
        },
        {
          title: "Catalogues",
          description: "Passez des films aux séries et aux autres contenus.",
          details: ["Parcourez les nouveautés et les tendances.", "Ouvrez une fiche depuis son affiche."],
        },
        {
          title: "Catalogue privé",
          description: "Ouvrez votre sélection à vos lecteurs.",
          details: ["Choisissez les contenus qu’ils peuvent voir.", "Laissez-les préparer leur sélection."],
        },
        {
          title: "Recherche dans le catalogue",
          description: "Retrouvez une œuvre à partir de quelques mots.",
          details: ["Cherchez un titre ou une personne.", "Affinez les résultats par type de contenu."],
        },
      ],
    },
    {
      title: "Classement et métadonnées",
      description: "Explorez le catalogue par genre, par personne ou par plateforme.",
      features: [
        {
          title: "Genres et classifications",
          description: "Parcourez les contenus par genre, pays, groupe ou société.",
          details: ["Ouvrez la liste des œuvres d’un genre.", "Croisez les critères qui vous intéressent."],
        },
        {
          title: "Acteurs et créateurs",
          description: "Découvrez les œuvres d’une personne.",
          details: ["Consultez son profil.", "Retrouvez les contenus auxquels elle a participé."],
        },
        {
          title: "Plateformes",
          description: "Sachez quelle chaîne ou plateforme a diffusé une œuvre.",
          details: ["Parcourez les contenus d’une plateforme.", "Retrouvez cette information sur chaque fiche."],
        },
        {
          title: "Saisons et épisodes",
          description: "Suivez une série saison par saison.",
          details: ["Ouvrez la liste des épisodes.", "Voyez ceux que vous possédez déjà."],
        },
      ],
    },
    {
      title: "Lecteurs et demandes",
      description: "Restez en contact avec ceux qui utilisent votre médiathèque.",
      features: [
        {
          title: "Bibliothèque des lecteurs",
          description: "Gérez les personnes qui accèdent à votre catalogue privé.",
          details: ["Invitez un lecteur ou retirez son accès.", "Consultez sa sélection."],
        },
        {
          title: "Demandes de contenus",
          description: "Recevez les demandes et suivez leur traitement.",
          details: ["Voyez ce que vos lecteurs recherchent.", "Demandez l’ajout d’une œuvre absente."],
        },
        {
          title: "Connexion à Messenger",
          description: "Répondez à vos lecteurs depuis votre Page Messenger.",
          details: ["Reliez votre Page à l’espace.", "Laissez l’assistant proposer les contenus disponibles."],
        },
      ],
    },
    {
      title: "Équipements et administration",
      description: "Reliez vos ordinateurs et gardez la main sur les copies.",
      features: [
        {
          title: "Supports et transferts",
          description: "Copiez une sélection sur une clé ou un disque.",
          details: ["Choisissez les contenus et le support.", "Suivez la copie jusqu’à sa fin."],
        },
        {
          title: "Logiciels connectés",
          description: "Voyez les ordinateurs qui servent votre médiathèque.",
          details: ["Vérifiez qu’ils sont en ligne.", "Consultez l’espace qui leur reste."],
        },
        {
          title: "Administration contrôlée",
          description: "Réservez les réglages aux personnes qui en ont le droit.",
          details: ["Appuyez-vous sur les rôles de votre espace.", "Gardez les fiches communes fiables pour tous."],
        },
      ],
    },
  ],
  spotlight: {
    label: "La fiche contenu",
    title: "L’essentiel d’une œuvre sur une seule page.",
    description: "La fiche réunit l’affiche, le résumé et les liens vers les personnes, les genres et les plateformes.",
    points: [
      "Affiche, résumé et informations principales",
      "Genres, acteurs, sociétés, pays et plateformes",
      "Navigation par catalogue et critères de recherche",
    ],
  },
  processLabel: "Consulter le catalogue",
  processTitle: "Un catalogue commun, enrichi et administré au niveau Brevantil.",
  processDescription:
    "Les fiches canoniques sont gérées par l’administration système. Chaque espace parcourt le catalogue, constitue son inventaire et peut demander l’ajout d’un contenu absent.",
  steps: [
    { title: "Parcourir", description: "Explorez les contenus par catalogue, genre ou recherche." },
    { title: "Demander", description: "Transmettez une demande à Brevantil si une œuvre manque au catalogue." },
    { title: "Composer l’inventaire", description: "Indiquez les contenus que votre médiathèque possède." },
    { title: "Retrouver", description: "Ouvrez une fiche en quelques secondes lorsqu’un lecteur la demande." },
  ],
  connectionsLabel: "Partager dans Messages",
  connectionsTitle: "Un contenu de la médiathèque peut être partagé dans une conversation.",
  connectionsDescription:
    "Cette possibilité est disponible lorsque la liaison entre Médiathèques et Messages est activée.",
  connections: [],
  cta: {
    title: "Construisez un catalogue multimédia facile à consulter.",
    description: "Parcourez les œuvres, composez votre inventaire et répondez aux demandes de vos lecteurs.",
    label: "Accéder aux médiathèques",
    link: "/espace/mediatheques",
  },
  seoTitle: "Médiathèques et catalogues multimédias | Brevantil",
  seoDescription:
    "Parcourez et classez films, séries et autres contenus par genre, acteur, pays, groupe ou plateforme dans Brevantil Médiathèques.",
};

export default mediathequeLandingConfig;
