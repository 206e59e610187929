/*
 * Checks the rules that stand between the form and the platform: how the request is built, which
 * texts and pictures are refused, and what a stored draft must look like. The request cases and
 * the damaged drafts start from draftOfAtelier and change one thing at a time, so a refusal can be
 * put down to that change.
 */
import { expect, test, vi } from "vitest";
import { buildEspaceCreationRequest } from "./buildEspaceCreationRequest";
import { validateEspaceCreationRequest } from "./creationInput";
import { loadEspaceCreationDraft, saveEspaceCreationDraft } from "./espaceCreationDraft";
import { draftOfAtelier } from "./testDraft";
import { validateEspaceCreationImages } from "./validateEspaceCreationImages";

const { payload, location, coordinates } = draftOfAtelier;
/**
 * Location and coordinates are nullable in a draft, so the guard narrows them for
 * buildEspaceCreationRequest; changes reach the payload alone.
 */
const requestWith = (changes: Partial<typeof payload>) => {
  if (!location || !coordinates) throw new Error("The draft names no place.");
  return buildEspaceCreationRequest({ ...payload, ...changes }, location, coordinates);
};

test("the main place stands at the confirmed point, and takes the workspace's name when it has none", () => {
  // The place has no name or first address line, so nom falls back to the payload's and adresse to
  // formattedAddress. The latitude is the confirmed -18.91, not the -18.9 of the address.
  expect(requestWith({}).lieuPrincipal).toMatchObject({
    typeLieu: "siege_social",
    nom: "Atelier",
    adresse: "Lot II, Antananarivo",
    paysCode: "MG",
    latitude: -18.91,
    longitude: 47.52,
  });
});

test.each([
  [{ nom: "Atelier " }, { nom: ["Le nom ne doit pas commencer ou finir par un espace."] }],
  [{ telephone: "" }, { telephone: ["Le numéro de téléphone est obligatoire."] }],
  [{ devise: "mga" }, { devise: ["La devise doit être un code ISO de trois lettres."] }],
])("%o is refused under its field", (changes, fieldErrors) => {
  expect(() => validateEspaceCreationRequest(requestWith(changes))).toThrow(expect.objectContaining({ fieldErrors }));
});

const pictureOf = (type: string, size: number) => new File([new Uint8Array(size)], "image", { type });
/**
 * 5 × 1024 × 1024 is 5,242,880 bytes: a logo of that size passes and one byte more is refused.
 */
const limit = 5 * 1024 * 1024;

test.each([
  ["logo", "image/gif", limit, null],
  ["logo", "image/gif", limit + 1, "Le logo doit contenir une image de 5 Mo maximum."],
  ["logo", "application/pdf", 1, "Le logo doit être une image."],
  ["cover", "image/webp", limit, null],
  ["cover", "image/gif", 1, "Choisissez une couverture JPEG, PNG ou WebP."],
  ["cover", "image/png", 0, "La couverture doit contenir une image de 5 Mo maximum."],
])("a %s of type %s with %i bytes", (use, type, size, refusal) => {
  const picture = pictureOf(type, size);
  const validate = () =>
    use === "logo" ? validateEspaceCreationImages(picture, null) : validateEspaceCreationImages(null, picture);
  if (refusal) expect(validate).toThrow(refusal);
  else expect(validate).not.toThrow();
});

test("a draft comes back as it was kept, and anything else counts as none", () => {
  let stored: string | null = null;
  vi.stubGlobal("sessionStorage", {
    getItem: () => stored,
    setItem: (_key: string, text: string) => {
      stored = text;
    },
  });
  expect(loadEspaceCreationDraft()).toBeNull();
  saveEspaceCreationDraft(draftOfAtelier);
  expect(loadEspaceCreationDraft()).toEqual(draftOfAtelier);

  // One wrong type in the payload, one in the location, and a latitude just past the limit of 90.
  const damaged = [
    { ...draftOfAtelier, payload: { ...payload, devise: null } },
    { ...draftOfAtelier, location: { ...location, timezone: null } },
    { ...draftOfAtelier, coordinates: { latitude: 91, longitude: 0 } },
  ];
  // The first text is not JSON, the second is JSON of the wrong shape; both must end as null
  // rather than throw.
  for (const text of ["{", "[]", ...damaged.map((draft) => JSON.stringify(draft))]) {
    stored = text;
    expect(loadEspaceCreationDraft(), text).toBeNull();
  }
});
