/*
 * Shows a record's status as the given node, else as a badge made from the label, else not at all.
 */
import type { ReactNode } from "react";
import { StatusBadge } from "../feedback/StatusBadge";

export type CardStatusProps = {
  statusLabel?: string;
  /** Takes the place of the badge that `statusLabel` gives. */
  statusNode?: ReactNode;
  statusTone?: "active" | "neutral";
};

export const CardStatus = ({ statusLabel, statusNode, statusTone = "neutral" }: CardStatusProps) => {
  if (statusNode) return statusNode;
  // A label of spaces only counts as none.
  if (!statusLabel?.trim()) return null;
  return <StatusBadge tone={statusTone === "active" ? "good" : "neutral"}>{statusLabel}</StatusBadge>;
};
