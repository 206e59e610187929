/*
 * Checks how a device is recognised and described, and how a list of devices from the server is
 * accepted or refused. The functions are called directly with fixed user-agent texts, models and
 * records, without a browser or a stub. The first table sends the same text through the label, the
 * parsers and the type, so a change to one pattern shows where they stop agreeing.
 */
import { expect, test } from "vitest";
import { describeUserAgent } from "../describeUserAgent";
import { deviceTypeFrom, manufacturerFromModel, pickBrowserBrand } from "./collectDeviceMetadata";
import { describeDevice } from "./describeDevice";
import { parseSessionDevices } from "./parseSessionDevices";
import { modelFromUserAgent, parseBrowserFromUserAgent, parsePlatformFromUserAgent } from "./userAgentParts";

/**
 * Names Linux as well as Android, and Safari as well as Chrome, so it passes only if the more
 * telling sign is tried first.
 */
const galaxy =
  "Mozilla/5.0 (Linux; Android 13; SM-S911B Build/TP1A; wv) AppleWebKit/537.36 Version/4.0 Chrome/124.0.0.0 Mobile Safari/537.36";
/**
 * Contains "like Mac OS X", which would read as macOS if iOS were not looked for earlier.
 */
const iphone =
  "Mozilla/5.0 (iPhone; CPU iPhone OS 17_4 like Mac OS X) AppleWebKit/605.1.15 Version/17.4 Mobile/15E148 Safari/604.1";
const ipad =
  "Mozilla/5.0 (iPad; CPU OS 16_1 like Mac OS X) AppleWebKit/605.1.15 Version/16.1 Mobile/15E148 Safari/604.1";
/**
 * Names Chrome and Safari before its own "Edg", so Edge has to be tried ahead of both.
 */
const edge =
  "Mozilla/5.0 (Windows NT 10.0; Win64; x64) AppleWebKit/537.36 Chrome/124.0.0.0 Safari/537.36 Edg/124.0.2478.51";

// The last row matches no sign: browser and platform have neither name nor version, and two empty
// texts joined by a space give " ".
test.each([
  [galaxy, "Chrome sur Android", "Chrome 124.0.0.0", "Android 13", "SM-S911B", "mobile"],
  [iphone, "Safari sur iOS", "Safari 17.4", "iOS 17.4", null, "mobile"],
  [ipad, "Safari sur iOS", "Safari 16.1", "iOS 16.1", null, "tablet"],
  [edge, "Edge sur Windows", "Edge 124.0.2478.51", "Windows 10.0", null, "desktop"],
  ["curl/8", "Navigateur non reconnu sur Système non reconnu", " ", " ", null, "unknown"],
])("%s is recognised", (userAgent, label, browser, platform, model, type) => {
  const withVersion = ({ name, version }: { name: string | null; version: string | null }) =>
    `${name ?? ""} ${version ?? ""}`;
  expect(describeUserAgent(userAgent)).toBe(label);
  expect(withVersion(parseBrowserFromUserAgent(userAgent))).toBe(browser);
  expect(withVersion(parsePlatformFromUserAgent(userAgent))).toBe(platform);
  expect(modelFromUserAgent(userAgent)).toBe(model);
  // Without hints, as on the user-agent path, so the type rests on the text alone.
  expect(deviceTypeFrom({ mobile: null, formFactors: [], userAgent })).toBe(type);
});

// The null results matter as much as the names: "V2027" fits no known series, and no maker is made
// up for it.
test.each([
  ["SM-A546B", "Samsung"],
  ["Redmi Note 12", "Xiaomi"],
  ["MIX 4", null],
  ["V2027", null],
  ["HONOR X8", "HONOR"],
  [null, null],
])("the model %s is made by %s", (model, manufacturer) => expect(manufacturerFromModel(model)).toBe(manufacturer));

test("the browser’s name is neither the made-up brand nor, where there is another, the engine", () => {
  const [madeUp, engine, browser] = ["Not:A-Brand", "Chromium", "Google Chrome"].map((brand) => ({
    brand,
    version: "1",
  }));
  // Narrows the three entries for the type checker, to which an array element may be undefined.
  if (!madeUp || !engine || !browser) throw new Error();
  // Compares by identity, so the function has to return the entry it was given and not a copy.
  expect(pickBrowserBrand([madeUp, engine, browser])).toBe(browser);
  expect(pickBrowserBrand([madeUp, engine])).toBe(engine);
});

// The names fall back step by step: model with maker, then type, then the user-agent label. "HONOR
// X8" is not prefixed again, and groups of the wrong shape count as absent.
test.each([
  [{ device: { manufacturer: "Samsung", model: "SM-A546B", type: "mobile" } }, "Samsung SM-A546B", "Téléphone mobile"],
  [{ device: { manufacturer: "HONOR", model: "HONOR X8", type: "mobile" } }, "HONOR X8", "Téléphone mobile"],
  [
    { device: { manufacturer: null, model: null, type: "desktop" } },
    "Ordinateur",
    "Le modèle exact est masqué par ce navigateur.",
  ],
  [null, "Edge sur Windows", "Le modèle exact est masqué par ce navigateur."],
  [{ device: "another form", browser: [] }, "Edge sur Windows", "Le modèle exact est masqué par ce navigateur."],
])("a device that tells %j of itself is called %s", (deviceMetadata, name, detail) =>
  expect(describeDevice({ userAgent: edge, deviceMetadata })).toMatchObject({ name, detail }),
);

/**
 * A record that the parser accepts whole; the refused ones below change a single field of it, so
 * that field alone explains the error.
 */
const device = {
  refreshSessionId: "1",
  sessionId: "s1",
  userAgent: edge,
  expiration: "2099-01-01T00:00:00Z",
  dateCreation: "2026-01-01T00:00:00Z",
  status: "authorized",
  activeOnServer: false,
  deviceMetadata: null,
  derniereUtilisationAt: null,
  revokedAt: null,
  revocationReason: null,
};

// Both the extra ipAddress and the total beside the list must be gone from the result.
test("a device may come with more than is read of it", () => {
  expect(parseSessionDevices({ devices: [{ ...device, ipAddress: "127.0.0.1" }], total: 1 })).toEqual([device]);
});

// The rows go from the outside in: the response, the list, an entry, then its fields. Metadata may
// be null, as in the accepted record, but not undefined.
test.each([
  [[], "La réponse des appareils est invalide."],
  [{}, "La liste des appareils est invalide."],
  [{ devices: [null] }, "Un appareil de session est invalide."],
  [{ devices: [{ ...device, status: "lost" }] }, "Le statut d’un appareil est invalide."],
  [{ devices: [{ ...device, userAgent: "" }] }, "Le champ userAgent d’un appareil est invalide."],
  [{ devices: [{ ...device, deviceMetadata: undefined }] }, "Les métadonnées d’un appareil sont invalides."],
])("a wrong list is told in words: %j", (data, message) => expect(() => parseSessionDevices(data)).toThrow(message));
