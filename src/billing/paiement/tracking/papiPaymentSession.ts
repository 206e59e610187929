/*
 * Checks, names and stores what is needed to follow a payment from another page or tab. A session
 * passes the same field checks on its way into local storage and on its way out, so a stored value
 * that no longer fits is refused. Each payment has its own entry, keyed by its reference. Reading
 * gives the raw text, which the caller then hands to the parser with the reference it asked for.
 */
import { isSafeInternalPath } from "@/core/navigation/appPaths";
import { isPlainObject } from "@/core/values/isPlainObject";
import { isPaymentFormLink } from "../../records/papiPayment";

/**
 * Gives both the type's text fields and the exact set of keys that a stored session must have. A
 * field added here makes sessions already in storage fail to parse.
 */
const sessionFields = ["popupName", "paymentLink", "referencePaiement", "trackingToken", "returnPath"] as const;

/** What any tab needs to follow a payment. It stays in local storage until the person leaves its outcome. */
export type PapiPaymentSession = Record<(typeof sessionFields)[number], string> & {
  /** Of the return path; absent from older sessions. */
  espaceId?: number | null;
};

const popupPrefix = "brevantil-papi-payment-";

const requireText = (value: unknown, field: string) => {
  const text = typeof value === "string" ? value.trim() : "";
  if (!text) throw new Error(`La session PAPI contient un champ ${field} invalide.`);
  return text;
};

/**
 * Builds a check that trims first, then applies the rule to the trimmed text and returns that
 * text. A missing or blank value therefore fails with the field's name, not with `message`.
 */
const checkedText = (field: string, accepts: (text: string) => boolean, message: string) => (value: unknown) => {
  const text = requireText(value, field);
  if (!accepts(text)) throw new Error(message);
  return text;
};

const checkReference = (reference: unknown) => requireText(reference, "referencePaiement");
const checkPaymentLink = checkedText(
  "paymentLink",
  isPaymentFormLink,
  "L’origine du lien de paiement PAPI est invalide.",
);
export const checkPopupName = checkedText(
  "popupName",
  (name) => name.startsWith(popupPrefix),
  "Le nom de la fenêtre PAPI est invalide.",
);
export const checkTrackingToken = checkedText(
  "trackingToken",
  (token) => /^[\w-]{43}$/.test(token),
  "Le jeton de suivi PAPI est invalide.",
);
export const checkPapiReturnPath = checkedText(
  "returnPath",
  isSafeInternalPath,
  "Le chemin de retour PAPI est invalide.",
);

/**
 * Builds a new object, so unknown keys are dropped. The first invalid text throws, whereas a
 * workspace id that isn't a number just becomes null.
 */
const checkSession = (session: Record<string, unknown>): PapiPaymentSession => ({
  popupName: checkPopupName(session.popupName),
  paymentLink: checkPaymentLink(session.paymentLink),
  referencePaiement: checkReference(session.referencePaiement),
  trackingToken: checkTrackingToken(session.trackingToken),
  returnPath: checkPapiReturnPath(session.returnPath),
  espaceId: typeof session.espaceId === "number" ? session.espaceId : null,
});

export const papiPopupName = (initializationId: string) =>
  popupPrefix + requireText(initializationId, "initializationId");

const storageKey = (reference: string) => `papi:payment-session:${checkReference(reference)}`;

/**
 * Throws before anything is written if a field is invalid. What is stored is the checked copy,
 * under its trimmed reference.
 */
export const savePapiPaymentSession = (session: PapiPaymentSession) => {
  const checked = checkSession(session);
  localStorage.setItem(storageKey(checked.referencePaiement), JSON.stringify(checked));
};

/**
 * Returns the text unparsed: equal strings compare as equal, so it can serve as a snapshot for
 * `useSyncExternalStore`, where a freshly parsed object would look like a change at each call.
 */
export const readPapiPaymentSession = (reference: string) => localStorage.getItem(storageKey(reference));

export const clearPapiPaymentSession = (reference: string) => localStorage.removeItem(storageKey(reference));

/** Reports the changes that other tabs make. */
export const subscribePapiPaymentSession = (reference: string, listener: () => void) => {
  const key = storageKey(reference);
  const onStorage = (event: StorageEvent) => {
    if (event.storageArea === localStorage && event.key === key) listener();
  };
  window.addEventListener("storage", onStorage);
  return () => window.removeEventListener("storage", onStorage);
};

const parseJson = (text: string): unknown => {
  try {
    return JSON.parse(text);
  } catch {
    // Null isn't a plain object, so broken JSON ends in the same error as JSON of the wrong shape.
    return null;
  }
};

export const parsePapiPaymentSession = (reference: string, storedText: string) => {
  const requested = checkReference(reference);
  const stored = parseJson(storedText);
  if (!isPlainObject(stored)) throw new Error("La session de paiement PAPI est invalide.");
  // Set aside because older sessions lack it: the count below covers the five texts alone. One
  // more key makes six, and the session is refused.
  const { espaceId, ...texts } = stored;
  if (Object.keys(texts).length !== sessionFields.length || !sessionFields.every((field) => field in texts))
    throw new Error("Le contrat de la session PAPI est invalide.");
  // The entry's key and its content are separate: text stored under A may still name B.
  if (checkReference(stored.referencePaiement) !== requested)
    throw new Error("La session PAPI ne correspond pas au paiement demandé.");
  return checkSession(stored);
};
