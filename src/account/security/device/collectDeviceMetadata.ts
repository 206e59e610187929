/*
 * Builds a description of the current device from the browser: its name, platform, model, type and
 * locale. Where the browser offers client hints they are used, and otherwise the user-agent text
 * is parsed; both paths return the same groups of fields, marked by their source. What cannot be
 * found out becomes null or "unknown", so that a reader can tell a gap from a value.
 */
import { modelFromUserAgent, parseBrowserFromUserAgent, parsePlatformFromUserAgent } from "./userAgentParts";

type Brand = { brand: string; version: string };

/**
 * These values can be read at once from the hints object, while the high-entropy ones must be
 * requested and may come back in part, hence the Partial.
 */
type LowEntropyHints = { brands: Brand[]; mobile: boolean; platform: string };
type HighEntropyHints = Partial<
  LowEntropyHints & { formFactors: string[]; fullVersionList: Brand[]; model: string; platformVersion: string }
>;
/** What some browsers offer in place of the user-agent text, which says less and less. */
type UserAgentClientHints = LowEntropyHints & {
  getHighEntropyValues(names: (keyof HighEntropyHints)[]): Promise<HighEntropyHints>;
};

/** What the device in use tells of itself, so that its owner recognises it among the others. */
export const collectDeviceMetadata = async () => {
  const { userAgent, language } = navigator;
  const hints = "userAgentData" in navigator ? (navigator.userAgentData as UserAgentClientHints) : null;
  return {
    schemaVersion: 1,
    collectedAt: new Date().toISOString(),
    ...(hints ? await readClientHints(hints, userAgent) : readUserAgent(userAgent)),
    locale: {
      language: cleanHintText(language),
      timeZone: cleanHintText(Intl.DateTimeFormat().resolvedOptions().timeZone),
    },
  };
};
export type DeviceMetadata = Awaited<ReturnType<typeof collectDeviceMetadata>>;

/**
 * Undefined, empty and blank texts all become null, so later code has a single form of absence to
 * test.
 */
const cleanHintText = (text: string | undefined) => text?.trim() || null;

const readClientHints = async (hints: UserAgentClientHints, userAgent: string) => {
  const details = await hints.getHighEntropyValues(["formFactors", "fullVersionList", "model", "platformVersion"]);
  // Defaults apply where a detail is undefined: mobile then falls back to the value known without
  // asking.
  const { mobile = hints.mobile, formFactors = [] } = details;
  const model = cleanHintText(details.model);
  // The full list comes first for its complete versions, then the short lists. Copying the two
  // fields leaves plain objects.
  const brands = (details.fullVersionList ?? details.brands ?? hints.brands).map(({ brand, version }) => ({
    brand,
    version,
  }));
  const browser = pickBrowserBrand(brands);
  return {
    source: "userAgentClientHints",
    browser: { name: browser?.brand ?? null, version: browser?.version ?? null, brands },
    platform: {
      name: cleanHintText(details.platform ?? hints.platform),
      version: cleanHintText(details.platformVersion),
    },
    device: {
      manufacturer: manufacturerFromModel(model),
      model,
      type: deviceTypeFrom({ mobile, formFactors, userAgent }),
      mobile,
      formFactors,
    },
  };
};

/**
 * Matches names such as "Not:A-Brand"; a real brand with "not" in its name would be dropped as
 * well.
 */
const isMadeUp = ({ brand }: Brand) => /not/i.test(brand);
const isEngine = ({ brand }: Brand) => /chromium/i.test(brand);

/** The list also holds the engine, which can be all there is, and a made-up brand, so that nobody relies on the list. */
export const pickBrowserBrand = (brands: readonly Brand[]) => {
  // Prefers a real brand that is not the engine, then the engine, then whatever comes first; an
  // empty list gives undefined, which the caller turns into null names.
  const realBrands = brands.filter((brand) => !isMadeUp(brand));
  return realBrands.find((brand) => !isEngine(brand)) ?? realBrands[0] ?? brands[0];
};

/**
 * Mobile stays null rather than false, since the text makes no explicit statement about it.
 */
const readUserAgent = (userAgent: string) => {
  const model = modelFromUserAgent(userAgent);
  return {
    source: "userAgent",
    browser: { ...parseBrowserFromUserAgent(userAgent), brands: [] },
    platform: parsePlatformFromUserAgent(userAgent),
    device: {
      manufacturer: manufacturerFromModel(model),
      model,
      type: deviceTypeFrom({ mobile: null, formFactors: [], userAgent }),
      mobile: null,
      formFactors: [],
    },
  };
};

type DeviceSigns = { mobile: boolean | null; formFactors: readonly string[]; userAgent: string };

export const deviceTypeFrom = ({ mobile, formFactors, userAgent }: DeviceSigns) => {
  if (formFactors.some((factor) => factor.toLowerCase() === "tablet")) return "tablet";
  // Must precede the desktop test, because Android texts also contain "Linux". An iPad text with
  // "Mobile" in it enters here and is then told apart as a tablet.
  if (mobile || /Mobile|iPhone|Android/i.test(userAgent)) return /iPad|Tablet/i.test(userAgent) ? "tablet" : "mobile";
  return /Windows|Macintosh|Linux/i.test(userAgent) ? "desktop" : "unknown";
};

/**
 * The patterns are anchored to the start, and the space after "MI" matters: "MI 9" is matched,
 * "MIX 4" is not.
 */
const modelPrefixes: readonly (readonly [manufacturer: string, models: RegExp])[] = [
  ["Samsung", /^(SM|GT)-/i],
  ["OPPO", /^(CPH|PCH)/i],
  ["realme", /^RMX/i],
  ["Xiaomi", /^(MI |REDMI)/i],
];

/** Who makes a device, as far as the model says so: those that begin with their maker’s name, and a few series. */
export const manufacturerFromModel = (model: string | null) => {
  if (model === null) return null;
  // These models carry the maker's name as their first word, which is returned in the model's own
  // spelling: "HONOR X8" gives "HONOR".
  if (/^(HUAWEI|HONOR)/i.test(model)) return model.split(" ")[0] ?? null;
  return modelPrefixes.find(([, models]) => models.test(model))?.[0] ?? null;
};
