import { Check } from "lucide-react";
import { memo, useMemo, useRef } from "react";
import { createLetterDocumentDefinition } from "@/documents/letters/createLetterDocumentDefinition";
import { DocumentPreview } from "@/documents/preview/DocumentPreview";
import { type DocumentModel, documentModels } from "@/documents/records/documentModels";
import type { TasmioDocumentDraft } from "@/documents/records/tasmioDocument";
import { useComputedZoom } from "../../preview/useComputedZoom";
import { CvColorSwatches } from "../../style/controls/CvColorSwatches";
import { ToolCard } from "../../style/controls/ToolCard";
import { type LetterToolsProps, withAppearance } from "./letterTools";

const modelColors = documentModels.map(({ apparence }) => apparence.couleurPrincipale);

/** A model brings its whole appearance. */
const lookOf = ({ model, apparence }: DocumentModel) => ({ modele: model, apparence: { ...apparence } });

export const LetterModelTools = ({ document, updateDocument }: LetterToolsProps) => (
  <>
    <ToolCard title="Modèle & Couleur">
      <CvColorSwatches
        colors={modelColors}
        selected={document.apparence.couleurPrincipale}
        onSelect={(couleurPrincipale) => updateDocument(withAppearance({ couleurPrincipale }))}
        allowCustom
      />
    </ToolCard>
    <div className="grid grid-cols-[repeat(auto-fill,minmax(140px,1fr))] gap-3">
      {documentModels.map((definition) => (
        <LetterModelCard
          key={definition.model}
          document={document}
          definition={definition}
          onSelect={() => updateDocument((latest) => ({ ...latest, ...lookOf(definition) }))}
        />
      ))}
    </div>
  </>
);

type LetterModelCardProps = { document: TasmioDocumentDraft; definition: DocumentModel; onSelect: () => void };

/** One button covers the card; its label shows under the pointer and with the focus. */
const LetterModelCard = ({ document, definition, onSelect }: LetterModelCardProps) => {
  const { type, titre, contenu, modele } = document;
  const isSelected = modele === definition.model;
  return (
    <div className={`card relative overflow-hidden p-0 ${isSelected ? "border-accent ring-1 ring-accent" : ""}`}>
      <ModelThumbnail {...{ type, titre, contenu }} model={definition} />
      <p className="flex items-center justify-between gap-2 border-line border-t px-3 py-2 font-semibold">
        {definition.nom}
        {isSelected && <Check size={18} strokeWidth={1.75} className="text-accent" aria-hidden />}
      </p>
      <button
        type="button"
        aria-label={`Utiliser ce modèle : ${definition.nom}`}
        aria-pressed={isSelected}
        onClick={onSelect}
        className="group absolute inset-0 grid place-items-center rounded-card p-2 -outline-offset-2"
      >
        <span className="btn-principal px-2 text-sm opacity-0 transition-opacity group-hover:opacity-100 group-focus-visible:opacity-100">
          Utiliser ce modèle
        </span>
      </button>
    </div>
  );
};

type ModelThumbnailProps = Pick<TasmioDocumentDraft, "type" | "titre" | "contenu"> & { model: DocumentModel };

/** The first page of the person's own letter. A change of colour or model doesn't lay the five out again. */
const ModelThumbnail = memo(({ type, titre, contenu, model }: ModelThumbnailProps) => {
  const frame = useRef<HTMLDivElement>(null);
  const { computedZoom, mmRef } = useComputedZoom(frame);
  const definition = useMemo(
    () => createLetterDocumentDefinition({ type, titre, contenu, ...lookOf(model) }),
    [type, titre, contenu, model],
  );
  return (
    <div ref={frame} inert className="relative isolate aspect-[210/297] overflow-hidden bg-paper">
      <div ref={mmRef} className="document-measure-reference absolute h-[1mm]" />
      {computedZoom && (
        <DocumentPreview
          id={`tasmio-document-model-${model.model}`}
          definition={definition}
          zoom={computedZoom}
          renderPageLimit={1}
        />
      )}
    </div>
  );
});
