import { Check, type LucideIcon } from "lucide-react";
import type { ReactNode } from "react";

type SmartInputPanelRowProps = {
  label: ReactNode;
  icon?: LucideIcon;
  /** Only for a row that can be toggled. */
  isChosen?: boolean;
  onPress: () => void;
};

export const SmartInputPanelRow = ({ label, icon: Icon, isChosen, onPress }: SmartInputPanelRowProps) => (
  <button
    type="button"
    aria-pressed={isChosen}
    className="flex min-h-9 w-full items-center gap-2 rounded-control px-2 text-left hover:bg-accent-soft aria-pressed:font-semibold pointer-coarse:min-h-11"
    onClick={onPress}
  >
    {Icon && <Icon size={18} strokeWidth={1.75} className="shrink-0 text-muted" aria-hidden />}
    <span className="wrap-anywhere min-w-0 flex-1">{label}</span>
    {isChosen && <Check size={18} strokeWidth={1.75} className="shrink-0 text-accent" aria-hidden />}
  </button>
);
