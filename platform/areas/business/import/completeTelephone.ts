/** Where telephones have nine figures and no 0 before them. */
const countriesWithoutZero = ["AO", "CM", "CZ", "ES", "GN", "GQ", "LU", "MZ", "PL", "PT", "SN"];

/** Gives a telephone back what a spreadsheet drops from a number: the 0 of 0341122314, or the + of +261341122314. */
export const completeTelephone = (text: string, country = "") => {
  if (/^[1-9]\d{10,14}$/.test(text)) return `+${text}`;
  return /^[1-9]\d{8}$/.test(text) && !countriesWithoutZero.includes(country) ? `0${text}` : text;
};
