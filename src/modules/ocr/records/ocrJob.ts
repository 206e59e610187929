export const ocrLanguages = ["fr", "en"] as const;
export type OcrLanguage = (typeof ocrLanguages)[number];

export const ocrProfileValues = ["text", "cv", "document", "administrative", "complete"] as const;
export type OcrProfile = (typeof ocrProfileValues)[number];

const runningStates = ["waiting", "prioritized", "delayed", "waiting-children", "active"] as const;

export type OcrJob = {
  /** The UUID that the client chose when it sent the document. */
  jobId: string;
  profile: OcrProfile;
  state: (typeof runningStates)[number] | "completed" | "failed";
  /** The percentage of work done. */
  progress: number;
  queuePosition: number | null;
  queueTotal: number | null;
  failedReason: string | null;
  filename: string;
  resultAvailable: boolean;
};

export const isRunning = (job: OcrJob) => runningStates.some((state) => state === job.state);

export type OcrResultPage = { page: number; text: string; lines: unknown[]; tokens: unknown[] };

export type OcrResultLayout = {
  text: string;
  pages: OcrResultPage[];
  /** The PDF's own text layer, or recognition in pictures. */
  source: "pdf-native" | "pp-structure-v3";
  isScanned: boolean;
};

export type OcrDocumentJob = { job: OcrJob; result?: { layout: OcrResultLayout } };

export const wordMediaType = "application/vnd.openxmlformats-officedocument.wordprocessingml.document";

export const splitWords = (text: string) => text.match(/\S+/g) ?? [];

/** "bail.v2.pdf" is saved as "bail.v2.ocr.txt". A point that opens the name starts no extension. */
export const ocrOutputName = (sourceName: string, extension: "txt" | "docx") => {
  const name = sourceName.trim();
  if (!name) throw new Error("Nom du fichier source manquant.");
  const point = name.lastIndexOf(".");
  return `${point > 0 ? name.slice(0, point) : name}.ocr.${extension}`;
};
