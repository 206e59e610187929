import { countryName } from "@/core/values/countryName";
import { normalizeBillingCountryCode } from "../records/subscription";

const letters = [..."ABCDEFGHIJKLMNOPQRSTUVWXYZ"];

/** Unions of countries and test locales, which have a name all the same. */
const notCountries = ["EU", "EZ", "UN", "QO", "XA", "XB"];

const isCountry = (code: string) =>
  normalizeBillingCountryCode(code) !== null &&
  countryName(code) !== code &&
  !notCountries.includes(code) &&
  // A withdrawn code stands for its successor: DD for DE.
  new Intl.Locale(`und-${code}`).region === code;

/** Every country, sorted by its French name. The code of a stored request is kept, even if it isn't offered. */
export const countryOptions = (storedCode?: string) =>
  letters
    .flatMap((first) => letters.map((second) => first + second))
    .filter((code) => code === storedCode || isCountry(code))
    .map((value) => ({ value, label: countryName(value) }))
    .sort((one, other) => one.label.localeCompare(other.label, "fr"));
