/*
 * Builds the made-up CV that the pagination audit lays out. The scenario's changes go over the
 * base values, and the resulting numbers decide how many items each list has and how long the
 * texts are. The selected optional sections are then added to the content, and `normalizeCv` makes
 * the final CV. Nothing is random or read from the clock: the same arguments give the same texts
 * and lengths, so a layout can be compared between two runs.
 */
import { type Cv, type CvContent, defaultSignatureOptions } from "@/documents/records/cv";
import type { CvModelId } from "@/documents/records/cvModelIds";
import { normalizeCv } from "@/documents/records/normalizeCv";
import { allCvSections, isBaseSectionKey, type optionalCvSections } from "@/documents/records/sectionKeys";
import { baseAuditValues, getAuditScenario } from "./auditScenarios";

export type OptionalSection = (typeof optionalCvSections)[number];

/** A made-up CV for a scenario. `count` is the number of presses on "Repaginer". */
export const buildAuditCv = (
  modelId: CvModelId,
  scenario: string,
  count: number,
  selection: readonly OptionalSection[],
): Cv => {
  // The scenario comes last, so its values win. "repagination" with a count of 2 gives 3 + 3 × 2 =
  // 9 experiences and 5 + 5 × 2 = 15 repeats of the profile.
  const values = { ...baseAuditValues, ...getAuditScenario(scenario).changes(modelId, count) };
  const { experiences, descriptionRepeats: repeats, compact } = values;
  // Half the experiences, rounded down, but at least one, so that a chosen section is never empty:
  // 1 gives 1, 7 gives 3 and 15 gives 7.
  const itemCount = Math.max(1, Math.floor(experiences / 2));
  const optional = optionalContent(itemCount, repeats);
  // Follows the order of `allCvSections`, not that of the selection. The base sections are in it
  // whatever was selected, and the list serves below both as the order and as the active sections.
  const sections = allCvSections.filter((key) => isBaseSectionKey(key) || selection.includes(key));

  // The other lists grow with the experiences too: 7 of them give 14 skills and 2 diplomas, while
  // a single one still gives 3 skills and 1 diploma. When `hasDetails` is false, spreading `false`
  // adds nothing.
  const content: Partial<CvContent> = {
    ...identity,
    ...(values.hasDetails && details),
    photo: values.photo,
    profil: paragraph("Architecture, qualité, tests et livraison continue. ", values.profileRepeats),
    experiences: datedItems("Expérience", experiences, repeats),
    formations: datedItems("Formation", itemCount, repeats),
    diplomes: datedItems("Diplôme", Math.max(1, Math.floor(experiences / 3)), repeats),
    competences: numbered(Math.max(3, 2 * experiences), (n) => `Compétence ${n}`),
    langues: compact ? [french, malagasy] : [french, english, malagasy],
  };
  // The signature is spread out because it fills two fields of the content, `footer` and
  // `signatureOptions`. Each other section goes under its own key; those that weren't selected are
  // left out.
  for (const key of selection) Object.assign(content, key === "signature" ? signature : { [key]: optional[key] });

  // The id tells model, scenario and count apart, as in "audit-ats-repagination-2", but not the
  // selected sections.
  return normalizeCv({
    id: `audit-${modelId}-${scenario}-${count}`,
    modelCv: modelId,
    content,
    render: {
      couleurCv: values.color,
      spacing: {
        section: values.sectionSpacing,
        paragraph: values.paragraphSpacing,
        lineHeight: values.lineHeight,
        title: 2,
      },
      typography: { fontSize: values.fontSize },
    },
    layout: { ordreSection: sections, sectionsActives: sections, margins: values.margins },
  });
};

/**
 * Present in each scenario, unlike `details`, so that the header is never without a name, a title
 * and a contact.
 */
const identity = {
  nom: "Pagination",
  prenom: "Audit",
  titre: "Ingénieur logiciel",
  telephones: ["+261 34 00 000 00"],
  email: "audit@example.com",
};

/**
 * Left out as a block when `hasDetails` is false, as in "short", which makes the CV as small as
 * possible.
 */
const details = {
  adresse: "Rue de la pagination",
  postal: "101",
  ville: "Antananarivo",
  dateNaissance: "1990-01-01",
  lieuNaissance: "Antananarivo",
  permisConduire: "B",
  sexe: "Masculin",
  nationalite: "Malagasy",
  etatCivil: "Célibataire",
  cin: "101 234 567 890",
  champsPersonnalises: [{ id: "audit-linkedin", label: "LinkedIn", value: "example.com/in/audit-pagination" }],
};

const french = { nom: "Français", niveau: 5, text: "Courant" };
/**
 * Dropped from a compact CV, which keeps the two other languages.
 */
const english = { nom: "Anglais", niveau: 4, text: "Professionnel" };
const malagasy = { nom: "Malagasy", niveau: 5, text: "Langue maternelle" };

const signature = {
  footer: "CV de diagnostic généré par TASMIO",
  signatureOptions: { ...defaultSignatureOptions, showInterestedLabel: true, showNameBelow: true },
};

/** `build` gets the item's number, from 1, and its index, from 0. */
const numbered = <Item>(length: number, build: (n: number, index: number) => Item) =>
  Array.from({ length }, (_, index) => build(index + 1, index));

/**
 * One single paragraph however many repeats: 240 of them make a long block that has to be split
 * between pages, not 240 small ones. The sentences passed with a repeat count end with a space, so
 * that the copies don't run together.
 */
const paragraph = (sentence: string, repeats = 1) => `<p>${sentence.repeat(repeats)}</p>`;

/** Both dates are written day/month/year. */
const period = (start: string, end: string) => {
  // A date without a day starts with a slash: "/1/2000" splits into an empty day, month 1 and year
  // 2000. All three parts must have their place, or the month would be read as the day.
  const [debutJour, debutMois, debutAnnee] = start.split("/");
  const [finJour, finMois, finAnnee] = end.split("/");
  return { debutJour, debutMois, debutAnnee, finJour, finMois, finAnnee, finAujourdHui: false };
};

/**
 * The same split for items that have one date instead of a period.
 */
const day = (date: string) => {
  const [dateJour, dateMois, dateAnnee] = date.split("/");
  return { dateJour, dateMois, dateAnnee };
};

/**
 * Each item starts one year after the one before and ends in the twelfth month of the following
 * year. The third, with index 2, runs from 1/2002 to 12/2003, so neighbouring periods overlap by a
 * year.
 */
const datedItems = (label: string, length: number, repeats: number) =>
  numbered(length, (n, index) => ({
    titre: `${label} ${n}`,
    lieu: `Établissement ${n}`,
    ville: "Antananarivo",
    ...period(`/1/${2000 + index}`, `/12/${2001 + index}`),
    description: paragraph("Conception, réalisation, validation et suivi. ", repeats),
  }));

/**
 * Builds the content of each optional section, selected or not; `buildAuditCv` copies the selected
 * ones. The return type leaves out the signature, which is handled apart, and makes the compiler
 * ask for an entry when another optional section is added. Most lists have `length` items, but
 * qualities and interests have at least two, and the custom sections are two whatever the
 * scenario. Portfolio links alternate between "site" and "github", starting with "site".
 */
const optionalContent = (length: number, repeats: number): Pick<CvContent, Exclude<OptionalSection, "signature">> => ({
  qualites: numbered(Math.max(2, length), (n) => `Qualité ${n}`),
  centreInterets: numbered(Math.max(2, length), (n) => `Centre d’intérêt ${n}`),
  certificats: datedItems("Certificat", length, repeats),
  projets: numbered(length, (n, index) => ({
    titre: `Projet ${n}`,
    role: "Développeur principal",
    contexte: "Projet professionnel",
    description: "Conception et livraison d’une fonctionnalité complète. ".repeat(repeats),
    technologies: "React, TypeScript, SQL",
    lien: `https://example.com/projet-${n}`,
    ...period(`1/2/${2020 + index}`, `30/11/${2020 + index}`),
  })),
  references: numbered(length, (n) => ({
    nom: `Référence ${n}`,
    poste: "Responsable technique",
    espace: `Espace ${n}`,
    email: `reference${n}@example.com`,
    telephone: `+261 34 00 000 ${String(n).padStart(2, "0")}`,
    relation: "Manager",
  })),
  benevolats: numbered(length, (n, index) => ({
    organisation: `Association ${n}`,
    role: "Bénévole",
    description: "Organisation et accompagnement des participants. ".repeat(repeats),
    ...period(`1/3/${2018 + index}`, `30/6/${2019 + index}`),
  })),
  publications: numbered(length, (n, index) => ({
    titre: `Publication ${n}`,
    editeur: "Revue technique",
    lien: `https://example.com/publication-${n}`,
    ...day(`15/4/${2021 + index}`),
    description: "Article consacré à l’architecture logicielle. ".repeat(repeats),
  })),
  realisations: numbered(length, (n, index) => ({
    titre: `Réalisation ${n}`,
    description: "Mise en œuvre d’une amélioration mesurable. ".repeat(repeats),
    resultat: "Réduction du temps de traitement de 30 %",
    ...day(`10/5/${2022 + index}`),
  })),
  prixDistinctions: numbered(length, (n, index) => ({
    titre: `Distinction ${n}`,
    organisme: "Organisation professionnelle",
    ...day(`20/6/${2023 + index}`),
    description: "Reconnaissance pour la qualité du projet réalisé. ".repeat(repeats),
  })),
  portfolio: numbered(length, (n, index) => ({
    label: `Portfolio ${n}`,
    url: `https://example.com/portfolio-${n}`,
    type: index % 2 === 0 ? "site" : "github",
  })),
  sectionsPersonnalisees: [
    {
      id: "audit-section-1",
      titre: "Section personnalisée 1",
      contenu: paragraph("Contenu personnalisé destiné au diagnostic de pagination."),
    },
    {
      id: "audit-section-2",
      titre: "Section personnalisée 2",
      contenu: paragraph("Deuxième contenu personnalisé pour vérifier l’enchaînement."),
    },
  ],
});
