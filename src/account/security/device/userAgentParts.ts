type Sign = readonly [name: string, sign: RegExp];

/** Each of them also names some of those below it. */
const browsers: readonly Sign[] = [
  ["Edge", /Edg\/([\d.]+)/],
  ["Firefox", /Firefox\/([\d.]+)/],
  ["Chrome", /Chrome\/([\d.]+)/],
  ["Safari", /Version\/([\d.]+).*Safari/],
];

const platforms: readonly Sign[] = [
  ["Android", /Android\s+([\d.]+)/i],
  ["iOS", /(?:iPhone|CPU) OS\s+([\d_]+)/i],
  ["Windows", /Windows NT\s+([\d.]+)/i],
  ["macOS", /Mac OS X\s+([\d_]+)/i],
  ["Linux", /Linux/i],
];

const find = (signs: readonly Sign[], userAgent: string) => {
  for (const [name, sign] of signs) {
    const match = userAgent.match(sign);
    if (match) return { name, version: match[1]?.replaceAll("_", ".") ?? null };
  }
  return { name: null, version: null };
};

export const parseBrowserFromUserAgent = (userAgent: string) => find(browsers, userAgent);
export const parsePlatformFromUserAgent = (userAgent: string) => find(platforms, userAgent);

/** Only Android devices tell their model: "Linux; Android 13; SM-S911B Build/TP1A; wv)". */
export const modelFromUserAgent = (userAgent: string) =>
  userAgent.match(/Android[^;]*;\s*([^;)]+?)(?:\s+Build\/[^;)]*)?[;)]/i)?.[1]?.trim() || null;
