/*
 * Checks what the server answers for a PDF and the name a file is saved under. Each function
 * returns the value it accepts and throws a French sentence otherwise, so callers can use the
 * result as it is.
 */
import { isPlainObject } from "@/core/values/isPlainObject";
import { isSafePdfFileName } from "../records/pdfContract";

/**
 * Lower case only, with version digit 4 and 8, 9, a or b at the head of the fourth group. Both
 * ends are anchored, because the token becomes part of a path.
 */
const canonicalUuidV4 = /^[0-9a-f]{8}-[0-9a-f]{4}-4[0-9a-f]{3}-[89ab][0-9a-f]{3}-[0-9a-f]{12}$/;
const pdfSignature = "%PDF-";

export const validatePdfToken = (value: unknown): string => {
  if (typeof value === "string" && canonicalUuidV4.test(value)) return value;
  throw new Error("Le backend n’a pas retourné un jeton PDF UUID canonique.");
};

export const parsePdfTokenResponse = (body: unknown): string => {
  if (!isPlainObject(body)) throw new Error("La réponse du jeton PDF doit être un objet strict.");
  // No keys join to an empty string and two keys to "token,expires", so both are refused.
  if (Object.keys(body).join() !== "token") throw new Error("La réponse du jeton PDF doit contenir uniquement token.");
  return validatePdfToken(body.token);
};

export const validatePdfFileName = (name: string, label: string): string => {
  if (!isSafePdfFileName(name)) throw new Error(`${label} est invalide.`);
  return name;
};

/** The body of a reply that is a PDF by its type and by its first bytes. */
export const validatePdfResponse = async (response: Response, label: string): Promise<Blob> => {
  const contentType = response.headers.get("content-type");
  if (!contentType) throw new Error(`${label} ne fournit aucun type de contenu.`);
  if (contentType.split(";")[0] !== "application/pdf") {
    throw new Error(`${label} fournit le type de contenu invalide ${contentType}.`);
  }
  const file = await response.blob();
  // Shorter than the five bytes of the signature, the file gets its own sentence; only those first
  // bytes are then read as text.
  if (file.size < pdfSignature.length) throw new Error(`${label} fournit un PDF vide ou tronqué.`);
  if ((await file.slice(0, pdfSignature.length).text()) !== pdfSignature) {
    throw new Error(`${label} ne fournit pas la signature PDF attendue.`);
  }
  return file;
};
