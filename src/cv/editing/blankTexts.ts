import type { CvContent } from "@/documents/records/cv";
import { parseListValue } from "@/documents/records/sectionContent";
import { tagSections } from "@/documents/records/sectionKeys";

// The empty fields of a list of texts belong to the page that shows them: if they were saved, two people would each fill
// the same one.

const textLists = [...tagSections, "telephones"] as const;

type Content = Partial<CvContent>;

const isBlank = (text: unknown) => typeof text === "string" && !text.trim();

const withTextLists = <Saved extends Content>(
  content: Saved,
  change: (texts: unknown[], key: string) => unknown[],
) => ({
  ...content,
  ...Object.fromEntries(
    textLists.flatMap((key) => (Array.isArray(content[key]) ? [[key, change(content[key], key)]] : [])),
  ),
});

export const withoutBlankTexts = <Saved extends Content>(content: Saved) =>
  withTextLists(content, (texts) => texts.filter((text) => !isBlank(text)));

/** The content with the empty fields of the page, after those that are filled. */
export const withBlankTextsOf = <Saved extends Content>(content: Saved, shown: Content = {}) =>
  withTextLists(content, (texts, key) => [...texts, ...parseListValue(shown[key]).filter(isBlank)]);
