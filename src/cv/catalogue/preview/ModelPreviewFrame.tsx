/*
 * Draws one catalogue model filled with placeholder content. The frame element goes to the zoom
 * hook, and the model's still picture stands in as long as no zoom is known; after that the real
 * document renderer takes its place. What gets rendered is a definition derived from the catalogue
 * entry and the photo choice.
 */
import { useMemo, useRef } from "react";
import { createLetterDocumentDefinition } from "@/documents/letters/createLetterDocumentDefinition";
import { createTasmioDocumentDefinition } from "@/documents/model/createTasmioDocumentDefinition";
import { DocumentPreview } from "@/documents/preview/DocumentPreview";
import { useComputedZoom } from "../../preview/useComputedZoom";
import { ModelPicture } from "../ModelPicture";
import type { PublicModelEntry } from "../publicModels";
import { buildDemoCv, buildDemoDocument } from "./demoDocuments";

type ModelPreviewFrameProps = { entry: PublicModelEntry; withPhoto: boolean };

/** A model laid out with its demo content: every page of a CV, the first of a letter. Nothing is loaded or saved. */
export const ModelPreviewFrame = ({ entry, withPhoto }: ModelPreviewFrameProps) => {
  const frame = useRef<HTMLDivElement>(null);
  const { computedZoom, mmRef } = useComputedZoom(frame);
  // A new zoom re-renders the component but keeps this definition, so the demo document is rebuilt
  // only when the entry or the photo choice changes.
  const definition = useMemo(() => buildDefinition(entry, withPhoto), [entry, withPhoto]);

  return (
    <div ref={frame} className="cv-wrapper relative">
      <div ref={mmRef} className="document-measure-reference" />
      {computedZoom === undefined ? (
        <ModelPicture of={entry} alt={`Aperçu : ${entry.pageTitle}`} className="w-full" />
      ) : (
        <DocumentPreview
          definition={definition}
          zoom={computedZoom}
          renderPageLimit={entry.type === "cv" ? undefined : 1}
        />
      )}
    </div>
  );
};

const buildDefinition = ({ type, model }: PublicModelEntry, withPhoto: boolean) => {
  // Letters and job requests leave here, so `withPhoto` has no effect on them.
  if (type !== "cv") return createLetterDocumentDefinition(buildDemoDocument(type, model));
  const cv = buildDemoCv(model);
  // Copies the record and its content before blanking the photo. The demo content is one object
  // shared by all demo CVs, so writing to it would remove the photo from the other previews too.
  return createTasmioDocumentDefinition(withPhoto ? cv : { ...cv, content: { ...cv.content, photo: "" } });
};
