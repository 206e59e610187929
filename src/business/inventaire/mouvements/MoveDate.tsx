import { useTimeZone } from "@/core/workspace/espaceTime";
import type { StockMove } from "../records/stock";
import { formatMoveDate } from "./moveTexts";

/** On the workspace’s clocks. */
export const MoveDate = ({ move }: { move: StockMove }) => (
  <span className="whitespace-nowrap tabular-nums">{formatMoveDate(move.moveDate, useTimeZone())}</span>
);
