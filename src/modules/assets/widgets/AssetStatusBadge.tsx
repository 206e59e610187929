import {
  ArrowUpDown,
  CircleCheck,
  CircleX,
  type LucideIcon,
  Package,
  PackageCheck,
  ShoppingCart,
  Trash2,
  TriangleAlert,
  Wrench,
} from "lucide-react";
import { toneOf, wordOf } from "@/core/values/words";
import { StatusBadge } from "@/ui/feedback/StatusBadge";
import { findAssetStatus } from "../records/labels";
import { type AssetStatus, assetStatusWords } from "../records/words";

const icons: Record<AssetStatus, LucideIcon> = {
  active: CircleCheck,
  stock: Package,
  available: PackageCheck,
  assigned: ArrowUpDown,
  in_service: CircleCheck,
  broken: TriangleAlert,
  maintenance: Wrench,
  repair: Wrench,
  transferred: ArrowUpDown,
  lost: CircleX,
  stolen: CircleX,
  out_of_service: CircleX,
  sold: ShoppingCart,
  disposed: Trash2,
  retired: Trash2,
  archived: Trash2,
};

export const AssetStatusBadge = ({ status }: { status: string | null | undefined }) => {
  if (status === undefined) throw new Error("Le statut de l’asset est requis.");
  const known = findAssetStatus(status);
  if (!known) throw new Error("Le statut de l’asset est invalide.");
  return (
    <StatusBadge tone={toneOf(assetStatusWords, known)} icon={icons[known]}>
      {wordOf(assetStatusWords, known)}
    </StatusBadge>
  );
};
