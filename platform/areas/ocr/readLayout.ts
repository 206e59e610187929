import { readDocument } from "@platform/reading/readDocument";
import { type OcrResultLayout, splitWords } from "@/modules/ocr/records/ocrJob";

/** The text of a document, page by page, line by line and word by word. */
export const readLayout = async (content: Buffer, report: (share: number) => void): Promise<OcrResultLayout> => {
  const { pages, isScanned } = await readDocument(content, report);
  return {
    text: pages.filter(Boolean).join("\n\n"),
    pages: pages.map((text, index) => ({
      page: index + 1,
      text,
      lines: text.split("\n").filter(Boolean),
      tokens: splitWords(text),
    })),
    // The application knows two sources: the local reader's recognition stands in for the second.
    source: isScanned ? "pp-structure-v3" : "pdf-native",
    isScanned,
  };
};
