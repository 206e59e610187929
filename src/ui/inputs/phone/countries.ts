import { defaultCountries, parseCountry } from "react-international-phone";

const frenchNames = new Intl.DisplayNames("fr", { type: "region" });

/** The flag emoji of a two-letter country code. */
const flagOf = (iso2: string) =>
  String.fromCodePoint(...[...iso2].map((letter) => letter.charCodeAt(0) - "a".charCodeAt(0) + 0x1f1e6));

export const countries = defaultCountries
  .map((country) => {
    const { iso2, name, dialCode } = parseCountry(country);
    return { iso2, dialCode, name: frenchNames.of(iso2.toUpperCase()) ?? name, flag: flagOf(iso2) };
  })
  .sort((one, other) => one.name.localeCompare(other.name, "fr"));
