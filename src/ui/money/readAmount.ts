import { describeAccountingAmount } from "@/core/values/accountingAmount";
import { readDecimal } from "../inputs/NumberInput";

/** "1.500.000", of which a number field keeps "1.500000". */
const groupedAmount = /^0*[1-9]\d{0,2}\.(\d{3})+$/;

/** What a number field holds. In a currency without decimals, a point before three figures groups them. */
export const readAmount = (text: string, currency: string) => {
  const isGrouped = groupedAmount.test(text) && describeAccountingAmount(0, currency).fractionDigits === 0;
  return readDecimal(isGrouped ? text.replace(".", "") : text);
};
