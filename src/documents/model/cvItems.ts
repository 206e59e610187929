/*
 * Brings the differently shaped records of the CV's list sections to one shape. For each section,
 * itemFields picks the stored fields that serve as title, subtitle, meta, description and link,
 * and projectComplexItem turns them into text. toDatedItems then gives the result the field names
 * of a dated entry. Sections that are already dated skip this projection and are just filtered for
 * items with content.
 */
import { wordOf } from "@/core/values/words";
import { type CvDatedItem, portfolioTypeWords } from "../records/cv";
import { itemHasContent, parseRecordList, sectionPlainText } from "../records/sectionContent";
import { isDatedSection } from "../records/sectionKeys";
import { joinFilled } from "./cvText";
import { escapeHtml } from "./escapeHtml";

type Item = Record<string, unknown>;

/** The common shape of any list item, without its dates. `description` is HTML, the rest plain text. */
export type ProjectedItem = { title: string; subtitle: string; meta: string; description: string; link: string };

/**
 * A missing description becomes empty text. Any other value that isn't a string throws, so that a
 * malformed record isn't printed as "[object Object]".
 */
export const sectionDescription = (value: unknown) => {
  if (value === null || value === undefined) return "";
  if (typeof value !== "string") throw new Error("La description de la section TASMIO est invalide.");
  return value;
};

/**
 * Values without text leave no stray separator: "Lycée", an empty text and "Lyon" give "Lycée -
 * Lyon".
 */
export const joinPlainTexts = (values: unknown[]) => joinFilled(values.map(sectionPlainText), " - ");

type ItemFields = { title: unknown; subtitle: unknown[]; meta?: unknown[]; description?: unknown; link?: unknown };

/**
 * The values stay raw here, hence `unknown`. A section leaves out the fields it has no source for,
 * and projectComplexItem supplies the empty list or passes on undefined.
 */
const itemFields = (section: string, item: Item): ItemFields => {
  const { titre: title, description, lien: link } = item;
  switch (section) {
    case "projets":
      return { title, subtitle: [item.role], meta: [item.contexte, item.technologies], description, link };
    case "references":
      return {
        title: item.nom,
        subtitle: [item.poste, item.espace],
        meta: [item.email, item.telephone, item.relation],
      };
    case "benevolats":
      return { title: item.organisation, subtitle: [item.role], description };
    case "publications":
      return { title, subtitle: [item.editeur], description, link };
    case "realisations":
      return { title, subtitle: [item.resultat], description };
    case "prixDistinctions":
      return { title, subtitle: [item.organisme], description };
    case "portfolio":
      // The stored type goes through a word table, so the subtitle shows its wording and not the
      // key itself.
      return { title: item.label, subtitle: [wordOf(portfolioTypeWords, sectionPlainText(item.type))], link: item.url };
    default:
      // Sections without a case of their own use the place and the town as their subtitle.
      return { title, subtitle: [item.lieu, item.ville], description };
  }
};

export const projectComplexItem = (section: string, item: Item): ProjectedItem => {
  const { title, subtitle, meta = [], description, link } = itemFields(section, item);
  return {
    title: sectionPlainText(title),
    subtitle: joinPlainTexts(subtitle),
    meta: joinPlainTexts(meta),
    description: sectionDescription(description),
    link: sectionPlainText(link),
  };
};

const filledItems = (list: unknown) => parseRecordList(list).filter(itemHasContent);

/** Gives every list section the shape of the dated ones, so that one item layout serves them all. */
export const toDatedItems = (section: string, list: unknown): CvDatedItem[] => {
  if (isDatedSection(section)) return filledItems(list);
  return filledItems(list).map((item) => {
    // The order of the spread below matters. The start date stands before `...item`, so an entry's
    // own start fields win; the projected texts stand after it and replace raw fields of the same
    // name. An entry of "benevolats" thus shows its organisation as `titre` and its role as
    // `lieu`. The link is plain text, so it is escaped before it joins the HTML description as a
    // last paragraph.
    const { title, subtitle, meta, description, link } = projectComplexItem(section, item);
    return {
      // A single date is the start of a period without an end.
      debutJour: sectionPlainText(item.dateJour),
      debutMois: sectionPlainText(item.dateMois),
      debutAnnee: sectionPlainText(item.dateAnnee),
      ...item,
      titre: title,
      lieu: subtitle,
      ville: meta,
      description: link ? `${description}<p>${escapeHtml(link)}</p>` : description,
    };
  });
};
