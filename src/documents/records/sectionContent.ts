/*
 * Decides whether a section of a CV holds anything worth showing, and finds the value behind a
 * section key. Values are reduced to plain text by sectionPlainText, lists are read through
 * parseListValue, and sectionHasContent picks the rule that fits the key. Custom sections sit
 * together in one list of the content, so their keys are turned back into ids to find them.
 * Nothing here changes the content.
 */
import { isPlainObject } from "@/core/values/isPlainObject";
import type { CvContent, CvCustomSection, CvLanguage } from "./cv";
import { withoutRichTextTags } from "./richTextTags";
import {
  type CustomSectionKey,
  customSectionIdOf,
  customSectionPrefix,
  identityFieldKeys,
  isCustomSectionKey,
  isTagSection,
} from "./sectionKeys";

type Content = Partial<CvContent> | null | undefined;

/** The text without its tags, on one line. */
export const sectionPlainText = (value: unknown): string => {
  if (value === null || value === undefined) return "";
  if (typeof value === "number") return String(value);
  if (typeof value !== "string") throw new Error("Le texte de la section TASMIO est invalide.");
  // Tags become spaces so that "<p>a</p><p>b</p>" gives "a b" and not "ab". &nbsp; is replaced
  // before &amp;, so that a typed "&amp;nbsp;" ends as the visible text "&nbsp;" instead of
  // vanishing.
  return withoutRichTextTags(value)
    .replace(/&nbsp;/gi, " ")
    .replace(/&amp;/gi, "&")
    .replace(/\s+/g, " ")
    .trim();
};

/**
 * Booleans are turned away first because sectionPlainText throws on them, as it does on objects.
 * The number 0 counts as visible text.
 */
export const hasVisibleText = (value: unknown) => typeof value !== "boolean" && sectionPlainText(value) !== "";

/** A list, or the JSON text of one as older records hold it. Anything else is an empty list. */
export const parseListValue = (value: unknown): unknown[] => {
  if (Array.isArray(value)) return value;
  if (typeof value !== "string" || !value.trim()) return [];
  try {
    const parsed: unknown = JSON.parse(value);
    return Array.isArray(parsed) ? parsed : [];
  } catch {
    return [];
  }
};

/** The entries of a list that are objects. */
export const parseRecordList = (value: unknown) => parseListValue(value).filter(isPlainObject);

/** Keys that a new item already holds before the person has typed anything. */
const presetItemKeys = ["id", "finAujourdHui", "type"];

/**
 * Lists are searched one level deep. Other objects, and null, count as empty without reaching
 * sectionPlainText, which would throw on an object.
 */
const fieldHasContent = (value: unknown) =>
  Array.isArray(value) ? value.some(hasVisibleText) : typeof value !== "object" && hasVisibleText(value);

/**
 * { id: 3, finAujourdHui: true } is empty because both keys are preset, while { debutAnnee: 2020 }
 * has content.
 */
export const itemHasContent = (item: unknown) =>
  typeof item === "object" && item !== null
    ? Object.entries(item).some(([key, value]) => !presetItemKeys.includes(key) && fieldHasContent(value))
    : hasVisibleText(item);

export const isNamedLanguage = (entry: unknown): entry is CvLanguage =>
  isPlainObject(entry) && typeof entry.nom === "string" && entry.nom.trim() !== "";

export const listHasContent = (value: unknown) => parseListValue(value).some(itemHasContent);

/**
 * For a custom field only its value counts: one that has just a label leaves the section empty.
 */
export const infosHasContent = (content: Content) =>
  identityFieldKeys.some((key) => hasVisibleText(content?.[key])) ||
  parseListValue(content?.telephones).some(hasVisibleText) ||
  parseRecordList(content?.champsPersonnalises).some(({ value }) => hasVisibleText(value));

const isCustomSection = (entry: unknown): entry is CvCustomSection => isPlainObject(entry) && hasVisibleText(entry.id);

export const listCustomSections = (content: Content) =>
  parseListValue(content?.sectionsPersonnalisees).filter(isCustomSection);

export const customSectionKeys = (content: Content) =>
  listCustomSections(content).map(({ id }): CustomSectionKey => `${customSectionPrefix}${id}`);

/**
 * Ids are compared as text because a key is text: the id 0 matches "customSection:0". If two
 * entries share an id, the first one is found.
 */
export const findCustomSection = (content: Content, key: string) =>
  listCustomSections(content).find(({ id }) => String(id) === customSectionIdOf(key)) ?? null;

export const getSectionValue = (content: Content, key: string): unknown =>
  isCustomSectionKey(key) ? findCustomSection(content, key) : content?.[key];

export const sectionHasContent = (content: Content, key: string): boolean => {
  if (isCustomSectionKey(key)) return hasVisibleText(findCustomSection(content, key)?.contenu);
  // Entries here are plain texts, so an object in the list makes sectionPlainText throw.
  if (isTagSection(key)) return parseListValue(content?.[key]).some(hasVisibleText);
  switch (key) {
    case "infos":
      return infosHasContent(content);
    case "profil":
      return hasVisibleText(content?.profil);
    case "signature":
      // The signature has no field of its own name: its content lies in footer and signatureImage.
      return hasVisibleText(content?.footer) || hasVisibleText(content?.signatureImage);
    case "langues":
      // The name alone decides, so a language with only a level is not shown.
      return parseRecordList(content?.langues).some(({ nom }) => hasVisibleText(nom));
    case "sectionsPersonnalisees":
      return listCustomSections(content).some(({ contenu }) => hasVisibleText(contenu));
    default:
      return listHasContent(content?.[key]);
  }
};
