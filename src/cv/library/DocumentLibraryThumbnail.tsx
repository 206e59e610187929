import { memo, type Ref, useMemo, useRef } from "react";
import { createLetterDocumentDefinition } from "@/documents/letters/createLetterDocumentDefinition";
import { createTasmioDocumentDefinition } from "@/documents/model/createTasmioDocumentDefinition";
import { DocumentPreview } from "@/documents/preview/DocumentPreview";
import { useComputedZoom } from "../preview/useComputedZoom";
import type { LibraryItem } from "./libraryItems";

type DocumentLibraryThumbnailProps = {
  item: LibraryItem;
  /** Lays out every page, for the PDF. The frame still shows the first one only. */
  renderFullCv: boolean;
  /** The element that holds the pages; none when the document can't be drawn. */
  rootRef: Ref<HTMLDivElement>;
};

/** The top of a document, fitted to its card. Memoised: a key typed in the search draws no document again. */
export const DocumentLibraryThumbnail = memo(({ item, renderFullCv, rootRef }: DocumentLibraryThumbnailProps) => {
  const frame = useRef<HTMLDivElement>(null);
  const { computedZoom, mmRef } = useComputedZoom(frame);
  const definition = useMemo(() => buildDefinition(item), [item]);

  return (
    <div ref={frame} inert className="relative aspect-[210/297] min-h-0 overflow-clip bg-paper">
      <div ref={mmRef} className="document-measure-reference" />
      {definition && computedZoom !== undefined && (
        <div ref={rootRef}>
          <DocumentPreview definition={definition} zoom={computedZoom} previewOnlyOnePage={!renderFullCv} />
        </div>
      )}
    </div>
  );
});

/** A damaged document gets a blank sheet, so that the library still opens and the document can be deleted. */
const buildDefinition = (item: LibraryItem) => {
  try {
    return item.kind === "cv" ? createTasmioDocumentDefinition(item.cv) : createLetterDocumentDefinition(item.document);
  } catch (error) {
    console.error("document_thumbnail_failed", error);
    return null;
  }
};
