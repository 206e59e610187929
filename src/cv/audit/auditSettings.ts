/*
 * Turns the address's query into checked audit settings, and settings back into a query. What is
 * written can be read again with the same result.
 */
import { type CvModelId, isCvModelId } from "@/documents/records/cvModelIds";
import { isOptionalSectionKey, optionalCvSections } from "@/documents/records/sectionKeys";
import { getAuditScenario } from "./auditScenarios";
import type { OptionalSection } from "./buildAuditCv";

export type AuditSettings = { model: CvModelId; scenario: string; sections: readonly OptionalSection[] };

/** Throws for a parameter that names nothing. */
export const readAuditSettings = (query: URLSearchParams): AuditSettings => {
  const listed = query.get("sections")?.trim();
  // A blank list must skip `split`, which would give one empty key and be refused.
  const keys = listed ? listed.split(",").map((key) => key.trim()) : [];
  const unknown = keys.find((key) => !isOptionalSectionKey(key));
  if (unknown !== undefined) throw new Error(`La section facultative du diagnostic est invalide: ${unknown}.`);

  // `??` fills in for a missing parameter only: an empty `model=` is refused.
  const model = query.get("model") ?? "classique";
  if (!isCvModelId(model)) throw new Error("Le modèle du diagnostic de pagination CV est invalide.");
  // Filtering the known sections, not the given keys, drops duplicates and restores the usual
  // order: "signature,projets" becomes projets, signature.
  return {
    model,
    scenario: getAuditScenario(query.get("scenario") ?? "short").id,
    sections: optionalCvSections.filter((key) => keys.includes(key)),
  };
};

/** The query with these settings; its other parameters stay. */
export const writeAuditSettings = (search: string, { model, scenario, sections }: AuditSettings) => {
  const query = new URLSearchParams(search);
  query.set("model", model);
  query.set("scenario", scenario);
  if (sections.length > 0) query.set("sections", sections.join(","));
  else query.delete("sections");
  return `?${query}`;
};
