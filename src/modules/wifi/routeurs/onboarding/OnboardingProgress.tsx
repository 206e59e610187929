/*
 * Shows how far a router's installation has come: a bar with the current phase, then the list of
 * steps with their phases. It draws what the provisioning record says and keeps no state, so it
 * moves on when a new record is passed in. Steps and phases share StatusMark, which gives each
 * status its icon, colour and spoken label.
 */
import { Circle, CircleCheck, CircleDot, CircleMinus } from "lucide-react";
import { ProgressBar } from "@/ui/feedback/ProgressBar";
import type { WifiRouterProvisioning } from "../../records/provisioning";

/**
 * A status missing from this map is drawn as not reached, so a new status needs an entry here to
 * be told apart.
 */
const marks = new Map([
  ["current", { Icon: CircleDot, label: "En cours", color: "text-accent" }],
  ["completed", { Icon: CircleCheck, label: "Terminée", color: "text-success" }],
  ["skipped", { Icon: CircleMinus, label: "Ignorée", color: "text-muted" }],
]);
const notReached = { Icon: Circle, label: "À venir", color: "text-muted" };

/** In a narrow page the list of steps goes under the stage, so that what is to be done stays in sight. */
export const OnboardingProgress = ({ progress }: Pick<WifiRouterProvisioning, "progress">) => {
  const { currentStep, totalSteps, currentPhase, steps } = progress;
  // Skipped steps count as done, otherwise an installation that skips one could never reach 100 %.
  const done = steps.filter(({ status }) => status === "completed" || status === "skipped").length;
  // With 5 steps, 2 completed and 1 skipped, this gives 60. The current step adds nothing until it
  // ends, so "Étape 2 sur 5" can stand beside 20 %. A total of 0 gives 0 instead of a division by
  // zero.
  const percent = totalSteps > 0 ? (done / totalSteps) * 100 : 0;
  return (
    <>
      <div className="card col-span-full flex flex-col gap-2">
        <div className="flex items-baseline justify-between gap-3">
          <p aria-live="polite">
            <strong className="mr-2 font-semibold">
              Étape {currentStep} sur {totalSteps}
            </strong>{" "}
            <span className="text-muted">{currentPhase.title}</span>
          </p>
          <span className="whitespace-nowrap tabular-nums">{Math.round(percent)} %</span>
        </div>
        <ProgressBar label="Avancement de l’installation" percent={percent} />
      </div>
      <ol className="card flex flex-col gap-4 @max-3xl:order-last">
        {steps.map(({ number, title, status, phases }) => (
          <li key={number} aria-current={status === "current" ? "step" : undefined} className="flex gap-3">
            <StatusMark status={status} size={20} />
            <div className="min-w-0">
              <p className="text-muted text-sm">Étape {number}</p>
              <p className="font-semibold">{title}</p>
              <ul className="mt-1 flex flex-col gap-1 text-sm empty:hidden">
                {phases.map((phase) => (
                  <li
                    key={phase.stage}
                    className={`flex items-center gap-2 ${phase.status === "current" ? "" : "text-muted"}`}
                  >
                    <StatusMark status={phase.status} size={14} />
                    {phase.title}
                  </li>
                ))}
              </ul>
            </div>
          </li>
        ))}
      </ol>
    </>
  );
};

const StatusMark = ({ status, size }: { status: string; size: number }) => {
  // The label is needed for screen readers, as the icon is the sole sign of the status for steps
  // and phases that aren't current.
  const { Icon, label, color } = marks.get(status) ?? notReached;
  return <Icon role="img" aria-label={label} size={size} strokeWidth={1.75} className={`shrink-0 ${color}`} />;
};
