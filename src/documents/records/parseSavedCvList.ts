/*
 * Checks a list of CVs received as unknown data and returns its entries unchanged, typed as
 * SavedCv. The first faulty entry throws, so one bad CV rejects the whole list. Missing values are
 * not filled in here; that is left to normalizeCv.
 */
import { isPositiveInteger } from "@/core/records/parseId";
import { isPlainObject } from "@/core/values/isPlainObject";
import type { StoredCv } from "./cv";
import { assertCvModelId, type CvModelId } from "./cvModelIds";

/** A CV as the server lists it: not normalised yet. */
export type SavedCv = StoredCv & { id: number; modelCv: CvModelId } & Record<"content" | "render" | "layout", object>;

function assertSavedCv(cv: unknown, position: number): asserts cv is SavedCv {
  const invalid = (subject: string) => new Error(`${subject} à la position ${position} est invalide.`);
  if (!isPlainObject(cv)) throw invalid("Le CV");
  // An id must be a positive integer, so 0 is refused.
  if (!isPositiveInteger(cv.id)) throw new Error("Un CV enregistré possède un identifiant invalide.");
  if (typeof cv.modelCv !== "string") throw invalid("Le modèle du CV");
  // The string test above comes first because this call takes a string; it throws its own message
  // for an unknown model.
  assertCvModelId(cv.modelCv);
  if (!isPlainObject(cv.content)) throw invalid("Le contenu du CV");
  if (!isPlainObject(cv.render)) throw invalid("Le style du CV");
  if (!isPlainObject(cv.layout)) throw invalid("La mise en page du CV");
}

export const parseSavedCvList = (value: unknown): SavedCv[] => {
  if (!Array.isArray(value)) throw new Error("La liste des CV ne respecte pas le contrat.");
  return value.map((cv: unknown, position) => {
    // The assertion narrows cv from unknown to SavedCv, which is what lets the next line return it
    // without a cast.
    assertSavedCv(cv, position);
    return cv;
  });
};
