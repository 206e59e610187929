import { createContext, type ReactNode, use } from "react";
import { assertAccountingCurrency } from "./accountingAmount";

const AccountingCurrency = createContext<string | null>(null);

/** Gives the pages below the currency of the active workspace. */
export const AccountingCurrencyProvider = ({ currency, children }: { currency: string; children: ReactNode }) => (
  <AccountingCurrency value={assertAccountingCurrency(currency)}>{children}</AccountingCurrency>
);

export const useAccountingCurrency = () => {
  const currency = use(AccountingCurrency);
  if (currency === null) throw new Error("accountingCurrencyProviderMissing");
  return currency;
};
