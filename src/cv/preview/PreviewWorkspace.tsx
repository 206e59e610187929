import { type ReactNode, type Ref, useLayoutEffect, useRef, useState } from "react";
import type { DocumentDefinition } from "@/documents/atoms/documentDefinition";
import type { ElementClickHandler } from "@/documents/preview/DocumentPage";
import { DocumentPreview } from "@/documents/preview/DocumentPreview";
import { pageHeightMm, pageWidthMm } from "@/documents/records/pdfContract";
import { Button } from "@/ui/buttons/Button";
import { LoadingBubble } from "@/ui/feedback/LoadingBubble";
import type { Fields } from "@/ui/form/texts/useFields";
import { FieldTextsProvider } from "@/ui/form/texts/useFieldText";
import { useUI } from "@/ui/theme/UIProvider";
import { type FitMode, useComputedZoom } from "./useComputedZoom";
import { ViewSwitch } from "./ViewSwitch";

type FittedPreviewProps = {
  /** What the document is called in labels: "CV", "Lettre de motivation"… */
  typeLabel: string;
  id?: string | number;
  definition: DocumentDefinition;
  initialFitMode: FitMode;
  /** Receives the element from which the PDF is made, while the pages are displayed. */
  rootRef: Ref<HTMLDivElement>;
  onElementClick: ElementClickHandler;
};

type PreviewWorkspaceProps = FittedPreviewProps & {
  sidePanel: ReactNode;
  tools: Fields;
  isExporting: boolean;
};

/** Collapsed, not removed: the open tab is kept, and pages and thumbnails keep the width that their layout needs. */
const collapsedOnPhone = "invisible h-0 overflow-hidden";
const collapsedInNarrowPane = "@max-2xl:invisible @max-2xl:h-0 @max-2xl:overflow-hidden";

const deskGrid =
  "@2xl:grid-cols-[23.5rem_minmax(0,1fr)] [--column-height:max(28rem,100dvh-17rem)] @2xl:[--column-height:max(28rem,100dvh-12rem)]";

/** A document's pages beside its tools. A phone or a narrow pane shows one or the other. */
export const PreviewWorkspace = ({ sidePanel, tools, isExporting, ...preview }: PreviewWorkspaceProps) => {
  const { isMobile, showTools, setShowTools } = useUI();
  useScrollOfEachView(isMobile ? (showTools ? "tools" : "preview") : null);
  const collapsed = isMobile ? collapsedOnPhone : collapsedInNarrowPane;
  return (
    <div className="@container">
      {/* Sticky on a phone: the tools are several screens long, and each change asks for a look at the pages. */}
      <ViewSwitch
        disabled={isExporting}
        className={isMobile ? "sticky top-0 z-5 -mx-4 -mt-2 mb-1 bg-canvas px-4 py-2" : "mb-3 @2xl:hidden"}
      />
      {isExporting && <LoadingBubble label="Génération du PDF" />}
      {/* The pages must not change while they are copied for the PDF. */}
      <div inert={isExporting} className={`grid grid-cols-1 items-start gap-x-4 ${isMobile ? "" : deskGrid}`}>
        <aside
          ref={tools.element}
          aria-label={`Outils ${preview.typeLabel}`}
          tabIndex={-1}
          // The field that refuses its text must be in sight.
          onInvalid={() => setShowTools(true)}
          className={`relative flex flex-col gap-3 outline-none *:shrink-0 ${isMobile ? "" : "@2xl:sticky @2xl:top-4 max-h-(--column-height) overflow-y-auto"} ${showTools ? "" : collapsed}`}
        >
          <FieldTextsProvider texts={tools.texts}>{sidePanel}</FieldTextsProvider>
        </aside>
        <div className={showTools ? collapsed : undefined}>
          <FittedPreview {...preview} />
        </div>
      </div>
    </div>
  );
};

/** A phone's two views share the window's scroll: each comes back where it was left. */
const useScrollOfEachView = (view: "tools" | "preview" | null) => {
  const positions = useRef({ tools: 0, preview: 0 });
  useLayoutEffect(() => {
    if (!view) return;
    const remember = () => {
      positions.current[view] = window.scrollY;
    };
    window.scrollTo({ top: positions.current[view], behavior: "instant" });
    window.addEventListener("scroll", remember);
    return () => window.removeEventListener("scroll", remember);
  }, [view]);
};

const fitModes = [
  { mode: "height", label: "Hauteur", title: "Zoomer à la hauteur de la feuille A4" },
  { mode: "width", label: "Largeur", title: "Dézoomer à la largeur de la feuille A4" },
] as const;

const FittedPreview = ({ typeLabel, initialFitMode, rootRef, ...preview }: FittedPreviewProps) => {
  const { isMobile, showTools } = useUI();
  const [fitMode, setFitMode] = useState(initialFitMode);
  const [pageCount, setPageCount] = useState(1);
  const wrapper = useRef<HTMLDivElement>(null);
  const isShown = !isMobile || !showTools;
  const { computedZoom: zoom, mmRef } = useComputedZoom(wrapper, {
    enabled: isShown,
    fitMode: isMobile ? "width" : fitMode,
  });
  // Unmounted rather than hidden: pages can't be laid out without a box.
  if (!isShown) return null;

  return (
    <div className={isMobile ? "" : "flex h-(--column-height) flex-col gap-2 rounded-card bg-line p-2"}>
      {!isMobile && (
        <fieldset aria-label={`Zoom aperçu ${typeLabel}`} className="flex justify-center gap-1">
          {fitModes.map(({ mode, label, title }) => (
            <Button
              key={mode}
              title={title}
              aria-pressed={mode === fitMode}
              className="min-h-8 px-3 text-sm aria-pressed:border-accent aria-pressed:bg-accent-soft aria-pressed:text-accent"
              onClick={() => setFitMode(mode)}
            >
              {label}
            </Button>
          ))}
        </fieldset>
      )}
      <p className={`text-center text-sm ${isMobile ? "mb-2" : ""}`}>Touchez un texte pour le modifier.</p>
      <section
        ref={wrapper}
        aria-label={`Aperçu ${typeLabel}`}
        tabIndex={isMobile ? undefined : 0}
        className={`relative ${isMobile ? "" : "min-h-0 flex-1 overflow-auto [scrollbar-gutter:stable]"}`}
      >
        <div ref={mmRef} className="document-measure-reference" />
        {zoom === undefined ? (
          <LoadingBubble label="Préparation de l’aperçu" />
        ) : (
          <div
            className="mx-auto"
            style={{ width: `${pageWidthMm * zoom}mm`, minHeight: `${pageHeightMm * pageCount * zoom}mm` }}
          >
            <div ref={rootRef}>
              <DocumentPreview {...preview} zoom={zoom} onPagesCount={setPageCount} />
            </div>
          </div>
        )}
      </section>
    </div>
  );
};
