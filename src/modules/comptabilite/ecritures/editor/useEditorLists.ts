import { useMemo } from "react";
import {
  useAccountingAccounts,
  useAccountingJournals,
  useAccountingPartners,
  useAccountingSettings,
  useAccountingTaxes,
  useAnalyticDimensions,
  useAnalyticValues,
} from "../../accountingQueries";
import { codeAndName } from "../../frame/codeAndName";

export type EditorLists = ReturnType<typeof useEditorLists>;
export type LineChoices = EditorLists["choices"];

/** All that an entry refers to. */
export const useEditorLists = () => {
  const accounts = useAccountingAccounts();
  const dimensions = useAnalyticDimensions();
  const values = useAnalyticValues();
  const journals = useAccountingJournals();
  const settings = useAccountingSettings();
  const taxes = useAccountingTaxes();
  const partners = useAccountingPartners();
  const queries = [accounts, dimensions, values, journals, settings, taxes, partners];
  const capabilities = settings.data?.enabledCapabilities;

  // One object for every row, which changes only when a list does.
  const choices = useMemo(
    () => ({
      accounts: accounts.data,
      accountOptions: [
        { value: 0, label: "Compte" },
        ...(accounts.data ?? []).map((account) => ({ value: account.accountId, label: codeAndName(account) })),
      ],
      analyticValues: values.data,
      dimensions: capabilities?.includes("analytics") ? (dimensions.data ?? []).filter(({ active }) => active) : [],
      /** Null while taxes are switched off. */
      taxes: capabilities?.includes("taxes") ? (taxes.data ?? []) : null,
    }),
    [accounts.data, values.data, dimensions.data, taxes.data, capabilities],
  );

  return {
    choices,
    journals,
    partners,
    baseCurrency: settings.data?.baseCurrency,
    isLoading: queries.some(({ isLoading }) => isLoading),
    error: queries.find(({ error }) => error)?.error,
  };
};
