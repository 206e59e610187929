/*
 * Shows transfer operations as a table, one row each, with what was asked, how far it has come and
 * the buttons to resume or cancel it. The component holds no state: operations and computers
 * arrive as props, and a click hands the row's operation and the wanted action to onControl, so
 * the caller does the work. The state and progress cells have their own render functions below,
 * and the wording of places, checks, sizes and speeds comes from transferTexts.
 */
import { ArrowRightLeft, CircleX, Play } from "lucide-react";
import { wordOf } from "@/core/values/words";
import { Button } from "@/ui/buttons/Button";
import { EmptyState } from "@/ui/feedback/EmptyState";
import { StatusWord } from "@/ui/feedback/StatusWord";
import { SectionHeader } from "@/ui/page/SectionHeader";
import { FtTable } from "@/ui/table/FtTable";
import {
  type TransferComputer,
  type TransferControl,
  type TransferOperation,
  transferKindWords,
  transferStateWords,
} from "../records/transfers";
import { describePlace, describeVerification, formatCapacity, formatSpeed } from "./transferTexts";

type OperationQueueProps = {
  operations: readonly TransferOperation[];
  /**
   * Looked up by pcId to name the source computer of a row, and to find its medium where the
   * operation carries none.
   */
  computers: readonly TransferComputer[];
  /**
   * False greys the buttons out without removing them, so rows keep their shape while another
   * action runs or the events are interrupted.
   */
  canControl: boolean;
  onControl: (operation: TransferOperation, action: TransferControl) => void;
};

export const OperationQueue = ({ operations, computers, canControl, onControl }: OperationQueueProps) => (
  <section className="grid gap-3">
    <SectionHeader titre="Files d’attente et historique" infos="" />
    {operations.length === 0 ? (
      <EmptyState icon={ArrowRightLeft} titre="Aucun transfert" text="" />
    ) : (
      <FtTable
        rows={operations}
        getRowKey={({ id }) => id}
        columns={[
          {
            key: "operation",
            header: "Opération",
            render: ({ kind, pcId, targetId, target, folder }) => {
              const computer = computers.find(({ id }) => id === pcId);
              // The medium stored with the operation wins over the computer's present list, which
              // may have lost it since. If neither has it, describePlace leaves the missing names
              // out and shows the folder alone.
              const place = describePlace(target ?? computer?.targets.find(({ id }) => id === targetId), folder);
              return (
                <>
                  {wordOf(transferKindWords, kind)} · {computer?.label}
                  <span className="block font-normal text-muted text-sm">{place}</span>
                </>
              );
            },
          },
          { key: "state", header: "État et vérification", label: "", render: renderState },
          { key: "progress", header: "Progression", label: "", isWide: true, fullWidth: true, render: renderProgress },
          {
            key: "actions",
            header: "Actions",
            render: (operation) => {
              const { state } = operation.progress;
              // A failed operation can be resumed like a paused one, and it passes the next test
              // too, so both states show two buttons. A completed or cancelled one shows none.
              const canResume = state === "paused" || state === "failed";
              const canCancel = state !== "completed" && state !== "cancelled";
              return (
                <>
                  {canResume && (
                    <Button
                      look="quiet"
                      icon={Play}
                      disabled={!canControl}
                      onClick={() => onControl(operation, "resume")}
                    >
                      Reprendre
                    </Button>
                  )}
                  {canCancel && (
                    <Button
                      look="quiet"
                      icon={CircleX}
                      disabled={!canControl}
                      onClick={() => onControl(operation, "cancel")}
                    >
                      Annuler
                    </Button>
                  )}
                </>
              );
            },
          },
        ]}
      />
    )}
  </section>
);

/**
 * Defined after the component that refers to it, which works because the column list is built when
 * the component renders, once the whole module has loaded. The verification paragraph is empty for
 * anything but a copy and for a cancelled copy, and its empty:hidden class then removes it from
 * the grid.
 */
const renderState = (operation: TransferOperation) => {
  const { progress } = operation;
  return (
    <div className="wrap-anywhere grid gap-1">
      <StatusWord words={transferStateWords} value={progress.state} />{" "}
      <p className="text-muted text-sm empty:hidden">{describeVerification(operation)}</p>
      {progress.error && (
        <p role="alert" className="text-danger text-sm">
          {progress.error}
        </p>
      )}
      {progress.warnings.map((warning) => (
        <p key={warning} className="text-sm text-warning">
          {warning}
        </p>
      ))}
    </div>
  );
};

/** Made of spans, which keep their lines in a card. */
const renderProgress = ({ progress }: TransferOperation) => {
  // The bar needs a known total above zero, since a progress element can't have a maximum of 0.
  // With a null total the text still appears, and formatCapacity writes "Non communiqué" in its
  // place. The remaining time is rounded up to whole minutes: 125 seconds read as 3 min.
  const { fileName, fileIndex, fileCount, copiedBytes, totalBytes } = progress;
  // Without files to count, a line such as "0 / 0 fichiers" would say nothing, so only the name is
  // shown.
  if (fileCount === 0) return fileName;
  return (
    <span className="inline-grid w-full gap-1 text-sm tabular-nums">
      <span className="wrap-anywhere empty:hidden">{fileName}</span>
      <span className="text-muted">
        {fileIndex} / {fileCount} fichiers · {formatCapacity(copiedBytes)} / {formatCapacity(totalBytes)}
      </span>
      {totalBytes !== null && totalBytes > 0 && (
        <progress
          aria-label="Volume transféré"
          max={totalBytes}
          value={copiedBytes}
          className="h-2 w-full appearance-none overflow-hidden rounded-full [&::-webkit-progress-bar]:bg-line [&::-webkit-progress-value]:bg-mark"
        />
      )}
      <span className="text-muted empty:hidden">{formatSpeed(progress)}</span>
    </span>
  );
};
