/** "1.500.000", "1,234.50", "1.234,50": groups of three digits, then perhaps the other separator and the decimals. */
const groupedAmount = /^([1-9]\d{0,2}([.,])\d{3}(?:\2\d{3})*)(?:(?!\2)[.,](\d*))?$/;

/**
 * Rewrites an amount with a point as its only separator, or gives null when its separators make no sense. A separator
 * that repeats groups thousands; of two different ones the last is the decimal mark.
 */
export const normalizeAmountText = (text: string) => {
  const amount = withoutWords(text);
  const figures = figuresOf(amount);
  if (!/[.,].*[.,]/.test(figures)) return amount.replace(",", ".");
  const [, whole, , decimals] = groupedAmount.exec(figures) ?? [];
  if (whole === undefined) return null;
  return whole.replace(/\D/g, "") + (decimals === undefined ? "" : `.${decimals}`);
};

/** "1.500" is 1.5 for some and 1500 for others, unless the currency has three decimals or none. */
export const isAmbiguousAmount = (text: string, fractionDigits: number) =>
  [1, 2].includes(fractionDigits) && /^[1-9]\d{0,2}[.,]\d{3}$/.test(figuresOf(withoutWords(text)));

/** The input reads a trailing "m" as millions, which "1500 MGA" doesn't mean. */
const withoutWords = (text: string) => text.replace(/[a-z]{2,}\.?/gi, "");
const figuresOf = (text: string) => text.replace(/[^\d.,]/g, "");
