import type { JsonObject } from "@/core/records/json";
import { formatDateParts } from "@/documents/model/cvDates";

/** What says by itself what it is. The first that an item has names it. */
const factKeys = [
  ...["titre", "nom", "label", "role", "poste", "lieu"],
  ...["organisation", "espace", "editeur", "organisme", "ville", "value"],
];
const dateKeys = ["debut", "fin", "date"].flatMap((name) => ["Jour", "Mois", "Annee"].map((part) => name + part));
const readKeys = ["id", ...factKeys, ...dateKeys, "finAujourdHui", "niveau", "mode", "text"];

/** A job, a degree or a language of a CV: its title, then where, when and how well. Null for an item without a title. */
export const readCvItem = (item: JsonObject) => {
  const textOf = (key: string) => {
    const value = item[key];
    return typeof value === "string" || typeof value === "number" ? String(value).trim() : "";
  };
  const [title, ...facts] = factKeys.map(textOf).filter(Boolean);
  if (!title) return null;

  const dateOf = (name: string) =>
    formatDateParts({ jour: textOf(`${name}Jour`), mois: textOf(`${name}Mois`), annee: textOf(`${name}Annee`) });
  const period = new Set([dateOf("debut"), item.finAujourdHui === true ? "en cours" : dateOf("fin")]);
  const level = Number(item.niveau) > 0 ? `niveau ${textOf("niveau")} sur 5` : "";
  facts.push([...period].filter(Boolean).join(" – "), dateOf("date"), item.mode === "text" ? textOf("text") : level);

  const isRead = (key: string) => readKeys.includes(key) && typeof item[key] !== "object";
  const rest = Object.entries(item).filter(([key, value]) => !isRead(key) && value !== "" && value !== null);
  return {
    title,
    facts: facts.filter(Boolean).join(" · "),
    /** What needs its label. */
    rest: Object.fromEntries(rest),
  };
};
