/*
 * Turns the content of a CV into French advice, most urgent first. Each section checker returns an
 * array in which a passed check is a falsy value; buildCvChecks joins these arrays, drops the
 * falsy entries, adds the section's label and sorts. For sections made of dated items,
 * findIncomplete looks for the first item that is started but lacks something, and its stored
 * position becomes the focusIndex. The scores of analyzeCvSemantics serve only the profile and
 * skills checks. The module keeps no state between calls.
 */
import { isPlainObject } from "@/core/values/isPlainObject";
import { withoutAccents } from "@/core/values/withoutAccents";
import type { Cv, CvContent } from "@/documents/records/cv";
import { hasVisibleText, parseListValue, sectionPlainText } from "@/documents/records/sectionContent";
import { defaultSectionTitles, type KnownSectionKey } from "@/documents/records/sectionKeys";
import { analyzeCvSemantics } from "../score/analyzeCvSemantics";
import { hasUsablePhone, isValidEmail } from "../score/contactRules";
import { countWords, hasFigure } from "../score/scoreText";

export type CvCheck = {
  /**
   * Unique within one result. A check that points at an item ends its id with that item's index,
   * as in "experiences-incomplete-2", so the id changes when another item becomes the first
   * incomplete one.
   */
  id: string;
  /**
   * Also the key by which buildCvChecks finds the label.
   */
  section: KnownSectionKey;
  /** The position of the item in its stored list, blank items included. */
  focusIndex?: number;
  /** The highest is the most urgent. */
  priority: number;
  /** The name of the section. */
  label: string;
  title: string;
  detail: string;
};

/** A check, or false where the CV passes it. */
type Finding = Omit<CvCheck, "label"> | false | undefined;

/**
 * The values stay unknown because stored items aren't validated here: the helpers below test or
 * convert each one before using it.
 */
type Item = Record<string, unknown>;

/**
 * The entries written after the spread replace the default titles, so they must stay below it. The
 * other sections keep their default title.
 */
const sectionLabels = {
  ...defaultSectionTitles,
  infos: "Informations",
  profil: "Profil",
  diplomes: "Diplômes",
  experiences: "Expériences",
};

/** What is missing or weak in a CV, the most urgent first. */
export const buildCvChecks = (cv: Cv): CvCheck[] => {
  // Computed once for the whole CV, then handed to the checkers that compare them with 65.
  const { alignmentScore, atsScore } = analyzeCvSemantics(cv);
  // An empty array in flatMap removes a falsy finding, and the label is added there so that no
  // checker has to give one. Equal priorities would stay in the order of this list, since the sort
  // is stable.
  return [
    ...checkIdentity(cv.content),
    ...checkProfile(cv.content, alignmentScore),
    ...checkExperiences(cv.content),
    ...checkEducation(cv.content),
    ...checkSkills(cv.content, atsScore),
    ...checkLanguages(cv.content),
  ]
    .flatMap((finding) => (finding ? { ...finding, label: sectionLabels[finding.section] } : []))
    .sort((first, second) => second.priority - first.priority);
};

/** Every entry keeps its position, which a check hands on to the form. */
const readItems = (list: unknown) => parseListValue(list).map((item): Item => (isPlainObject(item) ? item : {}));

/**
 * Blank entries don't count towards the minimums in checkSkills: five filled skills and three
 * blank ones give 5, which is below 6.
 */
const countFilled = (list: unknown) => parseListValue(list).filter(hasVisibleText).length;

/**
 * One visible part is enough, so a year alone counts as a start date.
 */
const hasStart = (item: Item) => [item.debutJour, item.debutMois, item.debutAnnee].some(hasVisibleText);

/**
 * A truthy finAujourdHui takes the place of an end date, so an item that is still going on isn't
 * said to lack one.
 */
const hasEnd = (item: Item) =>
  Boolean(item.finAujourdHui) || [item.finJour, item.finMois, item.finAnnee].some(hasVisibleText);

/**
 * Separates a started item from a blank one. A single date part or finAujourdHui is enough, so an
 * item with only a start year counts as started and is then reported for everything else it lacks.
 */
const hasContent = (item: Item) =>
  [item.titre, item.lieu, item.ville, item.description].some(hasVisibleText) || hasStart(item) || hasEnd(item);

/**
 * Each lack has its article because it is placed in a sentence after "Il manque". The word limit
 * is inclusive: with fewestWords at 25, a description of 24 words is reported and one of 25
 * passes.
 */
const lacksOf = (item: Item, fewestWords: number) =>
  [
    !hasVisibleText(item.titre) && "le titre",
    !hasVisibleText(item.lieu) && "l’établissement ou l’espace",
    !hasStart(item) && "la date de début",
    !hasEnd(item) && "la date de fin",
    countWords(sectionPlainText(item.description)) < fewestWords && "une description précise",
  ].filter((lack) => lack !== false);

/** The first item of a section that is started but not complete, with what it lacks in words. */
const findIncomplete = (content: CvContent, section: KnownSectionKey, fewestWords: number) => {
  // Blank items are passed over but still counted: with a blank item, a complete one and one
  // without a title, the result has index 2. The function gives undefined when no started item
  // lacks anything.
  for (const [index, item] of readItems(content[section]).entries()) {
    const lacks = hasContent(item) ? lacksOf(item, fewestWords) : [];
    // Returning here ends the search, so a section has at most one incomplete item reported at a
    // time. The French list format turns two lacks into "le titre et la date de fin".
    if (lacks.length > 0) return { section, index, missing: new Intl.ListFormat("fr").format(lacks) };
  }
};

/**
 * These findings don't depend on each other and can appear together. The name needs both of its
 * parts, and the contact needs both a valid email and a usable phone, whereas either ville or
 * adresse is enough for the location.
 */
const checkIdentity = ({ nom, prenom, titre, email, telephones, ville, adresse }: CvContent): Finding[] => [
  ![nom, prenom].every(hasVisibleText) && {
    id: "infos-name",
    section: "infos",
    priority: 100,
    title: "Compléter l’identité",
    detail: "Le nom et le prénom doivent être renseignés pour rendre le CV identifiable.",
  },
  !hasVisibleText(titre) && {
    id: "infos-title",
    section: "infos",
    priority: 96,
    title: "Ajouter un titre professionnel",
    detail: "Indique le poste ciblé ou ton rôle principal, par exemple “Développeur Front-end React”.",
  },
  !(isValidEmail(email) && hasUsablePhone(telephones)) && {
    id: "infos-contact",
    section: "infos",
    priority: 94,
    title: "Vérifier les contacts",
    detail: "L’email ou le téléphone est absent ou semble invalide. Un recruteur doit pouvoir te joindre directement.",
  },
  ![ville, adresse].some(hasVisibleText) && {
    id: "infos-location",
    section: "infos",
    priority: 78,
    title: "Ajouter l’emplacement",
    detail: "Ajoute au minimum la ville ou l’adresse pour situer ta disponibilité géographique.",
  },
];

/**
 * The empty and short findings exclude each other: 0 words gives the first, 1 to 24 the second, 25
 * or more neither. The alignment finding depends on the score alone, so it can accompany either of
 * them.
 */
const checkProfile = ({ profil }: CvContent, alignmentScore: number): Finding[] => {
  const words = countWords(sectionPlainText(profil));
  return [
    words === 0 && {
      id: "profil-empty",
      section: "profil",
      priority: 92,
      title: "Rédiger le profil professionnel",
      detail: "Ajoute 3 à 5 lignes avec ton métier cible, ton expérience et ta valeur ajoutée.",
    },
    words > 0 &&
      words < 25 && {
        id: "profil-short",
        section: "profil",
        priority: 74,
        title: "Renforcer le résumé",
        detail: "Le profil est trop court. Vise 25 à 75 mots avec compétences clés, contexte et objectif.",
      },
    alignmentScore < 65 && {
      id: "semantic-alignment",
      section: "profil",
      priority: 72,
      title: "Aligner le CV sur un métier cible",
      detail:
        "Le titre, le profil, les expériences et les compétences ne racontent pas encore le même objectif professionnel.",
    },
  ];
};

/**
 * Meant for text that has lost its accents, which is why the verbs have none: "développé" is
 * tested as "developpe". The word boundaries need this too, since \b takes an accented letter for
 * the end of a word. They also keep out longer forms such as "developper".
 */
const actionVerb =
  /\b(ameliore|anime|automatise|coordonne|cree|deploie|developpe|dirige|gere|implemente|lance|optimise|organise|pilote|reduis|renforce|resous|structure|supervise|teste|transforme)\b/i;

const checkExperiences = (content: CvContent): Finding[] => {
  const experiences = readItems(content.experiences);
  const incomplete = findIncomplete(content, "experiences", 25);
  // All descriptions are judged as one text, so a verb in one experience and a figure in another
  // are enough together. Without the trim, two empty descriptions would join into a single space
  // and pass for text in the test against "" below.
  const described = withoutAccents(
    experiences.map(({ description }) => sectionPlainText(description)).join(" "),
  ).trim();
  // The empty and incomplete findings can't both appear, because findIncomplete reports only an
  // item that has content.
  return [
    !experiences.some(hasContent) && {
      id: "experiences-empty",
      section: "experiences",
      priority: 90,
      title: "Ajouter une expérience ou un projet",
      detail: "Même un stage, une mission freelance ou un projet concret aide à prouver tes compétences.",
    },
    incomplete && {
      id: `experiences-incomplete-${incomplete.index}`,
      section: "experiences",
      focusIndex: incomplete.index,
      priority: 86,
      title: "Compléter une expérience",
      detail: `Il manque ${incomplete.missing} sur cette expérience.`,
    },
    described !== "" &&
      !(actionVerb.test(described) && hasFigure(described)) && {
        id: "experiences-impact",
        section: "experiences",
        priority: 68,
        title: "Rendre les expériences plus convaincantes",
        detail:
          "Ajoute des verbes d’action et des résultats chiffrés : volumes, délais, gains, clients, projets ou performances.",
      },
  ];
};

const checkEducation = (content: CvContent): Finding[] => {
  // Diplomas come first: while one of them is incomplete, an incomplete entry of formations isn't
  // reported. The section in the result tells which of the two lists the index belongs to.
  const course = findIncomplete(content, "diplomes", 8) ?? findIncomplete(content, "formations", 8);
  const certificate = findIncomplete(content, "certificats", 6);
  // Certificates don't count as education here: a CV that has nothing but certificates still gets
  // education-empty.
  return [
    ![content.diplomes, content.formations].flatMap(readItems).some(hasContent) && {
      id: "education-empty",
      section: "diplomes",
      priority: 82,
      title: "Ajouter une formation ou un diplôme",
      detail: "Renseigne au moins un diplôme, une formation ou un parcours pertinent pour crédibiliser ton profil.",
    },
    course && {
      id: `education-incomplete-${course.section}-${course.index}`,
      section: course.section,
      focusIndex: course.index,
      priority: 66,
      title: "Compléter le parcours de formation",
      detail: `Il manque ${course.missing} sur cette entrée.`,
    },
    certificate && {
      id: `certificats-incomplete-${certificate.index}`,
      section: "certificats",
      focusIndex: certificate.index,
      priority: 54,
      title: "Compléter un certificat",
      detail: `Il manque ${certificate.missing} sur ce certificat.`,
    },
  ];
};

/**
 * The number of skills decides whether the score matters: with 5 filled skills only skills-count
 * appears, even if atsScore is low, while 6 skills and a score of 64 give skills-ats. The
 * qualities are counted apart from both.
 */
const checkSkills = ({ competences, qualites }: CvContent, atsScore: number): Finding[] => [
  countFilled(competences) < 6 && {
    id: "skills-count",
    section: "competences",
    priority: 80,
    title: "Ajouter des compétences ciblées",
    detail: "Vise 6 à 12 compétences précises, directement liées au poste que tu veux obtenir.",
  },
  countFilled(competences) >= 6 &&
    atsScore < 65 && {
      id: "skills-ats",
      section: "competences",
      priority: 62,
      title: "Ajouter des mots-clés métier",
      detail: "Ajoute les outils, méthodes et compétences recherchés dans les offres de ton domaine.",
    },
  countFilled(qualites) < 2 && {
    id: "qualities-count",
    section: "qualites",
    priority: 42,
    title: "Ajouter deux qualités professionnelles",
    detail: "Choisis des qualités utiles au poste et cohérentes avec tes expériences.",
  },
];

const checkLanguages = ({ langues }: CvContent): Finding[] => {
  const languages = readItems(langues);
  // Finds the first named language whose niveau converts to 0 or less, such as "0". A language in
  // "text" mode is left out, whatever its niveau. The result is -1 when there is none, and the
  // test below is >= 0 because position 0 is a valid match.
  const unrated = languages.findIndex(
    ({ nom, mode, niveau }) => hasVisibleText(nom) && mode !== "text" && Number(niveau) <= 0,
  );
  return [
    !languages.some(({ nom }) => hasVisibleText(nom)) && {
      id: "langues-empty",
      section: "langues",
      priority: 58,
      title: "Ajouter les langues utiles",
      detail: "Renseigne les langues que tu peux utiliser professionnellement, avec un niveau clair.",
    },
    unrated >= 0 && {
      id: `langues-level-${unrated}`,
      section: "langues",
      focusIndex: unrated,
      priority: 56,
      title: "Préciser un niveau de langue",
      detail: "Une langue sans niveau est moins exploitable pour le recruteur.",
    },
  ];
};
