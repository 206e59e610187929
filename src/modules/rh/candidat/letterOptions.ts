import { letterDetails } from "@/documents/letters/letterDetails";
import type { RhCandidateDocuments } from "../records/application";

type Letter = RhCandidateDocuments["letters"][number];

const partsOf = (letter: Letter) => [letter.title || `Lettre n° ${letter.id}`, ...letterDetails(letter)];

/** Each label begins with what the fewest letters share: on a phone, the closed field shows only its beginning. */
export const letterOptions = (letters: readonly Letter[]) => {
  const parts = letters.flatMap(partsOf);
  const timesUsed = (part: string) => parts.filter((other) => other === part).length;
  return letters.map((letter) => ({
    value: letter.id,
    label: partsOf(letter)
      .sort((one, other) => timesUsed(one) - timesUsed(other))
      .join(" · "),
  }));
};
