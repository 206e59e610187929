/*
 * Hands each field's check to checkField in a fixed order: name, address, phone, time zone,
 * currency. The address is the one value taken from lieuPrincipal.
 */
import type { EspaceCreationRequest } from "@/core/records/espaceRequests";
import { checkField } from "@/workspace/administration/checkField";
import { requireTrimmedText } from "@/workspace/administration/requireTrimmedText";

/** Throws the first thing that the person must mend, under the name of its field. */
export const validateEspaceCreationRequest = (request: EspaceCreationRequest) => {
  const { nom, telephone, fuseauHoraire, devise, lieuPrincipal } = request;
  checkField("nom", () => requireTrimmedText(nom, "Le nom"));
  checkField("adresse", () => requireTrimmedText(lieuPrincipal.adresse ?? "", "L’adresse"));
  checkField("telephone", () => requireTrimmedText(telephone, "Le numéro de téléphone"));
  checkField("fuseauHoraire", () => requireTrimmedText(fuseauHoraire, "Le fuseau horaire"));
  checkField("devise", () => {
    requireTrimmedText(devise, "La devise");
    // Only the shape is tested: MGA passes, while mga and MGAA are refused. The anchors keep
    // longer texts out.
    if (!/^[A-Z]{3}$/.test(devise)) throw new Error("La devise doit être un code ISO de trois lettres.");
  });
};
