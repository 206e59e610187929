import { todayInUtc } from "../records/fields";
import { fiscalYearAround } from "../records/period";
import { useAccountingSettings } from "../useAccountingResources";

/** The default dates of a budget or a report. The frame has loaded the settings before any page shows. */
export const useCurrentFiscalYear = () =>
  fiscalYearAround(todayInUtc(), useAccountingSettings().data?.fiscalYearStartMonth ?? 1);
