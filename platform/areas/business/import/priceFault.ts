import { describeAccountingAmount } from "@/core/values/accountingAmount";

/** Like the forms, which take no more decimals than the currency has. */
export const priceFault = (price = 0, currency: string) => {
  const { fractionDigits } = describeAccountingAmount(0, currency);
  // Fifteen digits, to clear the noise that a formula may leave: 0.30000000000000004.
  if (Number(price.toFixed(fractionDigits)) === Number(price.toPrecision(15))) return null;
  return `écrivez un montant ${fractionDigits === 0 ? "sans décimales" : `avec ${fractionDigits} décimales au plus`}.`;
};
