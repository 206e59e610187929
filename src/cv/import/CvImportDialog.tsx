/*
 * Shows the progress of a document import: stage, elapsed time, queue position, percentage, steps
 * and activity messages. Everything but the seconds counter is derived from the state passed in,
 * and the buttons only call the given actions, so the import itself runs elsewhere. A non-null
 * failureKind switches the whole dialog at once: icon and bar change, the clock stops, no step is
 * current, and the footer offers a retry in place of the waiting choices.
 */
import {
  Bell,
  Check,
  FilePen,
  FileText,
  Inbox,
  LoaderCircle,
  ScanSearch,
  Settings2,
  TriangleAlert,
} from "lucide-react";
import { Dialog } from "radix-ui";
import { useEffect, useState } from "react";
import { Button } from "@/ui/buttons/Button";
import { InlineAlert } from "@/ui/feedback/InlineAlert";
import { ProgressBar } from "@/ui/feedback/ProgressBar";
import { DialogSurface } from "@/ui/modal/DialogSurface";
import type { CvImportActions } from "./createCvImport";
import type { CvImport } from "./cvImportTransitions";

type CvImportDialogProps = { state: CvImport; actions: CvImportActions; isPublic: boolean };

/** Only its own buttons close it: a public import that was left would be lost. */
export const CvImportDialog = ({ state, actions, isPublic }: CvImportDialogProps) => {
  const { queuePosition, queueTotal } = state;
  const hasFailed = state.failureKind !== null;
  return (
    <DialogSurface className="w-130">
      <div className="flex min-h-0 flex-col gap-4 overflow-y-auto p-4">
        <header className="flex items-start gap-3">
          <ImportStatusIcon hasFailed={hasFailed} />
          <div className="min-w-0 flex-1">
            <p className="text-muted text-sm">Assistant d’importation{state.isResumed && " · reprise"}</p>
            <Dialog.Title className="font-semibold text-lg">{state.stage}</Dialog.Title>
            <p className="flex flex-wrap gap-x-3 text-muted text-sm tabular-nums">
              <ElapsedTime startedAt={state.startedAt} isRunning={!hasFailed} />
              {queuePosition !== null && queueTotal !== null && (
                <span>
                  File d’attente {queuePosition}/{queueTotal}
                </span>
              )}
            </p>
          </div>
          <span className="font-semibold text-lg tabular-nums">{state.progress}%</span>
        </header>
        <ProgressBar label="Progression réelle de l’importation" percent={state.progress} hasFailed={hasFailed} />
        <Steps state={state} />
        <ActivityLog messages={state.stageMessages} />
        <InlineAlert error={state.error} />
      </div>
      <footer className="flex flex-wrap items-center justify-end gap-2 border-line border-t px-4 py-3 max-sm:*:grow">
        {hasFailed ? (
          <FailureActions state={state} actions={actions} />
        ) : (
          <WaitingActions state={state} actions={actions} isPublic={isPublic} />
        )}
      </footer>
    </DialogSurface>
  );
};

/**
 * Hidden from screen readers, because the stage title and the error text beside it already say
 * what the colour and the spin show.
 */
export const ImportStatusIcon = ({ hasFailed }: { hasFailed: boolean }) => (
  <span
    aria-hidden
    className={`grid size-10 shrink-0 place-items-center rounded-full ${hasFailed ? "bg-danger-soft text-danger" : "bg-accent-soft text-accent"}`}
  >
    {hasFailed ? (
      <TriangleAlert size={20} strokeWidth={1.75} />
    ) : (
      <LoaderCircle size={20} strokeWidth={1.75} className="animate-spin" />
    )}
  </span>
);

/**
 * Expects whole seconds. 59 gives "59 s" and 65 gives "1 min 05 s"; there are no hours, so 3725
 * gives "62 min 05 s".
 */
const formatImportDuration = (seconds: number) =>
  seconds < 60 ? `${seconds} s` : `${Math.floor(seconds / 60)} min ${String(seconds % 60).padStart(2, "0")} s`;

/** Keeps its last value once the import has stopped. */
const ElapsedTime = ({ startedAt, isRunning }: { startedAt: number | null; isRunning: boolean }) => {
  const [seconds, setSeconds] = useState(0);
  useEffect(() => {
    if (!isRunning || startedAt === null) return;
    // Recomputed from the start time instead of adding one per tick, so a timer slowed down in a
    // background tab still shows the right duration. The floor at 0 covers a start time slightly
    // ahead of this device's clock.
    const count = () => setSeconds(Math.max(0, Math.floor((Date.now() - startedAt) / 1000)));
    // Counts at once, otherwise an import already under way would show 0 s for its first second on
    // screen.
    count();
    const timer = setInterval(count, 1000);
    return () => clearInterval(timer);
  }, [startedAt, isRunning]);
  return <span>{formatImportDuration(seconds)}</span>;
};

/**
 * The order matters, as a step counts as done when it stands before the current one. The null
 * stage of the first step matches an import that has not reported a stage yet.
 */
const cvImportSteps = [
  { label: "Réception", icon: Inbox, stage: null },
  { label: "Préparation", icon: Settings2, stage: "uploaded" },
  { label: "Lecture du document", icon: FileText, stage: "forwarding" },
  { label: "Analyse du contenu", icon: ScanSearch, stage: "processing" },
  { label: "Création du formulaire", icon: FilePen, stage: "finalizing" },
];

const Steps = ({ state: { importStage, failureKind } }: { state: CvImport }) => {
  // The index of the current step, which is also the number of finished ones: "processing" gives
  // 3, so three steps are ticked and the fourth is current. "completed" has no step of its own and
  // gives 5, which ticks them all. An unlisted stage gives -1, with nothing ticked or current.
  const reached =
    importStage === "completed" ? cvImportSteps.length : cvImportSteps.findIndex(({ stage }) => stage === importStage);
  // After a failure no step is current, though the finished ones keep their tick. The cap keeps
  // the last step highlighted on completion, when reached is 5 and the last index is 4.
  const active = failureKind ? -1 : Math.min(reached, cvImportSteps.length - 1);
  return (
    <ol className="flex flex-col gap-2">
      {cvImportSteps.map(({ label, icon }, index) => {
        const isDone = index < reached;
        const Icon = isDone ? Check : icon;
        return (
          <li
            key={label}
            aria-current={index === active ? "step" : undefined}
            className={`group flex items-center gap-3 aria-[current]:font-semibold aria-[current]:text-ink ${isDone ? "" : "text-muted"}`}
          >
            <span
              className={`mx-1.5 grid size-7 place-items-center rounded-full group-aria-[current]:bg-accent group-aria-[current]:text-on-accent ${isDone ? "bg-accent-soft text-accent" : "bg-canvas"}`}
            >
              <Icon size={16} strokeWidth={1.75} aria-hidden />
            </span>
            {label}
            {isDone && <span className="sr-only"> : terminé</span>}
          </li>
        );
      })}
    </ol>
  );
};

/**
 * The text of a message is its React key, so the messages must differ from one another.
 */
const ActivityLog = ({ messages }: { messages: string[] }) => (
  <details className="text-muted text-sm">
    <summary className="min-h-10 justify-between rounded-control">Activité en direct ({messages.length})</summary>
    <ol aria-label="Activité de l’importation" aria-live="polite" className="rounded-control bg-canvas p-3">
      {messages.map((message) => (
        <li key={message}>{message}</li>
      ))}
    </ol>
  </details>
);

/**
 * Labels for the failures where a retry resumes something narrower than the whole import. Any
 * other kind finds no entry and gets the general label in FailureActions.
 */
const retryLabels: Record<string, string> = {
  finalization: "Réessayer la création du document",
  synchronization: "Vérifier à nouveau l’importation",
};

/**
 * The same retry action is called whatever the kind of failure; only the wording of the button
 * changes here.
 */
const FailureActions = ({ state, actions }: Omit<CvImportDialogProps, "isPublic">) => (
  <>
    <Button onClick={actions.backToForm}>Retour au formulaire</Button>
    <Button look="main" onClick={actions.retry}>
      {retryLabels[state.failureKind ?? ""] ?? "Relancer l’importation"}
    </Button>
  </>
);

/**
 * The order of the checks matters: a public import gets no button at all, even if it is marked as
 * in the background. After that, a background import can hide its progress, and the remaining case
 * offers to move there.
 */
const WaitingActions = ({ state, actions, isPublic }: CvImportDialogProps) => {
  // A plain function that returns an element, not a component. The full basis gives the hint a
  // line of its own above the buttons in the wrapping footer.
  const hint = (text: string) => <p className="basis-full text-muted text-sm">{text}</p>;
  if (isPublic) return hint("Veuillez attendre la fin de l’importation.");
  if (state.isInBackground)
    return (
      <>
        {hint("Vous serez averti dès que le document sera prêt.")}
        <Button onClick={() => actions.setProgressHidden(true)}>Masquer la progression</Button>
      </>
    );
  // The notification is offered only between the first reported stage and completion. Outside that
  // span the hint stands alone.
  return (
    <>
      {hint("Le traitement continue en arrière-plan si vous choisissez d’être averti.")}
      {state.importStage !== null && state.importStage !== "completed" && (
        <Button icon={Bell} onClick={actions.notifyWhenDone}>
          M’avertir quand ce sera fini
        </Button>
      )}
    </>
  );
};
