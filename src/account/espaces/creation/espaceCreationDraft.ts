/*
 * Keeps the form's draft in sessionStorage as JSON, so that a later visit to the page in the same
 * tab can fill it in again. Loading parses the text and checks it against storedDraft, whose shape
 * must follow EspaceCreationDraft. Saving, loading and clearing go through ifStorageAllows, which
 * turns a thrown error into null.
 */
import * as v from "valibot";
import type { Coordinates } from "@/ui/location/coordinates";
import type { LocationSuggestion } from "@/ui/location/locationsApi";

/** What the form of a new workspace holds, save its pictures. */
export type EspaceCreationDraft = {
  payload: { nom: string; telephone: string; fuseauHoraire: string; devise: string };
  location: LocationSuggestion | null;
  coordinates: Coordinates | null;
  /** The text of the coordinates field, as it was typed. */
  coordinateInput: string;
};

const text = v.string();
const textOrNull = v.nullable(text);
/**
 * Both ends are included: numberUpTo(90) takes -90 to 90 and refuses 91. With Number.MAX_VALUE the
 * range only keeps out infinities.
 */
const numberUpTo = (limit: number) => v.pipe(v.number(), v.minValue(-limit), v.maxValue(limit));

const storedDraft = v.object({
  payload: v.object({ nom: text, telephone: text, fuseauHoraire: text, devise: text }),
  location: v.nullable(
    v.object({
      placeId: text,
      name: textOrNull,
      formattedAddress: text,
      addressLine1: textOrNull,
      addressLine2: textOrNull,
      postcode: textOrNull,
      city: textOrNull,
      region: textOrNull,
      country: text,
      countryCode: text,
      latitude: numberUpTo(Number.MAX_VALUE),
      longitude: numberUpTo(Number.MAX_VALUE),
      timezone: text,
    }),
  ),
  coordinates: v.nullable(v.object({ latitude: numberUpTo(90), longitude: numberUpTo(180) })),
  coordinateInput: text,
});

const storageKey = "brevantil.espace-creation.draft";

/** The draft serves to try again: where nothing can be kept, the creation itself goes on. */
const ifStorageAllows = <Value>(access: () => Value) => {
  try {
    return access();
  } catch {
    return null;
  }
};

export const saveEspaceCreationDraft = (draft: EspaceCreationDraft) =>
  ifStorageAllows(() => sessionStorage.setItem(storageKey, JSON.stringify(draft)));

/**
 * Callers cannot tell why there is no draft: nothing stored, broken JSON and a failed schema check
 * all give null.
 */
export const loadEspaceCreationDraft = () =>
  ifStorageAllows(
    (): EspaceCreationDraft => v.parse(storedDraft, JSON.parse(sessionStorage.getItem(storageKey) ?? "")),
  );

export const clearEspaceCreationDraft = () => ifStorageAllows(() => sessionStorage.removeItem(storageKey));
