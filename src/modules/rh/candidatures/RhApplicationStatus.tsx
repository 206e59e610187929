/*
 * Draws an application's status as a badge, with its tone from the map here and its words from the
 * shared labels.
 */
import { StatusBadge } from "@/ui/feedback/StatusBadge";
import { rhApplicationStatusLabels, type RhApplicationStatus as Status } from "../records/application";

const tones = {
  received: "warning",
  shortlisted: "info",
  interview: "info",
  accepted: "accent",
  rejected: "neutral",
  hired: "good",
} as const;

export const RhApplicationStatus = ({ status }: { status: Status }) => (
  <StatusBadge tone={tones[status]}>{rhApplicationStatusLabels[status]}</StatusBadge>
);
