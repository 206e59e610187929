import {
  ArrowUpDown,
  CircleCheck,
  CircleX,
  Package,
  PackageCheck,
  ShoppingCart,
  Trash2,
  TriangleAlert,
  Wrench,
} from "lucide-react";
import type { ComponentProps } from "react";
import { StatusBadge } from "@/ui/feedback/StatusBadge";
import { findAssetStatus } from "../records/labels";
import type { AssetStatus } from "../records/options";

const assetStatusBadges: Record<AssetStatus, Omit<ComponentProps<typeof StatusBadge>, "children">> = {
  active: { tone: "good", icon: CircleCheck },
  stock: { tone: "info", icon: Package },
  available: { tone: "good", icon: PackageCheck },
  assigned: { tone: "accent", icon: ArrowUpDown },
  in_service: { tone: "good", icon: CircleCheck },
  broken: { tone: "bad", icon: TriangleAlert },
  maintenance: { tone: "warning", icon: Wrench },
  repair: { tone: "warning", icon: Wrench },
  transferred: { tone: "accent", icon: ArrowUpDown },
  lost: { tone: "bad", icon: CircleX },
  stolen: { tone: "bad", icon: CircleX },
  out_of_service: { tone: "neutral", icon: CircleX },
  sold: { tone: "info", icon: ShoppingCart },
  disposed: { tone: "neutral", icon: Trash2 },
  retired: { tone: "neutral", icon: Trash2 },
  archived: { tone: "neutral", icon: Trash2 },
};

export const AssetStatusBadge = ({ status }: { status: string | null | undefined }) => {
  if (status === undefined) throw new Error("Le statut de l’asset est requis.");
  const option = findAssetStatus(status);
  if (!option) throw new Error("Le statut de l’asset est invalide.");
  return <StatusBadge {...assetStatusBadges[option.value]}>{option.label}</StatusBadge>;
};
