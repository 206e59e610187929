// Checks that turn a stored setting into a CSS value. `label` is the setting's path, for the message.

const isNumericText = (text: string) => text.trim() !== "" && !Number.isNaN(Number(text));

/**
 * Accepts numbers and numeric text, surrounding spaces included: " 12.5 " gives 12.5. Blank text
 * throws, although Number("") would be 0, so an empty setting can't pass for zero. NaN and
 * infinite values throw too.
 */
export const toFiniteNumber = (value: unknown, label: string) => {
  const number = typeof value === "string" && isNumericText(value) ? Number(value) : value;
  if (typeof number !== "number" || !Number.isFinite(number)) throw new Error(`${label} doit être un nombre valide.`);
  return number;
};

/** A bare number takes the first of the units. */
const cssLength =
  (units: [string, ...string[]], messages: { wrongType: string; wrongUnit: string }) =>
  (value: unknown, label: string) => {
    if (typeof value !== "number" && typeof value !== "string") throw new Error(`${label} ${messages.wrongType}`);
    const text = String(value).trim();
    if (!text) throw new Error(`${label} ne doit pas être vide.`);
    if (typeof value === "number" || isNumericText(text)) return `${toFiniteNumber(value, label)}${units[0]}`;
    // The first matching ending wins, so "rem" has to stand before "em" in the list: "1.2rem" cut
    // at "em" would leave "1.2r" and be refused.
    const unit = units.find((ending) => text.endsWith(ending));
    if (!unit) throw new Error(`${label} ${messages.wrongUnit}`);
    // What stands before the unit must itself be a number: "12 mm" becomes "12mm", while "mm"
    // alone throws.
    return `${toFiniteNumber(text.slice(0, -unit.length), label)}${unit}`;
  };

export const toCssMillimetres = cssLength(["mm"], {
  wrongType: "doit être une valeur CSS.",
  wrongUnit: "doit être exprimé en millimètres.",
});

export const toCssFontSize = cssLength(["pt", "px", "rem", "em"], {
  wrongType: "doit être une taille CSS.",
  wrongUnit: "utilise une unité non prise en charge.",
});

export const toPositiveNumberText = (value: unknown, label: string) => {
  const number = toFiniteNumber(value, label);
  if (number <= 0) throw new Error(`${label} doit être strictement positif.`);
  return String(number);
};
