import { createContext, type PropsWithChildren, use } from "react";
import { assertAccountingCurrency } from "@/core/values/accountingAmount";

const AccountingCurrency = createContext<string | null>(null);

/** Gives the pages below the currency of the active workspace; null where there is no workspace, and so no currency. */
export const AccountingCurrencyProvider = ({ currency, children }: PropsWithChildren<{ currency: string | null }>) => (
  <AccountingCurrency value={currency === null ? null : assertAccountingCurrency(currency)}>
    {children}
  </AccountingCurrency>
);

export const useAccountingCurrency = () => {
  const currency = use(AccountingCurrency);
  if (!currency) throw new Error("accountingCurrencyProviderMissing");
  return currency;
};
