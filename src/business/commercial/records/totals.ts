export type LineTotals = { subtotal: number; discount: number; tax: number; total: number };

/** The form holds texts, the platform numbers. */
type Amount = string | number | null | undefined;
type PricedLine = { quantity: Amount; unitPrice: Amount; discountRate: Amount; taxId: number | null };
export type RatedTax = { taxId: number; rate: Amount };

/**
 * To the cent. The epsilon lifts 1.005, whose double lies just below the half; above 4 it is too small to count, and a
 * half may fall a cent short. Servers compute the same, so the formula stays.
 */
export const roundMoney = (amount: number) => Math.round((amount + Number.EPSILON) * 100) / 100;

/** An empty value counts as 0. */
export const parseAmountText = (value: Amount, field: string) => {
  const amount = Number(value ?? 0);
  if (!Number.isFinite(amount)) throw new Error(`${field}_invalid`);
  return amount;
};

export const findTax = <Tax extends RatedTax>(taxes: readonly Tax[], taxId: number | null) =>
  taxes.find((tax) => tax.taxId === taxId);

/** Used by the form and by the platform, so that both get the same cents. The order of the operations matters. */
export const computeLineTotals = (line: PricedLine, activeTaxes: readonly RatedTax[]): LineTotals => {
  const quantity = parseAmountText(line.quantity, "line_quantity");
  const unitPrice = parseAmountText(line.unitPrice, "line_unit_price");
  const discountRate = parseAmountText(line.discountRate, "line_discount_rate");
  const taxRate = parseAmountText(findTax(activeTaxes, line.taxId)?.rate, "tax_rate");

  const subtotal = roundMoney(quantity * unitPrice);
  const discount = roundMoney((discountRate / 100) * subtotal);
  const net = Math.max(0, subtotal - discount);
  const tax = roundMoney(net * (taxRate / 100));
  return { subtotal, discount, tax, total: roundMoney(net + tax) };
};

/** Plain sums, not rounded again. */
export const computeDocumentTotals = (lines: readonly PricedLine[], activeTaxes: readonly RatedTax[]): LineTotals => {
  const sums = { subtotal: 0, discount: 0, tax: 0, total: 0 };
  for (const line of lines) {
    const { subtotal, discount, tax, total } = computeLineTotals(line, activeTaxes);
    sums.subtotal += subtotal;
    sums.discount += discount;
    sums.tax += tax;
    sums.total += total;
  }
  return sums;
};
