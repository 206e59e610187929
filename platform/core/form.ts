/*
 * Reads single fields from an untyped request body and either returns a checked value or throws an
 * error tied to the field's name. The text readers build on `optionalText`, which trims and limits
 * the length before the stricter checks run, while `choice` and `flag` compare the raw value.
 */
import { invalidField } from "./refusal";

type Body = Record<string, unknown>;

/** What a person typed into a field, trimmed; null where it was left empty. */
export const optionalText = (body: Body, field: string, longest = 1000) => {
  const value = body[field];
  // A value that isn't a string counts as empty, so a number sent for a required text is refused
  // as missing.
  const text = typeof value === "string" ? value.trim() : "";
  if (text.length > longest) throw invalidField(field, `Ce champ accepte ${longest} caractères au plus.`);
  return text || null;
};

export const requiredText = (body: Body, field: string, longest?: number) => {
  const text = optionalText(body, field, longest);
  if (!text) throw invalidField(field, "Ce champ est obligatoire.");
  return text;
};

export const requiredTelephone = (body: Body) => {
  const telephone = optionalText(body, "telephone", 64);
  if (!telephone) {
    const message = "Indiquez votre numéro de téléphone : il est nécessaire pour terminer l’inscription.";
    throw invalidField("telephone", message);
  }
  return telephone;
};

export const choice = <Value extends string>(body: Body, field: string, values: readonly Value[]) => {
  // Returns the entry from `values`, not the input, which gives the result its narrow type.
  const value = values.find((allowed) => allowed === body[field]);
  if (!value) throw invalidField(field, "Choisissez une valeur de la liste.");
  return value;
};

export const currencyCode = (body: Body, field: string) => {
  const code = requiredText(body, field);
  // Checks the form alone: "MGA" passes, "mga" and "MGAA" don't.
  if (!/^[A-Z]{3}$/.test(code)) throw invalidField(field, "Choisissez une devise de la liste.");
  return code;
};

export const flag = (body: Body, field: string) => {
  const value = body[field];
  // The texts "true" and "false" are refused too, as is a missing field.
  if (typeof value !== "boolean") throw invalidField(field, "Choisissez oui ou non.");
  return value;
};

/** An address as people have it: the platform keeps it in lower case. */
export const requiredEmail = (body: Body, field: string) => {
  const email = requiredText(body, field, 254).toLowerCase();
  if (!/^[^\s@]+@[^\s@]+\.[^\s@]{2,}$/.test(email)) throw invalidField(field, "Saisissez une adresse e-mail valide.");
  return email;
};
