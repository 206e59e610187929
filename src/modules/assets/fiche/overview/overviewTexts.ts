import { formatAssetDate } from "../../formatAssetDate";
import type { Asset } from "../../records/asset";

export const textOrDash = (text: string | null | undefined) => text?.trim() || "-";

export const brandAndModel = ({ brand, model }: Pick<Asset, "brand" | "model">) =>
  textOrDash([brand?.trim(), model?.trim()].filter(Boolean).join(" · "));

export const ownerOf = ({ ownerName, ownerEmail }: Pick<Asset, "ownerName" | "ownerEmail">) =>
  ownerName?.trim() || textOrDash(ownerEmail);

export const warrantyPeriod = (asset: Partial<Pick<Asset, "warrantyStartDate" | "warrantyEndDate">>) => {
  const [start, end] = [asset.warrantyStartDate, asset.warrantyEndDate].map(
    (date) => date?.trim() && formatAssetDate(date),
  );
  if (start && end) return `${start} → ${end}`;
  if (end) return `Jusqu’au ${end}`;
  return start ? `Depuis ${start}` : "Non renseignée";
};
