import type { Own } from "./own";
import { collection } from "./store";

type Counter = { counterId: number; espaceId: number; series: string; last: number };
const counters = collection<Counter>()("counters", "counterId");

/**
 * The workspace's next number in a series: "FAC-2026" gives "FAC-2026-0001", then "FAC-2026-0002". There are no gaps,
 * since a refused write gives its number back.
 */
export const nextNumber = (own: Own, series: string, digits = 4) => {
  const { counterId, last } = own(counters).find({ series }) ?? own(counters).add({ series, last: 0 });
  own(counters).change(counterId, { last: last + 1 });
  return `${series}-${String(last + 1).padStart(digits, "0")}`;
};
