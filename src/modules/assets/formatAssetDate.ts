import { formatShortFrenchDate } from "@/ui/format";

/** "05 janv. 2026". A calendar day stays that day in every time zone; a text that is no date stays as it is. */
export const formatAssetDate = (value: string | null | undefined) => {
  if (!value) return "-";
  return formatShortFrenchDate(/^\d{4}-\d\d-\d\d$/.test(value) ? `${value}T12:00` : value) || value;
};

/** "05 janv." */
export const formatAssetShortDate = (value: string | null | undefined) => {
  const date = formatAssetDate(value);
  return date === value ? date : date.replace(/ \d+$/, "");
};
