import { Check } from "lucide-react";
import type { ReactNode } from "react";

type OptionRowProps = { value: string; label: string; isChosen: boolean; media?: ReactNode; detail?: string };

/** A line of an `OptionPicker`'s list. Nothing but markup, drawn as it is scrolled into view: a list can hold thousands. */
export const OptionRow = ({ value, label, isChosen, media, detail }: OptionRowProps) => (
  <div
    role="option"
    tabIndex={-1}
    aria-label={detail ? `${label} ${detail}` : label}
    aria-selected={isChosen}
    data-value={value}
    className="flex min-h-10 [contain-intrinsic-block-size:auto_2.5rem] [content-visibility:auto] cursor-pointer select-none items-center gap-2 rounded-control px-2 py-1.5 outline-none focus:bg-accent-soft pointer-coarse:min-h-11"
  >
    {media}
    <span className="wrap-anywhere min-w-0 flex-1">{label}</span>
    {detail && <span className="text-muted">{detail}</span>}
    {isChosen && <Check size={18} strokeWidth={1.75} className="shrink-0 text-accent" aria-hidden />}
  </div>
);
