const amountFormat = new Intl.NumberFormat("fr-MG", {
  minimumFractionDigits: 2,
  maximumFractionDigits: 4,
  trailingZeroDisplay: "stripIfInteger",
});
const rateFormat = new Intl.NumberFormat("fr-MG", { maximumFractionDigits: 6 });

/** An amount of the books without its currency: "1 200", "6 340,70". */
export const formatFigure = (amount: number) => amountFormat.format(amount);

/** A percentage or an exchange rate. */
export const formatRate = (rate: number) => rateFormat.format(rate);
