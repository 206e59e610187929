const frenchNames = new Intl.DisplayNames("fr", { type: "region" });

/** The French name of a country by its ISO code; any other text appears as it came. */
export const countryName = (code: string) => (/^[A-Z]{2}$/.test(code) ? (frenchNames.of(code) ?? code) : code);
