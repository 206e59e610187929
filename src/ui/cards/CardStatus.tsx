import type { ReactNode } from "react";

export type CardStatusProps = {
  statusLabel?: string;
  /** Takes the place of the badge that `statusLabel` gives. */
  statusNode?: ReactNode;
  statusTone?: "active" | "neutral";
};

export const CardStatus = ({ statusLabel, statusNode, statusTone = "neutral" }: CardStatusProps) => {
  if (statusNode) return statusNode;
  if (!statusLabel?.trim()) return null;
  const tone = statusTone === "active" ? "bg-success-soft text-success" : "bg-canvas text-muted";
  return <span className={`shrink-0 rounded-full px-2.5 py-0.5 font-semibold text-sm ${tone}`}>{statusLabel}</span>;
};
