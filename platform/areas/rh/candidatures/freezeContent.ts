import { toPlainText } from "@platform/core/http/markupText";
import { Refusal } from "@platform/core/refusal";
import type { Store } from "@platform/core/store";
import type { JsonValue } from "@/core/records/json";
import { isPlainObject } from "@/core/values/isPlainObject";
import { joinFilled, languageDisplayText } from "@/documents/model/cvText";
import type { CvLanguage } from "@/documents/records/cv";
import { isNamedLanguage, parseListValue } from "@/documents/records/sectionContent";
import { letterSignatureOptionsPrefix } from "@/documents/records/tasmioDocument";

/** What the editors write as rich text; every other text is plain, whatever it looks like. */
const richTextKeys = [
  "profil",
  "footer",
  "description",
  "contenu",
  "introduction",
  "corps",
  "conclusion",
  "formulePolitesse",
];
/** What says nothing to a reader. */
const technicalKeys = ["id", "signatureOptions"];

/**
 * A copy of a CV's or a letter's content for the recruiter: its pictures are in the copy itself, its rich text is plain
 * text, and what was left empty is left out.
 */
export const freezeContent = (store: Store, value: unknown, key = ""): JsonValue => {
  if (key === "langues")
    return freezeContent(store, parseListValue(value).filter(isNamedLanguage).map(describeLanguage));
  if (Array.isArray(value)) return value.map((item) => freezeContent(store, item)).filter(isFilled);
  if (isPlainObject(value)) {
    const entries = Object.entries(value).filter(([name]) => !technicalKeys.includes(name));
    return Object.fromEntries(
      entries
        .map(([name, part]) => [name, freezeContent(store, part, name)] as const)
        .filter(([, part]) => isFilled(part)),
    );
  }
  if (typeof value === "string") return freezeText(store, value, key);
  return typeof value === "number" || typeof value === "boolean" ? value : null;
};

const describeLanguage = (language: CvLanguage) => joinFilled([language.nom, languageDisplayText(language)], " — ");

const mostTextBytes = 200_000;
const mostValues = 5000;

/** The recruiter has to read all of it but its pictures, which weigh more. */
export const refuseEndlessText = (documents: JsonValue) => {
  let values = 0;
  const texts = JSON.stringify(documents, (_key, value) => {
    values += 1;
    return typeof value === "string" && value.startsWith("data:image/") ? "" : value;
  });
  if (Buffer.byteLength(texts) > mostTextBytes || values > mostValues)
    throw new Refusal(
      400,
      "invalidPayload",
      "Votre CV et votre lettre sont trop longs pour être transmis : raccourcissez-les.",
    );
};

const isFilled = (value: JsonValue) =>
  value !== null && value !== "" && value !== false && (typeof value !== "object" || Object.keys(value).length > 0);

const freezeText = (store: Store, text: string, key: string) => {
  if (text.startsWith(letterSignatureOptionsPrefix)) return "";
  if (richTextKeys.includes(key) && /<\/?[a-z][^<>]*>/i.test(text)) return toPlainText(text);
  const picture = /^tasmio\/[\w-]+\.\w+$/.test(text) && store.files.get(`image/${text}`);
  const copy = picture ? `data:${picture.type};base64,${picture.content.toString("base64")}` : text;
  // The recruiter would read any other picture as a text of many pages.
  return /^data:image\/(?!(png|jpeg|webp);base64,)/.test(copy) ? "" : copy;
};
