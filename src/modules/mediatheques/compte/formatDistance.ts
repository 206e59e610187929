import { formatNumber } from "@/ui/format";

/** "450 m", "12,3 km". */
export const formatDistance = (km: number) =>
  km < 1 ? `${Math.round(km * 1000)} m` : `${formatNumber(Math.round(km * 10) / 10)} km`;
