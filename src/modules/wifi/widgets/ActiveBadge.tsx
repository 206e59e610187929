/*
 * Shows a boolean as a badge whose tone and French word change together.
 */
import { StatusBadge } from "@/ui/feedback/StatusBadge";

export const ActiveBadge = ({ active }: { active: boolean }) => (
  <StatusBadge tone={active ? "good" : "neutral"}>{active ? "Actif" : "Désactivé"}</StatusBadge>
);
