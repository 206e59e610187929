import { Check } from "lucide-react";
import type { ReactNode } from "react";

export type Option = { value: string; label: string; isChosen: boolean; media?: ReactNode; detail?: string };

type OptionRowProps = Option & {
  /** Among the `count` options of the list, of which a part is drawn. */
  place: number;
  count: number;
};

/** A line of an `OptionPicker`'s list. Nothing but markup: a list can hold hundreds. */
export const OptionRow = ({ label, isChosen, media, detail, place, count }: OptionRowProps) => (
  <div
    role="option"
    tabIndex={-1}
    aria-label={detail ? `${label} ${detail}` : label}
    aria-selected={isChosen}
    aria-posinset={place + 1}
    aria-setsize={count}
    data-place={place}
    className="flex min-h-(--option) cursor-pointer select-none items-center gap-2 rounded-control px-2 py-1.5 outline-none focus:bg-accent-soft"
  >
    {media}
    <span className="wrap-anywhere min-w-0 flex-1">{label}</span>
    {detail && <span className="text-muted">{detail}</span>}
    {isChosen && <Check size={18} strokeWidth={1.75} className="shrink-0 text-accent" aria-hidden />}
  </div>
);
