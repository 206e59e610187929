/*
 * Turns a station tariff into a `value`/`label` pair: the plan's id and its name with formatted
 * price.
 */
import { formatAccountingAmount } from "@/core/values/accountingAmount";
import type { WifiStationTariff } from "../records/station";

export const tariffOption = ({ planId, name, price, currency }: WifiStationTariff) => ({
  value: planId,
  label: `${name} — ${formatAccountingAmount(price, currency)}`,
});
