import { readPictureSize } from "@platform/core/http/readPictureSize";
import { detectFileType, type UploadedFile } from "@platform/core/http/uploads";
import { invalidRequest, Refusal } from "@platform/core/refusal";
import { megabyte } from "../core/http/requests";
import { openPictureReader } from "./openPictureReader";
import { type PageText, readPdfPages, type TextRun } from "./readPdfPages";

const largestMegabytes = 20;
/** An A0 page, scanned at 300 dpi. Recognition runs out of memory soon after. */
const mostMegapixels = 140;
const readableTypes = ["application/pdf", "image/png", "image/jpeg", "image/webp"];

/** The upload, or a refusal for what can be seen without reading it. */
export const requireReadableFile = (file: UploadedFile | undefined) => {
  if (!file) throw invalidRequest("Choisissez un fichier à lire.");
  if (file.content.length === 0) throw invalidRequest("Ce fichier est vide.");
  if (file.content.length > largestMegabytes * megabyte)
    throw new Refusal(413, "invalidPayload", `Le fichier ne doit pas dépasser ${largestMegabytes} Mo.`);
  const { type = "" } = detectFileType(file.content) ?? {};
  if (!readableTypes.includes(type))
    throw invalidRequest("Ce fichier est endommagé, ou n’est ni un PDF ni une image PNG, JPG ou WEBP.");
  const { width = 0, height = 0 } = readPictureSize(file.content, type) ?? {};
  if (width * height > mostMegapixels * 1_000_000)
    throw invalidRequest(`L’image ne doit pas dépasser ${mostMegapixels} mégapixels.`);
  return file;
};

export type DocumentText = {
  /** The text of each page, with a line break after each line but the last; empty for a blank page. */
  pages: string[];
  /** Some of it was recognised in a picture. */
  isScanned: boolean;
  /** Where the text of each page stands, since a document lists it in any order; null where that isn't known. */
  runs: (TextRun[] | null)[];
};

/**
 * The text of a file that passed `requireReadableFile`. Rejects with a `Refusal` when it is broken or has no text. The
 * platform runs it through `runInChildProcess`.
 */
export const readDocument = async (
  content: Buffer,
  report: (share: number) => void = () => {},
): Promise<DocumentText> => {
  const pictures = openPictureReader();
  try {
    const read: PageText[] =
      detectFileType(content)?.type === "application/pdf"
        ? await readPdfPages(content, pictures, report)
        : [{ ...(await pictures.read(content, report)), isScanned: true }];
    const pages = read.map(({ text }) => tidy(text));
    if (!pages.some((text) => /[\p{L}\p{N}]/u.test(text)))
      throw invalidRequest("Aucun texte lisible n’a été trouvé dans ce document.");
    const runs = read.map((page) => page.runs?.map((run) => ({ ...run, text: tidy(run.text) })) ?? null);
    return { pages, runs, isScanned: read.some(({ isScanned }) => isScanned) };
  } catch (error) {
    if (error instanceof Refusal) throw error;
    if (error instanceof Error && error.name === "PasswordException")
      throw invalidRequest("Ce PDF est protégé par un mot de passe.");
    throw invalidRequest("Ce fichier est endommagé et n’a pas pu être lu.");
  } finally {
    await pictures.close();
  }
};

/** A PDF's fonts can yield control characters, which no XML file may hold. Tabs part the columns of a table. */
const tidy = (text: string) =>
  text
    .replace(/(?![\n\t])[\p{Cc}\p{Cs}\uFFFE\uFFFF]/gu, " ")
    .split("\n")
    .map((line) => line.trim())
    .join("\n")
    .replace(/\n{3,}/g, "\n\n")
    .trim();
