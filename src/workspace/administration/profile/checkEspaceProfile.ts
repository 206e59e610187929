/*
 * Checks name, phone and currency in that order, each inside checkField under its own field name.
 */
import type { EspaceProfileChanges } from "@/core/records/espaceRequests";
import { checkField } from "../checkField";
import { requireTrimmedText } from "../requireTrimmedText";

/** Refuses the first thing that the person must mend. */
export const checkEspaceProfile = ({ nom, telephone, devise }: Omit<EspaceProfileChanges, "lieuPrincipalId">) => {
  checkField("nom", () => requireTrimmedText(nom, "Le nom"));
  checkField("telephone", () => requireTrimmedText(telephone, "Le téléphone"));
  checkField("devise", () => {
    requireTrimmedText(devise, "La devise");
    // Exactly three capitals: "EUR" passes, while "eur" and "EURO" are refused. An empty value has
    // already been refused above.
    if (!/^[A-Z]{3}$/.test(devise)) throw new Error("La devise doit être un code ISO de trois lettres.");
  });
};
