/*
 * Filters places by one search text, compared in lower case under French rules; the parts of the
 * text are not searched separately.
 */
import type { Lieu } from "@/core/records/lieu";

const lowerCase = (text: string) => text.toLocaleLowerCase("fr");

/** The places whose name, code, address or contact holds the text. */
export const searchLieux = (lieux: Lieu[], search: string) => {
  // A search of spaces alone becomes "" and keeps every place.
  const wanted = lowerCase(search.trim());
  return lieux.filter(
    ({ nom, code, adresse, adresseLigne2, codePostal, ville, region, pays, responsableNom }) =>
      wanted === "" ||
      [nom, code, adresse, adresseLigne2, codePostal, ville, region, pays, responsableNom].some(
        (text) => text !== null && lowerCase(text).includes(wanted),
      ),
  );
};
