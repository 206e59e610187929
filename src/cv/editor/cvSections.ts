import { isPlainObject } from "@/core/values/isPlainObject";
import { resolveActiveSections } from "@/documents/records/activeSections";
import type { Cv, CvContent } from "@/documents/records/cv";
import { normalizeCv } from "@/documents/records/normalizeCv";
import { hasVisibleText, itemHasContent, parseListValue, sectionHasContent } from "@/documents/records/sectionContent";
import { isCustomSectionKey, type KnownSectionKey, type SectionKey } from "@/documents/records/sectionKeys";
import type { StepFillStats } from "./SectionList";

export const cvSectionDescriptions: Record<KnownSectionKey, string> = {
  infos: "Identité, coordonnées, photo et informations personnelles.",
  profil: "Décrivez en quelques lignes qui vous êtes et ce que vous apportez.",
  diplomes: "Diplômes, établissements et années d’obtention.",
  formations: "Formations complémentaires et parcours d’apprentissage.",
  experiences: "Stages, petits emplois, missions… et vos responsabilités.",
  certificats: "Certificats, certifications et organismes émetteurs.",
  competences: "Compétences techniques et savoir-faire à mettre en avant.",
  langues: "Langues maîtrisées et niveaux associés.",
  qualites: "Qualités personnelles et points forts professionnels.",
  centreInterets: "Centres d’intérêt et activités personnelles pertinentes.",
  projets: "Projets professionnels, personnels ou académiques significatifs.",
  references: "Références professionnelles et personnes de contact.",
  benevolats: "Expériences associatives, bénévolat et engagement.",
  publications: "Publications, articles et travaux publiés.",
  realisations: "Réalisations concrètes et résultats marquants.",
  prixDistinctions: "Prix, distinctions et reconnaissances obtenues.",
  portfolio: "Liens vers votre portfolio, vos travaux ou vos profils professionnels.",
  signature: "Signature et contenu de bas de page du CV.",
  sectionsPersonnalisees: "Sections libres adaptées à votre parcours.",
};

/** For each item that a section counts, whether it is filled in. */
const filledItems = (content: CvContent, section: KnownSectionKey) => {
  if (section === "infos") {
    const { nom, prenom, email, titre, telephones } = content;
    return [...[nom, prenom, email, titre].map(hasVisibleText), parseListValue(telephones).some(hasVisibleText)];
  }
  if (section === "profil" || section === "signature") return [sectionHasContent(content, section)];
  const items = parseListValue(content[section]);
  // A blank language already holds a level and a mode.
  if (section === "langues") return items.map((item) => hasVisibleText(isPlainObject(item) ? item.nom : item));
  return items.map(itemHasContent);
};

/** An empty list counts as one item that is not filled in. */
export const cvSectionStats = (content: CvContent, section: KnownSectionKey): StepFillStats => {
  const items = filledItems(content, section);
  const total = Math.max(items.length, 1);
  const filled = items.filter(Boolean).length;
  return { total, filled, done: filled === total };
};

/** Switches a section on or off; what it holds is kept. The custom sections go off together. */
export const toggleCvSection = (cv: Cv, section: KnownSectionKey, isOn: boolean) => {
  const isRemoved = (key: SectionKey) =>
    key === section || (section === "sectionsPersonnalisees" && isCustomSectionKey(key));
  const toggle = (keys: SectionKey[]) =>
    isOn ? [...new Set([...keys, section])] : keys.filter((key) => !isRemoved(key));

  const sectionsActives = toggle(resolveActiveSections(cv.layout.sectionsActives, cv.content));
  return normalizeCv({
    ...cv,
    layout: { ...cv.layout, sectionsActives, ordreSection: toggle(cv.layout.ordreSection) },
  });
};
