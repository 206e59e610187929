import type { AssetTransfer } from "../records/transfer";

const mostDestinations = 6;

/** The most frequent first, ties in the order of the list. Transfers without a place form a group of their own. */
export const topDestinations = (transfers: readonly Pick<AssetTransfer, "toLocationName">[]) => {
  const counts = new Map<string, number>();
  for (const { toLocationName } of transfers) {
    const name = toLocationName || "Sans destination";
    counts.set(name, (counts.get(name) ?? 0) + 1);
  }
  const top = [...counts].sort(([, one], [, other]) => other - one).slice(0, mostDestinations);
  return { categories: top.map(([name]) => name), values: top.map(([, count]) => count) };
};
