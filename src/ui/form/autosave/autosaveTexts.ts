import { ApiNetworkError } from "@/core/records/apiErrors";
import { shortenText } from "@/core/values/shortenText";
import { getErrorMessage } from "../../toasts/getErrorMessage";

/** The reason alone doesn't tell that something is unsaved. Null without an error. */
export const describeUnsaved = (error: unknown) => {
  if (!error) return null;
  if (error instanceof ApiNetworkError)
    return "Modifications non enregistrées : connexion impossible. Elles le seront dès son retour.";
  return `Modifications non enregistrées. ${getErrorMessage(error, "Le document n’a pas pu être enregistré.")}`;
};

const longestQuote = 80;

/** What somebody else wrote, when it can be read: a text, but no picture. */
const quote = (value: unknown) => {
  if (typeof value !== "string" || value.startsWith("data:")) return "";
  const text = value.replace(/<[^<>]*>/g, " ").trim();
  return text && ` (« ${shortenText(text, longestQuote)} »)`;
};

/** For what was changed elsewhere, and replaced by what this window holds. */
export const describeReplaced = (changes: { place: string; value: unknown }[]) => {
  const places = changes.map(({ place, value }) => place + quote(value)).join(", ");
  return `Modifié ailleurs entre-temps, et remplacé par votre version : ${places}.`;
};
