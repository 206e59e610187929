/*
 * Shows a CV's pages beside its checks and tools, and makes a PDF from the pages on display.
 * CvPreviewPage waits until the shared CV context yields a CV; CvPreview then derives the page
 * definition from it. A clicked text or a check opens the form of its section in the side panel.
 * Opening or closing a form and pressing the download button first await tools.areSettled(), and a
 * refusal leaves everything as it is.
 */
import { Download } from "lucide-react";
import { useMemo, useState } from "react";
import { dynamic } from "@/core/navigation/routes/dynamic";
import { createTasmioDocumentDefinition } from "@/documents/model/createTasmioDocumentDefinition";
import { useDownloadCv } from "@/documents/pdf/useDownloadCv";
import type { Cv } from "@/documents/records/cv";
import { defaultSectionTitles, type KnownSectionKey } from "@/documents/records/sectionKeys";
import { Button } from "@/ui/buttons/Button";
import { useAction } from "@/ui/data/useAction";
import { LoadingBubble } from "@/ui/feedback/LoadingBubble";
import { PageHeader } from "@/ui/page/header/PageHeader";
import { ErrorPage } from "@/ui/page/status/ErrorPage";
import { useUI } from "@/ui/theme/UIProvider";
import { buildCvChecks, type CvCheck } from "../checks/buildCvChecks";
import { CvChecksDialog } from "../checks/CvChecksDialog";
import { CvChecksPanel } from "../checks/CvChecksPanel";
import { useCvActions, useCvSelector, useSettledCv } from "../editing/contextCv";
import { missingDraftMessage } from "../editing/createCvEditor";
import { useWithReturnTo } from "../editing/editorNavigation";
import { KeptCvTexts } from "../editing/KeptCvTexts";
import { UnsavedAlert } from "../editor/SaveState";
import { clickedSection, type OpenSection } from "./clickedSection";
import { EditingView } from "./EditingView";
import { PreviewWorkspace } from "./PreviewWorkspace";
import { useDownloadNote } from "./useDownloadNote";
import { usePreviewRoot } from "./usePreviewRoot";

// The pages are shown first: on a phone the tools stand in another view.
const CvSectionEditor = dynamic(() => import("./CvSectionEditor").then((module) => module.CvSectionEditor));
const CvStyleTools = dynamic(() =>
  import("../style/CvStyleToolsCanonical").then((module) => module.CvStyleToolsCanonical),
);

const pageTexts = {
  titre: "Aperçu du CV",
  infos: "Vérifiez la présentation de votre CV avant de le télécharger en PDF.",
};

export const CvPreviewPage = ({ id }: { id: string }) => {
  const cv = useSettledCv();
  const error = useCvSelector((state) => state.error);
  const { reload } = useCvActions();
  const editorHref = useWithReturnTo()(`/espace/tasmio/assistant-cv/infos?id=${encodeURIComponent(id)}`);

  // The CV is tested before the error, so an error that arises while a CV is there doesn't replace
  // its pages.
  if (cv) return <CvPreview cv={cv} backHref={editorHref} />;
  return (
    <PageHeader {...pageTexts} backHref="/espace/tasmio">
      <KeptCvTexts />
      {error ? (
        <ErrorPage
          mode="banner"
          title="Le CV demandé est absent."
          error={new Error(error)}
          showRetry={error !== missingDraftMessage}
          onRetry={reload}
        />
      ) : (
        <LoadingBubble label="Chargement du CV" />
      )}
    </PageHeader>
  );
};

const CvPreview = ({ cv, backHref }: { cv: Cv; backHref: string }) => {
  const { isMobile, setShowTools } = useUI();
  const { getCv, refresh } = useCvActions();
  // Rebuilt only when the CV object changes, not when a form opens or the checks appear.
  const definition = useMemo(() => createTasmioDocumentDefinition(cv), [cv]);
  const { rootRef, tools, showPreview } = usePreviewRoot();
  const { downloadCv } = useDownloadCv();
  const downloadNote = useDownloadNote(cv.id);
  // The visit number is the key of the form's view. Opening item 0 gives visit 1, and then item 2
  // of the same section gives visit 2, which mounts a fresh form. Without it the editor would stay
  // on the item it picked at its first render. Closing resets the count, harmlessly, as the old
  // view is gone by then.
  const [edited, setEdited] = useState<(OpenSection & { visit: number }) | null>(null);
  const [checksBeforeDownload, setChecksBeforeDownload] = useState<CvCheck[]>([]);

  const openSection = async (section: KnownSectionKey, focusIndex?: number) => {
    if (!(await tools.areSettled())) return;
    setEdited((former) => ({ section, focusIndex, visit: (former?.visit ?? 0) + 1 }));
    // On a phone or in a narrow pane the tools may be collapsed, and the form would open out of
    // sight.
    setShowTools(true);
  };
  const openClicked = (key: string, shownIndex: number | null) => {
    // The click gives a section key and a position among the shown items; clickedSection turns
    // them into a section to edit. Without a result the click does nothing.
    const clicked = clickedSection(cv.content, key, shownIndex);
    if (clicked) openSection(clicked.section, clicked.focusIndex);
  };

  const download = useAction(
    async () => {
      // Must come before the download, so that the PDF is made from the refreshed CV. A failure
      // here ends the action before any export.
      await refresh();
      await downloadCv({
        dataCv: getCv() ?? cv,
        // Passed as a function, so the element is looked up after the refresh and not when the
        // button is pressed.
        resolveCvRootElement: () => showPreview("L’aperçu CV affiché est absent du téléchargement."),
      });
    },
    // Only the refresh can fail here.
    { failure: () => "Le CV n’a pas été téléchargé : il n’a pas pu être mis à jour. Réessayez." },
  );
  const checkThenDownload = async () => {
    if (!(await tools.areSettled())) return;
    // Read through getCv() because the cv of this render may be older than what was stored during
    // the wait above.
    const checks = buildCvChecks(getCv() ?? cv);
    // Findings open the dialog, whose download button runs the same action; with none the download
    // starts at once.
    if (checks.length > 0) setChecksBeforeDownload(checks);
    else download.run();
  };

  // On a phone an open form takes the place of the checks, while elsewhere both are shown. When
  // the one item on show is removed, its section is opened again without an index, so the form no
  // longer points at a position that another item has taken.
  return (
    <PageHeader
      {...pageTexts}
      infos={downloadNote ?? pageTexts.infos}
      backHref={backHref}
      backKeepsPage
      actionApresMenu
      action={
        <Button look="main" icon={Download} busy={download.isPending} onClick={checkThenDownload}>
          Télécharger
        </Button>
      }
    >
      <UnsavedAlert />
      <KeptCvTexts />
      <PreviewWorkspace
        typeLabel="CV"
        id={cv.id}
        definition={definition}
        initialFitMode="width"
        rootRef={rootRef}
        tools={tools}
        onElementClick={openClicked}
        isExporting={download.isPending}
        sidePanel={
          <>
            {!(isMobile && edited) && <CvChecksPanel cv={cv} onOpen={openSection} />}
            {edited ? (
              <EditingView
                key={edited.visit}
                title={defaultSectionTitles[edited.section]}
                onClose={async () => (await tools.areSettled()) && setEdited(null)}
              >
                <CvSectionEditor {...edited} onItemRemoved={() => openSection(edited.section)} />
              </EditingView>
            ) : (
              <CvStyleTools />
            )}
          </>
        }
      />
      {checksBeforeDownload.length > 0 && (
        <CvChecksDialog
          checks={checksBeforeDownload}
          onOpen={openSection}
          onDownload={download.run}
          onClose={() => setChecksBeforeDownload([])}
        />
      )}
    </PageHeader>
  );
};
