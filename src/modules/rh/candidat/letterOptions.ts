import { letterDetails } from "@/documents/letters/letterDetails";
import type { RhCandidateDocuments } from "../records/application";

/** The title, which most share, comes last: on a phone, the closed field shows only the beginning. */
export const letterOptions = (letters: RhCandidateDocuments["letters"]) =>
  letters.map((letter) => ({
    value: letter.id,
    label: [...letterDetails(letter), letter.title || `Lettre n° ${letter.id}`].join(" · "),
  }));
