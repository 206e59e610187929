import type { TasmioDocument } from "@/documents/records/tasmioDocument";
import type { StepFillStats } from "../editor/SectionList";
import { type DocumentStep, type LetterField, readLetterField } from "./letterFields";

const statsOf = (texts: readonly string[]): StepFillStats => {
  const filled = texts.filter((text) => text.trim()).length;
  return { total: texts.length, filled, done: filled === texts.length };
};

/** Until the document exists, only the fields of the creation screen count. */
export const letterFillStats = (
  document: TasmioDocument | null,
  creationTexts: readonly string[],
): Partial<Record<DocumentStep, StepFillStats>> => {
  if (!document) return { document: statsOf(creationTexts) };
  const count = (...fields: LetterField[]) => statsOf(fields.map((field) => readLetterField(document, field)));
  return {
    document: count("document"),
    expediteur: count("expediteurNom", "expediteurAdresse", "expediteurTelephone", "expediteurEmail"),
    destinataire: count("destinataireNom", "destinataireEntreprise", "destinataireAdresse"),
    redaction: count("objet", "introduction", "corps", "conclusion", "formulePolitesse"),
  };
};
