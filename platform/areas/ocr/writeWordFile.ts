import { Document, Packer, Paragraph, Tab, TextRun } from "docx";

/** A paragraph for each line, its columns parted by tabs, and a new page for each page. */
export const writeWordFile = (pages: string[]) => {
  const toParagraph = (line: string) => {
    const columns = line.split("\t").flatMap((column, index) => (index > 0 ? [new Tab(), column] : [column]));
    return new Paragraph({ children: [new TextRun({ children: columns })] });
  };
  const sections = pages.map((text) => ({ children: text.split("\n").map(toParagraph) }));
  return Packer.toBuffer(new Document({ creator: "Brevantil", lastModifiedBy: "Brevantil", sections }));
};
