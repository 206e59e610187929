/*
 * Builds the placeholder records that the model previews render, in memory and without any user
 * data. A CV takes one fixed content object and adds the render settings and layout of the
 * requested model, with all sections switched on. A letter or job request starts from a blank
 * record of its type and has its texts filled in over it. The constants at the top are shared
 * between the two kinds, so a change there shows in both.
 */
import { createDocumentWithoutCv, getDocumentTypeLabel } from "@/documents/records/createDocument";
import type { Cv, CvContent } from "@/documents/records/cv";
import { buildModelDefaultLayout, getModelDefaultRender } from "@/documents/records/cvDefaults";
import { assertCvModelId } from "@/documents/records/cvModelIds";
import { allCvSections } from "@/documents/records/sectionKeys";
import type { TasmioDocumentDraft, TasmioDocumentType } from "@/documents/records/tasmioDocument";
import { samplePortrait } from "@/documents/samples/samplePictures";
import { bullets, period } from "@/documents/samples/shortCvContent";

/**
 * Used for the CV, its reference and the sender of a letter.
 */
const telephone = "+000 00 00 00 00";
const email = "prenom.nom@example.com";
/**
 * Base of the demo links: the project, the publication and the two portfolio entries each add
 * their own path to it.
 */
const site = "https://example.com";
/**
 * Spread into both trainings and both diplomas. The certificate names its own place instead.
 */
const school = { lieu: "Établissement", ville: "Ville" };
/**
 * Day, month and year are separate strings. The publication, the achievement and the award all
 * spread this object, so the three show the same date, 01/01/2023.
 */
const day = { dateJour: "01", dateMois: "01", dateAnnee: "2023" };

/**
 * One object serves every demo CV: `buildDemoCv` puts it in the record by reference, so a caller
 * that wants a variant must copy it first, as the preview frame does to drop the photo. Each list
 * has at least one entry, so that no section comes out empty. The languages are generated from
 * their levels: 5, 4, 3 become "Langue 1" at 5, "Langue 2" at 4 and "Langue 3" at 3. The first
 * experience gives `period` a start and no end, while the second gives both.
 */
const demoCvContent: CvContent = {
  nom: "Nom",
  prenom: "Prénom",
  photo: samplePortrait,
  titre: "Intitulé du poste",
  telephones: [telephone],
  email,
  adresse: "Adresse",
  postal: "00000",
  ville: "Ville",
  dateNaissance: "2000-01-01",
  lieuNaissance: "Lieu de naissance",
  permisConduire: "Permis",
  sexe: "Non précisé",
  nationalite: "Nationalité",
  etatCivil: "Non précisé",
  cin: "000000000000",
  champsPersonnalises: [
    { id: "information-complementaire", label: "Information complémentaire", value: "Valeur générique" },
  ],
  profil:
    "<p>Présentez ici votre profil professionnel, vos principales compétences et l’objectif de votre candidature.</p>",
  competences: [
    "Compétence principale",
    "Compétence technique",
    "Outil professionnel",
    "Organisation",
    "Communication",
  ],
  qualites: ["Autonomie", "Rigueur", "Esprit d’équipe", "Adaptabilité"],
  centreInterets: ["Centre d’intérêt", "Activité personnelle"],
  langues: [5, 4, 3].map((niveau, index) => ({ nom: `Langue ${index + 1}`, niveau, mode: "level" })),
  experiences: [
    {
      titre: "Poste occupé",
      lieu: "Entreprise",
      ville: "Ville",
      ...period("01/2022"),
      description: bullets(
        "Mission ou responsabilité principale",
        "Projet ou réalisation importante",
        "Résultat ou compétence développée",
      ),
    },
    {
      titre: "Expérience précédente",
      lieu: "Organisation",
      ville: "Ville",
      ...period("01/2020", "12/2021"),
      description: bullets("Mission principale", "Responsabilité complémentaire"),
    },
  ],
  formations: [
    {
      titre: "Formation principale",
      ...school,
      ...period("2019", "2022"),
      description: "Domaine ou spécialité de la formation.",
    },
    {
      titre: "Formation complémentaire",
      ...school,
      ...period("2018", "2019"),
      description: "Complément de formation ou spécialisation.",
    },
  ],
  diplomes: [
    { titre: "Diplôme principal", ...school, finAnnee: "2022", description: "Spécialité ou domaine d’études." },
    { titre: "Diplôme précédent", ...school, finAnnee: "2018", description: "Mention ou spécialité." },
  ],
  certificats: [
    {
      titre: "Certification professionnelle",
      lieu: "Organisme de formation",
      ville: "Ville",
      finAnnee: "2022",
      description: "Certification liée au domaine professionnel.",
    },
  ],
  projets: [
    {
      titre: "Projet professionnel",
      role: "Rôle dans le projet",
      contexte: "Contexte du projet",
      technologies: "Outils ou technologies utilisés",
      lien: `${site}/projet`,
      ...period("01/2023", "06/2023"),
      description: "<p>Décrivez brièvement le besoin, votre contribution et le résultat obtenu.</p>",
    },
  ],
  references: [
    {
      nom: "Nom de la référence",
      poste: "Fonction",
      espace: "Entreprise ou organisation",
      email: "reference@example.com",
      telephone,
      relation: "Relation professionnelle",
    },
  ],
  benevolats: [
    {
      organisation: "Organisation",
      role: "Rôle bénévole",
      ...period("01/2021", "12/2021"),
      description: "<p>Décrivez la mission ou la contribution réalisée.</p>",
    },
  ],
  publications: [
    {
      titre: "Titre de la publication",
      editeur: "Éditeur ou support",
      lien: `${site}/publication`,
      ...day,
      description: "<p>Résumé ou contexte de la publication.</p>",
    },
  ],
  realisations: [
    {
      titre: "Réalisation professionnelle",
      resultat: "Résultat obtenu",
      ...day,
      description: "<p>Décrivez une réalisation significative.</p>",
    },
  ],
  prixDistinctions: [
    {
      titre: "Prix ou distinction",
      organisme: "Organisme",
      ...day,
      description: "<p>Contexte ou motif de la distinction.</p>",
    },
  ],
  portfolio: [
    { label: "Portfolio professionnel", type: "site", url: `${site}/portfolio` },
    { label: "Profil professionnel", type: "linkedin", url: `${site}/profil` },
  ],
  footer: "<p>Informations complémentaires ou mention de fin de CV.</p>",
  signatureImage: "",
  signatureOptions: {
    position: "right",
    placement: "section-end",
    showInterestedLabel: true,
    interestedLabel: "Le candidat",
    showNameBelow: true,
  },
  sectionsPersonnalisees: [
    {
      id: "section-personnalisee",
      titre: "Section personnalisée",
      contenu: "<p>Ajoutez ici une information complémentaire propre à votre parcours.</p>",
    },
  ],
};

/** A CV that shows every section of a model, each with a text that says what goes there. */
export const buildDemoCv = (modelId: string): Cv => ({
  id: `demo-${modelId}`,
  modelCv: assertCvModelId(modelId),
  content: demoCvContent,
  render: getModelDefaultRender(modelId),
  layout: { ...buildModelDefaultLayout(modelId, allCvSections), sectionsActives: [...allCvSections] },
});

/**
 * The two texts that differ between a letter and a job request; the rest of the wording is common.
 * The keys must cover every document type, because `buildDemoDocument` indexes this object with
 * the type. At run time a missing key would spread `undefined`, which adds nothing and leaves the
 * blank record's own subject and introduction in place.
 */
const openings = {
  lettre: {
    objet: "Candidature au poste recherché",
    introduction: "Je souhaite vous proposer ma candidature et mettre mon expérience au service de votre équipe.",
  },
  demande: {
    objet: "Demande d’emploi",
    introduction: "J’ai l’honneur de vous soumettre ma demande d’emploi au sein de votre espace.",
  },
};

/**
 * Unlike the demo CV, the result is built anew at each call, with its own `contenu` object. It is
 * a draft, ready for the letter definition.
 */
export const buildDemoDocument = (type: TasmioDocumentType, model: string): TasmioDocumentDraft => {
  // Starting from a complete blank record means that fields not named below keep the values given
  // at creation, and that `model` reaches the record without being set again here.
  const blank = createDocumentWithoutCv(type, model, getDocumentTypeLabel(type));
  // The order of the spreads matters, since the last value wins: blank fields first, then the
  // opening for the type, then the common texts. For "demande", `objet` ends up as "Demande
  // d’emploi" whatever the blank record held. The date is the word "Date", a placeholder like the
  // others, and not a calendar date.
  const contenu = {
    ...blank.contenu,
    ...openings[type],
    expediteurNom: "Prénom Nom",
    expediteurAdresse: "Adresse",
    expediteurTelephone: telephone,
    expediteurEmail: email,
    destinataireNom: "Responsable du recrutement",
    destinataireEntreprise: "Entreprise",
    ville: "Ville",
    date: "Date",
    corps:
      "Mon parcours m’a permis de développer une méthode de travail rigoureuse, un sens des responsabilités et une réelle capacité d’adaptation.",
    conclusion: "Je serais heureux de pouvoir vous présenter plus précisément ma motivation lors d’un entretien.",
    signatureNom: "Prénom Nom",
  };
  // Replaces `contenu` as a whole in a new object, so the spread of `blank.contenu` above is what
  // preserves its remaining fields.
  return { ...blank, contenu };
};
