import { isPlainObject } from "@/core/records/checks";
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

type Check = (value: unknown) => boolean;

const isText: Check = (value) => typeof value === "string";
const isNumberUpTo =
  (limit: number): Check =>
  (value) =>
    typeof value === "number" && Math.abs(value) <= limit;
const orNull =
  (check: Check): Check =>
  (value) =>
    value === null || check(value);
const hasMembers =
  (members: Record<string, Check>): Check =>
  (value) =>
    isPlainObject(value) && Object.entries(members).every(([key, check]) => check(value[key]));

const isDraft = hasMembers({
  payload: hasMembers({ nom: isText, telephone: isText, fuseauHoraire: isText, devise: isText }),
  location: orNull(
    hasMembers({
      placeId: isText,
      name: orNull(isText),
      formattedAddress: isText,
      addressLine1: orNull(isText),
      addressLine2: orNull(isText),
      postcode: orNull(isText),
      city: orNull(isText),
      region: orNull(isText),
      country: isText,
      countryCode: isText,
      latitude: Number.isFinite,
      longitude: Number.isFinite,
      timezone: isText,
    }),
  ),
  coordinates: orNull(hasMembers({ latitude: isNumberUpTo(90), longitude: isNumberUpTo(180) })),
  coordinateInput: isText,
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

export const loadEspaceCreationDraft = () =>
  ifStorageAllows((): EspaceCreationDraft | null => {
    const draft = JSON.parse(sessionStorage.getItem(storageKey) ?? "null");
    return isDraft(draft) ? draft : null;
  });

export const clearEspaceCreationDraft = () => ifStorageAllows(() => sessionStorage.removeItem(storageKey));
