type Sign = readonly [name: string, sign: RegExp];

const systems: readonly Sign[] = [
  ["Android", /android/i],
  ["iOS", /iphone|ipad|ios/i],
  ["Windows", /win/i],
  ["macOS", /mac/i],
  ["Linux", /linux/i],
];

/** Each of them also names some of those below it. */
const browsers: readonly Sign[] = [
  ["Edge", /edg|msie|trident/i],
  ["Firefox", /firefox/i],
  ["Chrome", /chrome/i],
  ["Safari", /safari/i],
];

const recognize = (signs: readonly Sign[], userAgent: string) => signs.find(([, sign]) => sign.test(userAgent))?.[0];

/** The device in words that a person recognises: "Chrome sur Android". */
export const describeUserAgent = (userAgent: string) => {
  const browser = recognize(browsers, userAgent) ?? "Navigateur non reconnu";
  const operatingSystem = recognize(systems, userAgent) ?? "Système non reconnu";
  return `${browser} sur ${operatingSystem}`;
};
