/*
 * Checks a request for suggestions on one CV section and lists what that section already holds as
 * normalised keys. Comparing keys instead of texts lets case and spacing differ: "Travail  en
 * équipe " and "travail en équipe" share one key.
 */
import * as v from "valibot";
import { recordId } from "@/core/records/inputs";
import { parseListValue, parseRecordList, sectionPlainText } from "@/documents/records/sectionContent";

const suggestionSections = ["profil", "competences", "qualites", "centreInterets", "langues"] as const;
export type SuggestionSection = (typeof suggestionSections)[number];

export const cvSuggestionsInput = v.object({
  cvId: recordId(),
  section: v.picklist(suggestionSections),
  previousSuggestions: v.array(v.string()),
});
export type CvSuggestionsInput = v.InferOutput<typeof cvSuggestionsInput>;

/** Two texts with the same key are the same proposal. */
export const suggestionKey = (text: string) => text.toLocaleLowerCase("fr").replace(/\s+/g, " ").trim();

/** The keys of what a section already holds. */
export const presentSuggestionKeys = (section: SuggestionSection, content: Record<string, unknown>) => {
  // The stored shape depends on the section: the profile is one text and gives a single key,
  // languages are records compared by `nom`, and the others are lists. Entries that aren't text
  // are left out before a key is made.
  const stored = content[section];
  if (section === "profil") return [suggestionKey(sectionPlainText(stored))];
  const entries = section === "langues" ? parseRecordList(stored).map(({ nom }) => nom) : parseListValue(stored);
  return entries.filter((entry) => typeof entry === "string").map(suggestionKey);
};
