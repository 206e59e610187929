import { formatPrimitiveValue } from "@/core/values/valueFormatting";
import { formatDateTime } from "@/ui/format";
import type { StockMove } from "../records/stock";

const stockMoveTypeLabels = new Map([
  ["in", "Réception"],
  ["out", "Sortie"],
  ["transfer", "Transfert"],
  ["adjustment", "Ajustement"],
]);

export const moveTypeLabel = ({ moveType }: StockMove) => stockMoveTypeLabels.get(moveType) ?? moveType;

export const formatInventoryText = (value: unknown) => formatPrimitiveValue(value, "inventaire") || "-";

export const formatMoveDate = (value: unknown, timeZone: string) => {
  const text = formatPrimitiveValue(value, "date inventaire");
  return Number.isNaN(Date.parse(text)) ? text || "-" : formatDateTime(text, { timeZone });
};

export const moveWarehouseText = ({ moveType, fromWarehouseName: from, toWarehouseName: to }: StockMove) =>
  moveType === "transfer"
    ? `${formatInventoryText(from)} -> ${formatInventoryText(to)}`
    : formatInventoryText(from || to);
