import { readDocument } from "@platform/reading/readDocument";
import type { CvImportKind, CvImportResult } from "@/cv/records/cvImport";
import { normalizeCv } from "@/documents/records/normalizeCv";
import { fillCv } from "./fillCv";
import { fillLetter } from "./fillLetter";
import { toPhrases } from "./phrases";

export type CvUpload = { content: Buffer; kind: CvImportKind };

/** The CV, letter or job request that a file holds. The platform runs it through `runInChildProcess`. */
export const readCv = async (
  { content: file, kind }: CvUpload,
  report: (share: number) => void,
): Promise<CvImportResult> => {
  const phrases = toPhrases(await readDocument(file, report));
  if (kind !== "cv") return { kind, ...fillLetter(phrases, kind) };
  const { content, render, layout } = normalizeCv(fillCv(phrases));
  return { kind, stepData: content, cvDocument: { content, render, layout } };
};
