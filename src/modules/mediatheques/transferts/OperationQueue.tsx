import { ArrowRightLeft, CircleX, Play } from "lucide-react";
import { Button } from "@/ui/buttons/Button";
import { EmptyState } from "@/ui/feedback/EmptyState";
import { StatusBadge } from "@/ui/feedback/StatusBadge";
import { SectionHeader } from "@/ui/page/SectionHeader";
import { FtTable } from "@/ui/table/FtTable";
import type { TransferComputer, TransferControl, TransferOperation } from "../records/transfers";
import { formatCapacity, formatSpeed, kindLabels, transferStates, verificationText } from "./transferTexts";

type OperationQueueProps = {
  operations: readonly TransferOperation[];
  computers: readonly TransferComputer[];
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
            render: ({ kind, pcId, folder }) => (
              <>
                {kindLabels[kind]} · {computers.find(({ id }) => id === pcId)?.label}
                <span className="block font-normal text-muted text-sm">{folder}</span>
              </>
            ),
          },
          { key: "state", header: "État et vérification", label: "", render: renderState },
          { key: "progress", header: "Progression", label: "", isWide: true, fullWidth: true, render: renderProgress },
          {
            key: "actions",
            header: "Actions",
            render: (operation) => {
              const { canResume, canCancel } = transferStates[operation.progress.state];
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

const renderState = ({ kind, progress }: TransferOperation) => {
  const { label, tone } = transferStates[progress.state];
  return (
    <div className="grid gap-1">
      <StatusBadge tone={tone}>{label}</StatusBadge>{" "}
      {kind === "copy" && <p className="text-muted text-sm">{verificationText(progress.verification)}</p>}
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
  const { fileName, fileIndex, fileCount, copiedBytes, totalBytes } = progress;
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
          className="h-2 w-full appearance-none overflow-hidden rounded-full [&::-webkit-progress-bar]:bg-line [&::-webkit-progress-value]:bg-accent"
        />
      )}
      <span className="text-muted empty:hidden">{formatSpeed(progress)}</span>
    </span>
  );
};
