/*
 * Gives the shape of the dashboard's data: totals, distributions, costs by period and two lists of
 * assets.
 */
import type { Asset } from "./asset";

type Distribution = { label: string; count: number }[];
/**
 * Picked from `Asset`, so a changed field type there carries over to both lists.
 */
export type AlertedAsset = Pick<Asset, "id" | "name" | "code" | "typeName" | "status">;

export type AssetsDashboard = {
  currency: string;
  totals: {
    total: number;
    available: number;
    assigned: number;
    portfolioValue: number;
    tco: number;
    averageHealthScore: number;
    upcomingMaintenances: number;
    critical: number;
    expiredWarranties: number;
    depreciationYtd: number;
    maintenanceCosts: number;
  };
  statusDistribution: Distribution;
  typeDistribution: Distribution;
  monthlyCosts: { period: string; total: number }[];
  /**
   * `currentValue` may be null in these rows, as on the asset.
   */
  riskAlerts: (AlertedAsset & Pick<Asset, "healthScore" | "currentValue">)[];
  alerts: (AlertedAsset & Pick<Asset, "updatedAt">)[];
};
