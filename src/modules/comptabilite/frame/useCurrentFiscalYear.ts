import { useToday } from "@/core/workspace/espaceTime";
import { useAccountingSettings, useFiscalYears } from "../accountingQueries";
import { fiscalYearOf } from "../records/period";

/** The default dates of a budget or a report; null until the fiscal years have answered. */
export const useCurrentFiscalYear = () => {
  const today = useToday();
  const years = useFiscalYears();
  const { data: settings } = useAccountingSettings();
  return years.isLoading ? null : fiscalYearOf(years.data ?? [], today, settings?.fiscalYearStartMonth ?? 1);
};
