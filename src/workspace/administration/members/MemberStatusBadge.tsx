/*
 * Shows a member's status as a badge; suspended and removed share the neutral tone, so the label
 * has to tell them apart.
 */
import type { EspaceMemberStatus } from "@/core/records/espace";
import { StatusBadge } from "@/ui/feedback/StatusBadge";
import { espaceMemberStatusLabel } from "../espaceLabels";

const tones = { active: "good", suspended: "neutral", removed: "neutral" } as const;

export const MemberStatusBadge = ({ status }: { status: EspaceMemberStatus }) => (
  <StatusBadge tone={tones[status]}>{espaceMemberStatusLabel(status)}</StatusBadge>
);
