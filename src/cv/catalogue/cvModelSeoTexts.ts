/*
 * Holds the French copy of the CV models as plain data, one row per `CvModelId`. The `Record` type
 * ties rows to ids: a new id without a row, or a row under an unknown key, fails type checking. On
 * the catalogue page a card shows two of the texts and the search reads those same two, so
 * rewording them can change what a query finds. The tests in modelCards.test.ts pin some of this:
 * "deux colonnes" must find corail, rubis, diagonal, nocturne and studio, in that order.
 */
import type { CvModelId } from "@/documents/records/cvModelIds";

/**
 * All four fields are required, but the compiler checks only that they are present: an empty
 * string passes. `summary` and `usage` are search input, while `introduction` and `highlights` are
 * not handed to `searchRows`. The Rubis row shows the difference: it says "deux colonnes" in its
 * summary, its introduction and its highlights, yet only the summary makes that search find it.
 * Removing the phrase there would drop the card from the result.
 */
export type ModelTexts = {
  /**
   * `cvCard` copies this into `style`, which the card prints under "Style". The rows describe the
   * layout without naming any model, their own included, since the name is searched separately.
   * The test on " classique " expects a single CV, found through its name; writing "classique" in
   * the summary of Moderne would add a second one and fail that test. The word "lettre" must stay
   * out as well, because searching it among the CVs has to give an empty list.
   */
  summary: string;
  /**
   * Each row uses two sentences: first what the page looks like, then what or whom it suits. The
   * model's name may appear here because the catalogue search does not read this field. The ATS
   * row also says that the model alone does not guarantee compatibility with every recruitment
   * tool; CatalogueGuide makes the same reservation in its own words, so a change to one calls for
   * a look at the other.
   */
  introduction: string;
  /**
   * Printed under "Usage" on the card and searched, so the trades and situations named here are
   * words that lead a visitor to a model. "portfolio" stands in the Studio row alone, so among the
   * CVs it finds that one; "communication" stands in the rows of Moderne, Rubis, Diagonal and
   * Studio and brings up all four. As with `summary`, a word added here widens the results of
   * every search that contains it.
   */
  usage: string;
  /**
   * A tuple of exactly three: a row with two or four sentences does not compile, so code that
   * displays them can rely on the count. The `Record` annotation below gives the literals this
   * type, so they need no `as const`. `readonly` stops callers from sorting or pushing in place at
   * compile time, but nothing freezes the array at run time.
   */
  highlights: readonly [string, string, string];
};

/** The catalogue's search reads `summary` and `usage`: a model's name written in another's row makes both appear. */
export const cvModelSeoTexts: Record<CvModelId, ModelTexts> = {
  classique: {
    summary: "Une présentation traditionnelle sur une colonne, aux rubriques lisibles et au style discret.",
    introduction:
      "Le CV Classique déroule votre parcours sur une seule colonne, sous des titres de rubriques nets et une mise en page discrète. Il convient aux carrières détaillées et aux recruteurs qui attendent une présentation familière.",
    usage: "Candidatures administratives, profils polyvalents et secteurs attachés aux usages formels.",
    highlights: [
      "Une seule colonne, qui se lit de haut en bas.",
      "Des rubriques numérotées, faciles à retrouver.",
      "De la place pour détailler chaque expérience.",
    ],
  },
  moderne: {
    summary: "Une hiérarchie contemporaine qui met en avant le nom, le poste visé et les rubriques clés.",
    introduction:
      "Le CV Moderne guide le regard du nom vers le poste recherché, puis vers les rubriques principales, dans une composition actuelle et colorée. Il s’adresse à celles et ceux qui veulent faire comprendre leur profil en quelques secondes.",
    usage: "Métiers de la technologie, des services et de la communication, fonctions transversales.",
    highlights: [
      "Le nom et le poste visé se lisent en premier.",
      "Un bandeau latéral réunit contacts et compétences.",
      "Des titres colorés rythment le parcours.",
    ],
  },
  corail: {
    summary: "Une page en deux colonnes : un panneau sombre pour le profil, une zone claire pour le parcours.",
    introduction:
      "Le CV Corail place vos coordonnées et votre profil dans un panneau latéral sombre, et laisse à votre parcours une large zone claire. Il est pensé pour les candidatures riches en informations, où chaque chose doit avoir sa place.",
    usage: "Candidatures riches en informations, où une séparation visuelle nette apporte de la clarté.",
    highlights: [
      "Un panneau sombre détache vos coordonnées.",
      "Une zone claire est réservée au parcours.",
      "Des touches corail signalent les rubriques.",
    ],
  },
  elegant: {
    summary: "Une page raffinée, portée par la typographie, des teintes douces et l’équilibre des espaces.",
    introduction:
      "Le CV Élégant mise sur une typographie soignée, des teintes douces et des espaces bien répartis pour donner une page harmonieuse. Il accompagne les profils pour lesquels le soin de la présentation et le sens du contact comptent.",
    usage: "Métiers du conseil, de la relation client et fonctions de bureau où le soin fait la différence.",
    highlights: [
      "Une typographie fine et soignée.",
      "Des teintes douces qui laissent respirer le texte.",
      "Un équilibre entre le portrait et le parcours.",
    ],
  },
  ats: {
    summary: "Une page sobre centrée sur le texte, avec l’identité en tête et des rubriques explicites.",
    introduction:
      "Le modèle ATS donne la priorité au texte, avec l’identité et les coordonnées en haut de page, puis des rubriques aux intitulés explicites. Il est destiné aux candidatures en ligne, sans garantir à lui seul la compatibilité avec tous les logiciels de recrutement.",
    usage: "Candidatures en ligne et dossiers dans lesquels l’information doit se trouver rapidement.",
    highlights: [
      "L’identité et les coordonnées ouvrent la page.",
      "Des intitulés de rubriques sans ambiguïté.",
      "Aucun décor ne détourne du contenu.",
    ],
  },
  signature: {
    summary: "Un en-tête encadré sous un bandeau de couleur, suivi de sections clairement séparées.",
    introduction:
      "Le CV Signature ouvre sur un bandeau de couleur et un bloc d’identité encadré, avant de présenter des sections clairement séparées. Il donne de l’assise aux profils expérimentés et à ceux qui coordonnent des équipes ou des projets.",
    usage: "Profils expérimentés, fonctions de coordination et postes à responsabilité d’équipe.",
    highlights: [
      "Un cadre met votre identité en valeur.",
      "Un bandeau de couleur signe le haut de la page.",
      "Des filets séparent nettement les sections.",
    ],
  },
  timeline: {
    summary: "Deux zones rythmées par une ligne verticale et des repères qui suivent votre chronologie.",
    introduction:
      "Le CV Timeline répartit la page en deux zones et relie les étapes de votre parcours par une ligne verticale jalonnée de repères graphiques. Il aide à suivre une progression faite de plusieurs postes ou de plusieurs formations.",
    usage: "Parcours qui comptent plusieurs postes ou formations successifs, à lire dans leur ordre.",
    highlights: [
      "Une ligne verticale relie les étapes du parcours.",
      "Des repères graphiques ouvrent chaque rubrique.",
      "Les coordonnées disposent de leur propre zone.",
    ],
  },
  rubis: {
    summary: "Un nom et un poste en grands caractères, au-dessus de deux colonnes aux accents colorés.",
    introduction:
      "Le CV Rubis affiche votre nom et votre poste en grands caractères, puis organise le contenu sur deux colonnes relevées d’accents colorés. Il s’adresse aux candidatures qui doivent retenir l’attention dès le premier regard.",
    usage: "Métiers de la communication et de la vente, candidatures où l’impact visuel compte.",
    highlights: [
      "Un nom en grands caractères, visible de loin.",
      "Deux colonnes pour un contenu dense et ordonné.",
      "Des accents colorés soulignent l’essentiel.",
    ],
  },
  diagonal: {
    summary: "Un en-tête aux formes géométriques obliques, au-dessus d’un contenu sur deux colonnes.",
    introduction:
      "Le CV Diagonal anime son en-tête de formes géométriques obliques et range votre parcours sur deux colonnes aérées. Il convient aux profils créatifs qui souhaitent montrer leur sens de la composition sans nuire à la lecture.",
    usage: "Métiers du design, de la communication et de la création, en agence comme en entreprise.",
    highlights: [
      "Des diagonales donnent de l’élan à l’en-tête.",
      "Le portrait se détache sur les formes colorées.",
      "Deux colonnes aérées ordonnent le contenu.",
    ],
  },
  prisme: {
    summary: "Une colonne latérale colorée, un bandeau d’en-tête et une place dédiée à votre photo.",
    introduction:
      "Le CV Prisme associe une colonne latérale colorée à un bandeau d’en-tête, et réserve à votre photo un emplacement bien visible. Il est fait pour les métiers créatifs et les profils dont la présentation fait partie du savoir-faire.",
    usage: "Métiers créatifs et profils pour lesquels l’image et la présentation tiennent une grande place.",
    highlights: [
      "Une colonne colorée porte profil et contacts.",
      "Un bandeau met votre nom en lumière.",
      "La photo dispose d’un emplacement dédié.",
    ],
  },
  azur: {
    summary: "Un large en-tête coloré qui accueille la photo, puis deux zones de contenu bien distinctes.",
    introduction:
      "Le CV Azur réunit votre photo, votre nom et votre profil dans un large en-tête coloré, avant de répartir le parcours en deux zones. Il donne une première impression dynamique aux profils polyvalents et aux fonctions commerciales.",
    usage: "Profils polyvalents, fonctions commerciales et postes en contact direct avec la clientèle.",
    highlights: [
      "Un large en-tête coloré ouvre la page.",
      "La photo accompagne le nom et le poste.",
      "Deux zones répartissent le parcours.",
    ],
  },
  nocturne: {
    summary: "Un bloc d’identité très contrasté et deux colonnes : un côté clair, une zone principale régulière.",
    introduction:
      "Le CV Nocturne détache votre identité dans un bloc très contrasté, complété par une colonne latérale claire et une zone principale régulière. Il sert les profils techniques ou opérationnels qui veulent aller droit aux faits.",
    usage: "Profils techniques ou opérationnels, de l’atelier et du terrain jusqu’à l’ingénierie.",
    highlights: [
      "Un fort contraste fait ressortir votre identité.",
      "Les coordonnées se lisent sur un fond clair.",
      "Une zone principale au rythme régulier.",
    ],
  },
  studio: {
    summary: "Une page en deux colonnes, avec photo et contacts sur le côté et des titres courts et marqués.",
    introduction:
      "Le CV Studio rassemble photo et coordonnées dans un panneau latéral sombre, face à une zone claire ponctuée de titres courts et marqués. Il accompagne volontiers un portfolio, dans les métiers de la communication et de la création.",
    usage: "Candidatures accompagnées d’un portfolio, métiers de la communication et de la création.",
    highlights: [
      "Un panneau latéral sombre, ouvert par la photo.",
      "Une zone claire met vos réalisations en avant.",
      "Des titres courts, soulignés d’un trait vif.",
    ],
  },
};
