/*
 * Converts a catalogue price at an exchange rate and checks the quotes that the server gives. The
 * amount of a quote isn't taken as it comes: it is computed again and must be equal. A settlement
 * is an answer that wraps such a quote, and must also match the currencies and the price expected.
 * Faults are thrown as short codes, not sentences.
 */
import Big from "big.js";
import * as v from "valibot";

/** The least that the provider accepts, in MGA. */
export const minimumSettlement = 300;

const amount = v.pipe(v.number(), v.finite(), v.minValue(0));
/**
 * Tests the form alone, not that the currency exists.
 */
const currency = v.pipe(v.string(), v.regex(/^[A-Z]{3}$/));

const quoteSchema = v.object({
  catalogueAmount: amount,
  catalogueCurrency: currency,
  amount,
  currency,
  exchangeRate: v.pipe(amount, v.gtValue(0)),
  exchangeRateDate: v.pipe(
    v.string(),
    v.check((date) => !Number.isNaN(Date.parse(date))),
  ),
  exchangeRateSource: v.pipe(v.string(), v.regex(/\S/)),
});
export type PapiPaymentQuote = v.InferOutput<typeof quoteSchema>;

/** In exact decimals: 0.69 × 4450 is 3070.5 and rounds up, where floating point gives 3070.4999…. */
export const convertAmount = (catalogueAmount: number, exchangeRate: number, toCurrency: string) =>
  Big(catalogueAmount)
    .times(exchangeRate)
    .round(toCurrency === "MGA" ? 0 : 2, Big.roundHalfUp)
    .toNumber();

export const parsePapiQuote = (data: unknown): PapiPaymentQuote => {
  const { success, output: quote } = v.safeParse(quoteSchema, data);
  if (!success) throw new Error("paymentQuoteInvalid");
  // 1.5 at a rate of 3 makes 4.5, so in MGA the quote must say 5. Other currencies keep two
  // decimals.
  const isConverted = quote.amount === convertAmount(quote.catalogueAmount, quote.exchangeRate, quote.currency);
  // Between equal currencies nothing may change: the rate is 1 and both amounts are the same.
  const isUnchanged = quote.exchangeRate === 1 && quote.amount === quote.catalogueAmount;
  if (!isConverted || (quote.currency === quote.catalogueCurrency && !isUnchanged))
    throw new Error("paymentQuoteAmountInvalid");
  return quote;
};

const answerSchema = v.object({ paymentQuote: v.unknown(), checkoutToken: v.pipe(v.string(), v.nonEmpty()) });

/** The price in MGA of a checkout of `montant` USD, with the token that pays it. */
export const parseSettlement = (data: unknown, montant: number) => {
  const { success, output: answer } = v.safeParse(answerSchema, data);
  if (!success) throw new Error("paymentQuoteInvalid");
  const quote = parsePapiQuote(answer.paymentQuote);
  // Ties the quote to this checkout: a sound quote for another price fails here.
  if (quote.currency !== "MGA" || quote.catalogueCurrency !== "USD" || quote.catalogueAmount !== montant)
    throw new Error("paymentQuoteInvalid");
  return { amount: quote.amount, checkoutToken: answer.checkoutToken };
};
