/*
 * Flattens a stored CV into a list of labelled parts, each with a key, a label and the text a
 * person would read. Plain fields, phones, custom fields, tags, languages, dated and complex items
 * and custom sections all become text, and those that come out empty are dropped. Pictures and the
 * look follow with a null text and their raw value instead. Rich text passes through
 * `readableText`, which needs a browser's DOMParser.
 */
import { joinFilled, joinTelephones, languageDisplayText } from "@/documents/model/cvText";
import type { CvContent, StoredCv } from "@/documents/records/cv";
import { escapeStrayBrackets } from "@/documents/records/richTextTags";
import { isNamedLanguage, parseListValue, parseRecordList } from "@/documents/records/sectionContent";
import { complexSections, datedSections, defaultSectionTitles, tagSections } from "@/documents/records/sectionKeys";
import type { DocumentPart } from "@/ui/form/autosave/keptParts";
import { readCustomFields } from "../forms/customFields";
import { textOf } from "../forms/cvStepData";
import { complexSectionForms, datedSectionFields, datedSectionLabels, itemSummary } from "../forms/sections/itemForms";
import { optionalInfoFields } from "../forms/steps/optionalInfoFields";

/**
 * The order of the keys is the order of the parts. `footer` and `profil` are read from the content
 * like the others, so a key added here must be a field of the content.
 */
const fieldLabels = {
  nom: "Nom",
  prenom: "Prénom",
  titre: "Titre",
  email: "Email",
  adresse: "Adresse",
  postal: "Code postal",
  ville: "Ville",
  ...Object.fromEntries(optionalInfoFields.map(({ key, label }) => [key, label])),
  profil: "Profil",
  footer: "Texte du bas de page",
};
const pictureLabels = { photo: "Photo", signatureImage: "Signature" };

/** A rich text without its markup, a line for each paragraph. */
export const readableText = (value: unknown) =>
  textOf(value)
    .split(/<br[^<>]*>|<\/(?:p|li|div)>/i)
    .map((line) => new DOMParser().parseFromString(escapeStrayBrackets(line), "text/html").body.textContent.trim())
    .filter(Boolean)
    .join("\n");

/**
 * Built once when the module loads: dated sections take their label from the item, such as one
 * experience, and complex sections from the title of the section.
 */
const itemForms = [
  ...datedSections.map((section) => ({
    section,
    label: datedSectionLabels[section].itemLabel,
    fields: datedSectionFields(section),
  })),
  ...complexSections.map((section) => ({
    section,
    label: defaultSectionTitles[section],
    fields: complexSectionForms[section].fields,
  })),
];

/**
 * Gives one part for each item rather than one for each section, so two experiences are two
 * entries with the same label and different keys.
 */
const listItems = (content: Partial<CvContent>) =>
  itemForms.flatMap(({ section, label, fields }) => {
    // A field without a `kind` counts as text. Periods, dates and rich texts are kept out of the
    // summary, and the description is added on its own below.
    const names = fields.flatMap(({ kind = "text", name }) =>
      ["period", "date", "rich"].includes(kind) ? [] : [name],
    );
    return parseRecordList(content[section]).map((item, position) => {
      const text = joinFilled([itemSummary(names, item, position), readableText(item.description)], "\n");
      // An item without an id is keyed by its index, such as "experiences.0", so that key follows
      // the place in the list and not the item.
      return { key: `${section}.${item.id ?? position}`, label, text };
    });
  });

/** What a CV says, as a person reads it. */
export const listCvParts = ({ modelCv, content, render, layout }: StoredCv): DocumentPart[] => {
  const saved = content ?? {};
  const texts = [
    ...Object.entries(fieldLabels).map(([key, label]) => ({ key, label, text: readableText(saved[key]) })),
    { key: "telephones", label: "Téléphone", text: joinTelephones(saved.telephones) },
    ...readCustomFields(saved).map(({ id, label, value }) => ({ key: id, label, text: value })),
    ...tagSections.map((key) => ({
      key,
      label: defaultSectionTitles[key],
      text: joinFilled(parseListValue(saved[key]).map(textOf), "\n"),
    })),
    {
      key: "langues",
      label: defaultSectionTitles.langues,
      text: parseListValue(saved.langues)
        .filter(isNamedLanguage)
        .map((language) => joinFilled([language.nom, languageDisplayText(language)], " : "))
        .join("\n"),
    },
    ...listItems(saved),
    ...parseRecordList(saved.sectionsPersonnalisees).map(({ id, titre, contenu }) => ({
      key: `section.${id}`,
      label: textOf(titre) || "Section personnalisée",
      text: readableText(contenu),
    })),
  ].filter(({ text }) => text);
  // Added after the filter on `text`, which would drop them for their null text. A picture that
  // isn't set gives no part.
  const pictures = Object.entries(pictureLabels)
    .filter(([key]) => saved[key])
    .map(([key, label]) => ({ key, label, text: null, value: saved[key] }));
  const look = { modelCv, render, layout, signature: saved.signatureOptions };
  // The look is listed even when the CV has no content, so the result is never empty.
  return [...texts, ...pictures, { key: "look", label: "Mise en page", text: null, value: look }];
};
