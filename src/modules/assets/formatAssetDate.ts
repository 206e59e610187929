import { formatDate } from "@/ui/format";

/** "5 janv. 2026". A text that is no date stays as it is. */
export const formatAssetDate = (value: string | null | undefined) => {
  if (!value) return "-";
  return Number.isNaN(Date.parse(value)) ? value : formatDate(value);
};

/** "5 janv." */
export const formatAssetShortDate = (value: string | null | undefined) => {
  const date = formatAssetDate(value);
  return date === value ? date : date.replace(/\s\d+$/, "");
};
