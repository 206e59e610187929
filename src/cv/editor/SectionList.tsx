import { Plus, X } from "lucide-react";
import { BoutonIcon } from "@/ui/buttons/BoutonIcon";
import { StatusBadge } from "@/ui/feedback/StatusBadge";
import { leaveRow } from "@/ui/page/titleFocus";

export type StepFillStats = { total: number; filled: number; done: boolean };

type StepStats<Step extends string> = Partial<Record<Step, StepFillStats>>;

export type SectionListProps<Step extends string> = {
  activeSteps: readonly Step[];
  activeStep: Step;
  stepStats: StepStats<Step>;
  sectionTitles: Record<Step, string>;
  sectionsLabel: string;
  /** The sections that may be added and removed. */
  optionalSteps?: readonly Step[];
  onNavigate: (step: Step) => void;
  onActivate?: (step: Step) => void;
  onDeactivate?: (step: Step) => void;
  /** Closes the dialog that holds the list. */
  onClose?: () => void;
};

export const completionOf = <Step extends string>(steps: readonly Step[], stats: StepStats<Step>) => {
  const doneCount = steps.filter((step) => stats[step]?.done).length;
  return { doneCount, percent: steps.length === 0 ? 0 : Math.round((doneCount / steps.length) * 100) };
};

const statusOf = (stats?: StepFillStats) => {
  if (!stats?.filled) return { label: "À remplir", dot: "bg-field-line" };
  return stats.done ? { label: "Complète", dot: "bg-success" } : { label: "En cours", dot: "bg-info" };
};

/** The list fades out over this length where it goes on. */
const fadedEdge = 32;

/** Scrolls the list alone: `scrollIntoView` would move a low page as well. */
const scrollIntoList = (row: HTMLElement | null) => {
  const list = row?.closest("div");
  if (!row || !list) return;
  const { top, bottom } = list.getBoundingClientRect();
  const wanted = row.getBoundingClientRect();
  const below = wanted.bottom + fadedEdge - bottom;
  const above = top + fadedEdge - wanted.top;
  list.scrollTop += Math.max(0, below) - Math.max(0, above);
};

/** The sections of a full form with their fill states, and those that can be added. */
export const SectionList = <Step extends string>({
  activeSteps,
  activeStep,
  stepStats,
  sectionTitles,
  sectionsLabel,
  optionalSteps = [],
  onNavigate,
  onActivate,
  onDeactivate,
  onClose,
  listClassName,
}: SectionListProps<Step> & { listClassName?: string }) => {
  const { doneCount, percent } = completionOf(activeSteps, stepStats);
  const addableSteps = optionalSteps.filter((step) => !activeSteps.includes(step));
  const choose = (action: (step: Step) => void, step: Step) => () => {
    onClose?.();
    action(step);
  };

  return (
    <div className="flex flex-col gap-2">
      <div className="flex items-center justify-between gap-2 px-1">
        <p>
          <span className="block font-semibold">{sectionsLabel}</span>
          <span className="text-muted text-sm">{activeSteps.length} actives</span>
        </p>
        <StatusBadge tone="neutral">
          {doneCount}/{activeSteps.length}
        </StatusBadge>
      </div>
      <div aria-hidden className="mx-1 h-1.5 overflow-hidden rounded-full bg-line">
        <div className="h-full origin-left bg-mark transition-transform" style={{ scale: `${percent}% 1` }} />
      </div>

      <div className={listClassName}>
        <ol>
          {activeSteps.map((step, index) => {
            const { label, dot } = statusOf(stepStats[step]);
            const isCurrent = step === activeStep;
            return (
              <li
                key={step}
                ref={isCurrent ? scrollIntoList : undefined}
                className={`flex items-center rounded-control ${isCurrent ? "bg-accent-soft" : ""}`}
              >
                <button
                  type="button"
                  aria-current={isCurrent ? "step" : undefined}
                  onClick={choose(onNavigate, step)}
                  className={`${rowLook} py-1.5`}
                >
                  <span className="text-muted text-sm tabular-nums">{String(index + 1).padStart(2, "0")}</span>
                  <span className="min-w-0 flex-1">
                    <span className={`block ${isCurrent ? "font-semibold" : ""}`}>{sectionTitles[step]}</span>
                    <span className="flex items-center gap-1.5 text-muted text-sm">
                      <span aria-hidden className={`size-2 rounded-full ${dot}`} />
                      {label}
                    </span>
                  </span>
                </button>
                {onDeactivate && optionalSteps.includes(step) && (
                  <BoutonIcon
                    icon={X}
                    aria-label={`Retirer ${sectionTitles[step]}`}
                    onClick={(press) => {
                      leaveRow(press);
                      choose(onDeactivate, step)();
                    }}
                  />
                )}
              </li>
            );
          })}
        </ol>
        {onActivate && addableSteps.length > 0 && (
          <ul aria-label="Sections à ajouter" className="mt-2 border-line border-t pt-2">
            {addableSteps.map((step) => (
              <li key={step} className="flex">
                <button type="button" onClick={choose(onActivate, step)} className={`${rowLook} text-accent`}>
                  <Plus size={18} strokeWidth={1.75} aria-hidden className="shrink-0" />
                  {sectionTitles[step]}
                </button>
              </li>
            ))}
          </ul>
        )}
      </div>
    </div>
  );
};

const rowLook =
  "flex min-h-11 min-w-0 flex-1 items-center gap-3 rounded-control px-2 text-left -outline-offset-2 hover:bg-accent-soft";
