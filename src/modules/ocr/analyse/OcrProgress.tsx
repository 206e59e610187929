/*
 * Shows the upload and the processing of a document side by side, each with its percentage, bar
 * and line of detail.
 */
import { ProgressBar } from "@/ui/feedback/ProgressBar";
import type { OcrUploadProgress } from "../ocrApi";
import type { OcrJob } from "../records/ocrJob";
import { ocrFileSize, ocrJobStatusText, processingPercent } from "./ocrTexts";

type OcrProgressProps = { upload: OcrUploadProgress; job: OcrJob | null };

/**
 * The job is null until its first record arrives, and the second step then reads 0 % and "Création
 * du job OCR.". Only that step can be marked as failed, since a failed upload clears
 * uploadProgress and the page then removes the whole panel.
 */
export const OcrProgress = ({ upload, job }: OcrProgressProps) => (
  <div className="grid @xl:grid-cols-2 gap-x-6 gap-y-3 border-line border-t pt-4">
    <Step
      label="Envoi du document"
      percent={upload.percent}
      detail={`${ocrFileSize(upload.loaded)} sur ${ocrFileSize(upload.total)}`}
    />
    <Step
      label="Traitement OCR"
      percent={processingPercent(job)}
      detail={ocrJobStatusText(job)}
      hasFailed={job?.state === "failed"}
    />
  </div>
);

type StepProps = { label: string; percent: number; detail: string; hasFailed?: boolean };

/**
 * The percentage is printed as received, so callers round it first.
 */
const Step = ({ label, percent, detail, hasFailed = false }: StepProps) => (
  <div className="flex flex-col gap-1">
    <div className="flex justify-between gap-3">
      <span>{label}</span>
      <span className="font-semibold tabular-nums">{percent} %</span>
    </div>
    <ProgressBar label={label} percent={percent} hasFailed={hasFailed} />
    <p className={`text-sm ${hasFailed ? "text-danger" : "text-muted"}`}>{detail}</p>
  </div>
);
