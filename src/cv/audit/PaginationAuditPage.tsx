/*
 * Builds a CV from the settings in the address and lets the user restyle, rebuild and repaginate
 * it beside a live preview. The address is read into settings and a first CV, which a preview-only
 * `CvProvider` holds; from then on the workspace replaces that CV through `setCv`. Changed
 * settings are written back to the address without a navigation. While the preview is mounted, a
 * function on `window` gives its pages as HTML for a PDF.
 */
import { useEffect, useMemo, useRef, useState } from "react";
import { useWorkspacePathname, useWorkspaceSearchParams } from "@/core/navigation/workspaceNavigation";
import { createTasmioDocumentDefinition } from "@/documents/model/createTasmioDocumentDefinition";
import { DocumentPreview } from "@/documents/preview/DocumentPreview";
import type { Cv } from "@/documents/records/cv";
import { PageHeader } from "@/ui/page/header/PageHeader";
import { ErrorPage } from "@/ui/page/status/ErrorPage";
import { CvProvider, useCvActions, useSettledCv } from "../editing/contextCv";
import { CvStyleToolsCanonical } from "../style/CvStyleToolsCanonical";
import { AuditControls } from "./AuditControls";
import { type AuditSettings, readAuditSettings, writeAuditSettings } from "./auditSettings";
import { buildAuditCv } from "./buildAuditCv";

declare global {
  interface Window {
    /** For an automated browser: the HTML that a download of the CV on screen would send to be printed. */
    buildTasmioPaginationAuditPdfHtml?: () => Promise<string>;
  }
}

/** A workbench for the paginator: a made-up CV for each model and scenario, which is never saved. */
const PaginationAuditPage = () => {
  const query = useWorkspaceSearchParams();
  // Kept for as long as the query object is the same, so that a mere render doesn't build the CV
  // again. When the settings read from the address differ, the provider's key changes and the
  // workspace starts afresh.
  const audit = useMemo(() => openAudit(query), [query]);
  return (
    <PageHeader titre="Diagnostic de pagination">
      {audit.settings ? (
        <CvProvider key={JSON.stringify(audit.settings)} initialCv={audit.cv} previewOnly>
          <AuditWorkspace initial={audit.settings} />
        </CvProvider>
      ) : (
        <ErrorPage mode="banner" error={audit.error} showRetry={false} />
      )}
    </PageHeader>
  );
};

/**
 * Returns the error instead of throwing it, so that a wrong parameter shows a banner inside the
 * page. `settings` is absent in that case, which is how the page tells the two results apart.
 */
const openAudit = (query: URLSearchParams) => {
  try {
    const settings = readAuditSettings(query);
    return { settings, cv: buildAuditCv(settings.model, settings.scenario, 0, settings.sections) };
  } catch (error) {
    return { error };
  }
};

/**
 * `initial` counts just at the first render. Later the scenario, the sections and the number of
 * repaginations live in `run`, and the model in the CV itself.
 */
const AuditWorkspace = ({ initial }: { initial: AuditSettings }) => {
  const cv = useSettledCv();
  const { setCv } = useCvActions();
  const [run, setRun] = useState({ scenario: initial.scenario, sections: initial.sections, count: 0 });
  // The style tools change the model too.
  const settings = { ...run, model: cv?.modelCv ?? initial.model };
  // Before the early return below, because hooks must run in the same order at each render.
  useSettingsInAddress(settings);
  if (!cv) return null;

  // Updates `run` and returns the matching CV; the caller must pass it to `setCv`, or the controls
  // and the preview would disagree. Fields missing from `changes` keep their current value: `{
  // sections }` alone keeps the count, whereas choosing a model or a scenario passes a count of 0.
  const rebuild = (changes: Partial<typeof settings>) => {
    const { model, scenario, sections, count } = { ...settings, ...changes };
    setRun({ scenario, sections, count });
    return buildAuditCv(model, scenario, count, sections);
  };
  // Takes the content and the section lists from the rebuilt CV, but the rendering and the rest of
  // the layout, such as the margins, from the one on screen. Choosing a model or a scenario skips
  // this, so the scenario's own style applies again.
  const keepingStyle = ({ layout: { ordreSection, sectionsActives }, ...rebuilt }: Cv) => ({
    ...rebuilt,
    render: cv.render,
    layout: { ...cv.layout, ordreSection, sectionsActives },
  });

  return (
    <div className="@container flex flex-col gap-4" data-cv-auditpagination={cv.modelCv}>
      <AuditControls
        settings={settings}
        onChoose={(choice) => setCv(rebuild({ ...choice, count: 0 }))}
        onSelectSections={(sections) => setCv(keepingStyle(rebuild({ sections })))}
        onRepaginate={() => setCv(keepingStyle(rebuild({ count: run.count + 1 })))}
      />
      <div className="grid grid-cols-1 items-start gap-4 @min-[900px]:grid-cols-[minmax(18rem,24rem)_minmax(0,1fr)]">
        <aside
          aria-label="Outils de personnalisation CV"
          className="@min-[900px]:max-h-[85dvh] @min-[900px]:overflow-y-auto"
        >
          <CvStyleToolsCanonical />
        </aside>
        <AuditPreview cv={cv} />
      </div>
    </div>
  );
};

/** Not through the router: a navigation would start the audit again, without the style changes. */
const useSettingsInAddress = ({ model, scenario, sections }: AuditSettings) => {
  const pathname = useWorkspacePathname();
  useEffect(() => {
    // In a split view the address may be that of the other pane.
    if (location.pathname !== pathname) return;
    // Starts from the current `location.search`, so that other parameters survive, and hands
    // `history.state` back because `replaceState` would otherwise overwrite it. The count isn't
    // written: a reload starts again at 0.
    history.replaceState(history.state, "", writeAuditSettings(location.search, { model, scenario, sections }));
  }, [pathname, model, scenario, sections]);
};

const AuditPreview = ({ cv }: { cv: Cv }) => {
  const definition = useMemo(() => createTasmioDocumentDefinition(cv), [cv]);
  const holder = useRef<HTMLDivElement>(null);
  // Registered once per mount. The function looks up `holder.current` when it is called, not when
  // it is registered, so it exports the pages as they are after later changes.
  useEffect(() => {
    window.buildTasmioPaginationAuditPdfHtml = async () => {
      // Imported on demand: the PDF code isn't needed to show the page.
      const { buildFrozenDocumentPdfHtml } = await import("@/documents/pdf/buildFrozenDocumentPdfHtml");
      if (!holder.current) throw new Error("La racine du diagnostic PDF TASMIO est absente.");
      return buildFrozenDocumentPdfHtml(holder.current, "Audit pagination TASMIO");
    };
    // `void` makes the cleanup return nothing, as React expects, instead of the boolean that
    // `delete` gives.
    return () => void delete window.buildTasmioPaginationAuditPdfHtml;
  }, []);

  return (
    <section
      aria-label="Aperçu du diagnostic de pagination"
      // biome-ignore lint/a11y/noNoninteractiveTabindex: the keyboard must be able to scroll it
      tabIndex={0}
      className="max-h-[85dvh] overflow-auto rounded-card bg-line"
    >
      <div ref={holder} className="flex w-max min-w-full justify-center p-3" data-cv-auditpagination-root="true">
        <DocumentPreview definition={definition} />
      </div>
    </section>
  );
};

export default PaginationAuditPage;
