import { isPlainObject } from "@/core/values/isPlainObject";
import { type CommercialModule, commercialStatusLabel } from "../records/workflow";

const fieldNames: Record<string, string> = {
  partnerId: "le tiers",
  documentDate: "la date",
  validUntil: "l’échéance",
  notes: "les notes",
};

/** Names a part of a quote or an invoice by its place in the form's content, such as "notes" or "lines.2". */
export const describeDocumentPart = (path: string, value: unknown) => {
  if (fieldNames[path]) return fieldNames[path];
  return isPlainObject(value) ? `la ligne « ${value.description} »` : "une ligne retirée";
};

/** Why what was being typed can't be saved any more: somebody else has confirmed, issued, cancelled or deleted it. */
export const describeClosing = (module: CommercialModule, status: string) =>
  `Ce document est passé à l’état « ${commercialStatusLabel(module, status)} » entre-temps et ne peut plus être modifié. Vos dernières modifications ne sont pas enregistrées.`;
export const deletedMessage =
  "Quelqu’un a supprimé ce document entre-temps. Votre texte reste affiché, mais il ne peut plus être enregistré.";
