import type { CvDatedItem } from "../records/cv";
import { itemHasContent, parseRecordList, sectionPlainText } from "../records/sectionContent";
import { isDatedSection } from "../records/sectionKeys";
import { joinFilled } from "./cvText";
import { escapeHtml } from "./escapeHtml";

type Item = Record<string, unknown>;

/** The common shape of any list item. `description` is HTML, the rest plain text. */
export type ProjectedItem = { title: string; subtitle: string; meta: string; description: string; link: string };

export const sectionDescription = (value: unknown) => {
  if (value === null || value === undefined) return "";
  if (typeof value !== "string") throw new Error("La description de la section TASMIO est invalide.");
  return value;
};

export const joinPlainTexts = (values: unknown[]) => joinFilled(values.map(sectionPlainText), " - ");

export const formatItemPeriod = (item: Item) =>
  joinPlainTexts([
    item.debutJour,
    item.debutMois,
    item.debutAnnee,
    ...(item.finAujourdHui === true ? ["Ce jour"] : [item.finJour, item.finMois, item.finAnnee]),
  ]);

export const formatItemDate = (item: Item) => joinPlainTexts([item.dateJour, item.dateMois, item.dateAnnee]);

type ItemFields = { title: unknown; subtitle: unknown[]; meta: unknown[]; description?: unknown; link?: unknown };

const itemFields = (section: string, item: Item): ItemFields => {
  const { titre: title, description, lien: link } = item;
  switch (section) {
    case "projets":
      return {
        title,
        subtitle: [item.role],
        meta: [item.contexte, item.technologies, formatItemPeriod(item)],
        description,
        link,
      };
    case "references":
      return {
        title: item.nom,
        subtitle: [item.poste, item.espace],
        meta: [item.email, item.telephone, item.relation],
      };
    case "benevolats":
      return { title: item.organisation, subtitle: [item.role], meta: [formatItemPeriod(item)], description };
    case "publications":
      return { title, subtitle: [item.editeur], meta: [formatItemDate(item)], description, link };
    case "realisations":
      return { title, subtitle: [item.resultat], meta: [formatItemDate(item)], description };
    case "prixDistinctions":
      return { title, subtitle: [item.organisme], meta: [formatItemDate(item)], description };
    case "portfolio":
      return { title: item.label, subtitle: [item.type], meta: [], link: item.url };
    default:
      return { title, subtitle: [item.lieu, item.ville], meta: [formatItemPeriod(item)], description };
  }
};

export const projectComplexItem = (section: string, item: Item): ProjectedItem => {
  const { title, subtitle, meta, description, link } = itemFields(section, item);
  return {
    title: sectionPlainText(title),
    subtitle: joinPlainTexts(subtitle),
    meta: joinPlainTexts(meta),
    description: sectionDescription(description),
    link: sectionPlainText(link),
  };
};

const filledItems = (list: unknown) => parseRecordList(list).filter(itemHasContent);

export const projectComplexItems = (section: string, list: unknown) =>
  filledItems(list).map((item) => projectComplexItem(section, item));

const noPeriod = {
  debutJour: "",
  debutMois: "",
  debutAnnee: "",
  finJour: "",
  finMois: "",
  finAnnee: "",
  finAujourdHui: false,
};

/** Gives every list section the shape of the dated ones, so that one item layout serves them all. */
export const toDatedItems = (section: string, list: unknown): CvDatedItem[] => {
  if (isDatedSection(section)) return filledItems(list);
  return projectComplexItems(section, list).map(({ title, subtitle, meta, description, link }) => ({
    ...noPeriod,
    titre: title,
    lieu: subtitle,
    ville: joinFilled([meta, link], " - "),
    description: link ? `${description}<p>${escapeHtml(link)}</p>` : description,
  }));
};
