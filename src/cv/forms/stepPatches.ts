/*
 * Turns the form data of one step into a partial CV, ready to be spread over a stored one.
 * `stepDataToCvContent` drops blank optional fields and mostly leaves list items as parsed.
 * `stepDataToSectionPatch` also writes emptied fields and gives list items their full shape, and
 * hands the sections it has no rule for to the first function. Neither changes the data it
 * receives.
 */
import { type CvContent, defaultSignatureOptions } from "@/documents/records/cv";
import { parseListValue } from "@/documents/records/sectionContent";
import { isComplexSection, isDatedSection, isTagSection } from "@/documents/records/sectionKeys";
import { flatKeysOf, readCustomFields, unnamedFieldLabel } from "./customFields";
import { type CvStepData, textOf } from "./cvStepData";
import { emptyDatedItem, readLanguage, recordOf } from "./sections/listItems";
import { optionalInfoFields } from "./steps/optionalInfoFields";

type ContentPatch = Partial<CvContent>;

const mainInfoKeys = ["nom", "prenom", "email", "titre", "adresse", "postal", "ville", "photo"];
const optionalInfoKeys = optionalInfoFields.map(({ key }) => key);

/**
 * A missing or null value becomes "", so the key is still in the patch and overwrites what was
 * stored. False and 0 pass unchanged.
 */
const pick = (data: CvStepData, keys: string[]): ContentPatch =>
  Object.fromEntries(keys.map((key) => [key, data[key] ?? ""]));

const listPatch = (data: CvStepData, key: string, readItem = (item: unknown) => item): ContentPatch => ({
  [key]: parseListValue(data[key]).map(readItem),
});

/** The fields of one step as the CV stores them: the step data of a section beside the preview. */
export const stepDataToCvContent = (step: string, data: CvStepData): ContentPatch => {
  if (isTagSection(step) || isDatedSection(step) || isComplexSection(step)) return listPatch(data, step);
  switch (step) {
    case "infos": {
      // A boolean counts as filled even when false; text must hold more than spaces. A key left
      // out here doesn't touch the stored value.
      const filledKeys = optionalInfoKeys.filter((key) => typeof data[key] === "boolean" || textOf(data[key]).trim());
      const fields = readCustomFields(data);
      return {
        ...pick(data, [...mainInfoKeys, ...filledKeys]),
        ...listPatch(data, "telephones"),
        ...(data.champsPersonnalises && { champsPersonnalises: fields, ...flatKeysOf(fields) }),
      };
    }
    case "profil":
      return pick(data, ["profil"]);
    case "langues":
      return listPatch(data, step, readLanguage);
    case "signature":
      return {
        ...pick(data, ["footer", "signatureImage"]),
        signatureOptions: data.signatureOptions ?? defaultSignatureOptions,
      };
    case "sectionsPersonnalisees":
      return listPatch(data, step);
    default:
      return {};
  }
};

/** What is saved after a change in the section edited beside the preview. Emptied fields are part of it. */
export const stepDataToSectionPatch = (section: string | null, data: CvStepData): ContentPatch => {
  if (!section) return {};
  if (isTagSection(section)) return listPatch(data, section, textOf);
  if (isComplexSection(section)) return listPatch(data, section, recordOf);
  if (isDatedSection(section))
    return listPatch(data, section, (item) => {
      // The order matters: stored values win over the blanks, keys outside the blanks are kept,
      // and the flag is made a real boolean last.
      const stored = recordOf(item);
      return { ...emptyDatedItem, ...stored, finAujourdHui: Boolean(stored.finAujourdHui) };
    });
  if (section === "sectionsPersonnalisees")
    return listPatch(data, section, (item) => ({ id: "", titre: "", contenu: "", ...recordOf(item) }));
  if (section !== "infos") return stepDataToCvContent(section, data);

  // Keys are chosen by presence, not by content, so `sexe: ""` is saved as emptied. The prefix
  // also catches flat keys such as `custom_2_label`.
  const heldKeys = Object.keys(data).filter((key) => optionalInfoKeys.includes(key) || key.startsWith("custom_"));
  // Only the entries get the fallback label. The flat keys go out as they are, so an emptied label
  // can still be told from a typed one.
  const fields = readCustomFields(data).map((field) => ({ ...field, label: field.label || unnamedFieldLabel }));
  return {
    ...pick(data, [...mainInfoKeys, ...heldKeys]),
    ...listPatch(data, "telephones"),
    ...(data.champsPersonnalises && { champsPersonnalises: fields }),
  };
};
