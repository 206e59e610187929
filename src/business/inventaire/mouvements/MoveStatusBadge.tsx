import { StatusBadge } from "@/ui/feedback/StatusBadge";
import type { StockMove } from "../records/stock";

export const MoveStatusBadge = ({ move }: { move: StockMove }) =>
  move.status === "cancelled" ? <StatusBadge>Annulé</StatusBadge> : <StatusBadge tone="good">Validé</StatusBadge>;
