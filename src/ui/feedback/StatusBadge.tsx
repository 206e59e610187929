import type { LucideIcon } from "lucide-react";
import type { ReactNode } from "react";
import type { Tone } from "@/core/values/words";

const tones: Record<Tone, string> = {
  good: "bg-success-soft text-success",
  warning: "bg-warning-soft text-warning",
  bad: "bg-danger-soft text-danger",
  info: "bg-info-soft text-info",
  accent: "bg-accent-soft text-accent",
  neutral: "bg-line/60 text-muted",
};

type StatusBadgeProps = { tone?: Tone; icon?: LucideIcon; children: ReactNode };

/** The state of something, in a word or two. */
export const StatusBadge = ({ tone = "neutral", icon: Icon, children }: StatusBadgeProps) => (
  <span
    className={`status-badge inline-flex w-fit shrink-0 items-center gap-1.5 whitespace-nowrap rounded-full px-2 py-px font-semibold text-sm ${tones[tone]}`}
  >
    {Icon && <Icon size={16} strokeWidth={1.75} aria-hidden />}
    {children}
  </span>
);
