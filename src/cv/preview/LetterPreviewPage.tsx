/*
 * Shows a letter's pages beside its tools or the form of a clicked text, and exports them as a
 * PDF. LetterPreviewPage loads the letter through the autosave hook, and LetterPreview passes
 * edits back to that same hook. A numeric id marks a saved letter; a draft can be edited, but its
 * download leads to signing in or choosing a workspace. As the PDF is made from the displayed
 * pages, a download first settles the fields, then refreshes the letter and brings up the preview.
 */
import { Download } from "lucide-react";
import { useMemo, useState } from "react";
import { cvCreditsPath, pathOf } from "@/core/navigation/appPaths";
import { useTenantSubdomain } from "@/core/navigation/hosts/useTenantSubdomain";
import { tasmioSignInPath, tasmioWorkspaceChoicePath } from "@/core/navigation/tasmioPublicAccess";
import { useWorkspaceRouter } from "@/core/navigation/workspaceNavigation";
import { useAuth } from "@/core/session/contextAuthentification";
import { currentLocationUrl } from "@/core/shell/nativeBridge";
import { createLetterDocumentDefinition } from "@/documents/letters/createLetterDocumentDefinition";
import { documentPdfFileName, exportDocumentPdf } from "@/documents/pdf/exportDocumentPdf";
import { getDocumentTypeLabel } from "@/documents/records/createDocument";
import type { TasmioDocument, TasmioDocumentType } from "@/documents/records/tasmioDocument";
import { Button } from "@/ui/buttons/Button";
import { useAction } from "@/ui/data/useAction";
import { useSettled } from "@/ui/data/useSettled";
import { InlineAlert } from "@/ui/feedback/InlineAlert";
import { LoadingBubble } from "@/ui/feedback/LoadingBubble";
import { type ModuleContextTab, useModuleContextTabs } from "@/ui/page/header/ModuleHeaderProvider";
import { PageHeader } from "@/ui/page/header/PageHeader";
import { ErrorPage } from "@/ui/page/status/ErrorPage";
import { useUI } from "@/ui/theme/UIProvider";
import { typingPauseMs } from "../editing/createCvEditor";
import { useWithReturnTo } from "../editing/editorNavigation";
import { DocumentFieldEditor } from "../letters/DocumentFieldEditor";
import { KeptLetterTexts } from "../letters/KeptLetterTexts";
import { documentAssistantPath, type LetterId } from "../letters/letterAddress";
import {
  documentStepTitles,
  headStepOf,
  type LetterField,
  letterFieldForPreviewSection,
  letterFieldLabels,
} from "../letters/letterFields";
import { LetterToolsPanel } from "../letters/tools/LetterToolsPanel";
import { type EditedLetter, useTasmioDocumentAutosave } from "../letters/useTasmioDocumentAutosave";
import { CreditAlert } from "../pricing/CreditAlert";
import { EditingView } from "./EditingView";
import { PreviewWorkspace } from "./PreviewWorkspace";
import { useDownloadNote } from "./useDownloadNote";
import { usePreviewRoot } from "./usePreviewRoot";

const wrongTypeMessages = {
  draft: "Le type du brouillon ne correspond pas à la route d’aperçu.",
  saved: "Le type du document ne correspond pas à la route d’aperçu.",
};

const pageTexts = (type: TasmioDocumentType) => ({
  titre: `Aperçu · ${getDocumentTypeLabel(type)}`,
  infos: "Relisez votre document et vérifiez sa présentation avant de le télécharger en PDF.",
});

/**
 * The id is a number for a saved letter and something else for a draft; several choices below rest
 * on that test.
 */
type LetterPreviewPageProps = { documentType: TasmioDocumentType; documentId: LetterId };

export const LetterPreviewPage = ({ documentType, documentId }: LetterPreviewPageProps) => {
  const letter = useTasmioDocumentAutosave({ type: documentType, id: documentId, wrongTypeMessages });
  const { document, loadError, reload } = letter;

  // The key mounts a new preview when the id changes, so an open field or a download error doesn't
  // pass from one letter to the next. The split also lets the hooks of LetterPreview count on a
  // document being there.
  if (document) return <LetterPreview key={documentId} id={documentId} document={document} letter={letter} />;
  // Retrying is offered for a saved letter only, the one kind with a numeric id.
  return (
    <PageHeader {...pageTexts(documentType)} backHref="/espace/tasmio">
      <KeptLetterTexts letter={letter} />
      {loadError ? (
        <ErrorPage
          mode="banner"
          title="Le document demandé est absent."
          error={new Error(loadError)}
          showRetry={typeof documentId === "number"}
          onRetry={reload}
        />
      ) : (
        <LoadingBubble label="Chargement du document" />
      )}
    </PageHeader>
  );
};

type LetterPreviewProps = { id: LetterId; document: TasmioDocument; letter: EditedLetter };

const LetterPreview = ({ id, document, letter }: LetterPreviewProps) => {
  const { saveError, flushSave, refresh } = letter;
  const router = useWorkspaceRouter();
  const { utilisateur } = useAuth();
  const { setShowTools } = useUI();
  const { rootRef, tools, showPreview } = usePreviewRoot();
  const [field, setField] = useState<LetterField | null>(null);
  // Some fields belong to a head step. For those the panel shows the whole step under its title,
  // for the others the single field under its label.
  const headStep = field && headStepOf(field);
  const isSaved = typeof id === "number";
  const texts = pageTexts(document.type);
  const downloadNote = useDownloadNote(id);

  const download = useAction(
    async () => {
      // A failed refresh is rethrown with a message that tells the user what didn't happen, and
      // keeps the first error as its cause. Nothing is exported then.
      const latest = await refresh().catch((cause: unknown) => {
        throw new Error("Le document n’a pas été téléchargé : il n’a pas pu être mis à jour. Réessayez.", { cause });
      });
      // A draft ends here without a PDF. The current address goes along as the return path, to the
      // workspace choice for a signed-in user and to the sign-in page for anybody else.
      if (!isSaved) {
        const returnPath = pathOf(currentLocationUrl());
        return router.push(utilisateur ? tasmioWorkspaceChoicePath(returnPath) : tasmioSignInPath(returnPath));
      }
      // Comes after the refresh, so the pages are picked up once the latest letter has been
      // received.
      const rootEl = showPreview("Le document doit être visible avant son export.");
      // The file name and the title are taken from the refreshed letter, because document still
      // holds the value from the render in which the download began.
      const filename = documentPdfFileName(latest);
      await exportDocumentPdf({ documentId: id, rootEl, title: latest.titre.trim(), filename });
    },
    { inlineError: true, failure: "L’aperçu du document TASMIO a reçu une erreur invalide." },
  );
  // On a workspace's host the module's own menu has that entry.
  useModuleContextTabs(useTenantSubdomain() === null && isSaved ? offersTabs : noTabs);

  // The pages follow a style at once, and typing after a pause.
  const settled = useSettled(document, typingPauseMs);
  // With a field open the pages use the settled copy, which trails the typing by a pause. During a
  // download they go back to the document itself, or the last words typed could be absent from the
  // PDF. Without an open field a change of style shows at once.
  const shown = field && !download.isPending ? settled : document;
  // While someone types, the settled copy remains the same object, so the pages aren't rebuilt at
  // each keystroke.
  const definition = useMemo(() => createLetterDocumentDefinition(shown), [shown]);

  // Both the field form and the tools panel edit through this wrapper, so a change also removes
  // the error of a former download, which spoke of the letter before the change.
  const updateDocument: EditedLetter["updateDocument"] = (update) => {
    download.clearError();
    letter.updateDocument(update);
  };
  // When a field refuses its text, areSettled() gives false and the download doesn't start.
  const downloadSettled = async () => (await tools.areSettled()) && download.run();
  const openClicked = async (section: string) => {
    const clicked = letterFieldForPreviewSection(section);
    // A section without an editable field is ignored. If the open form can't settle, it stays in
    // place and its text isn't lost to the new one.
    if (!clicked || !(await tools.areSettled())) return;
    // The view is keyed by the field: clicking the one already open keeps its form, while another
    // field mounts a new one.
    setField(clicked);
    setShowTools(true);
  };

  // Suggestions are enabled for a saved letter only, and flushSave is handed over to run before
  // one is asked for. Closing the form waits for the fields like opening does, so a refused text
  // keeps it open.
  return (
    <PageHeader
      {...texts}
      infos={downloadNote ?? texts.infos}
      backHref={useWithReturnTo()(documentAssistantPath(document.type, "document", id))}
      backKeepsPage
      actionApresMenu
      action={
        <Button look="main" icon={Download} busy={download.isPending} onClick={downloadSettled}>
          Télécharger
        </Button>
      }
    >
      <div className="sticky top-2 z-6 mb-3 grid gap-2 empty:hidden">
        <InlineAlert error={saveError} />
        <CreditAlert action={download} wallet="documents" />
      </div>
      <KeptLetterTexts letter={letter} />
      <PreviewWorkspace
        typeLabel={getDocumentTypeLabel(document.type)}
        id={`tasmio-document-${document.documentId}`}
        definition={definition}
        initialFitMode="height"
        rootRef={rootRef}
        tools={tools}
        onElementClick={openClicked}
        isExporting={download.isPending}
        sidePanel={
          field ? (
            <EditingView
              key={field}
              title={headStep ? documentStepTitles[headStep] : letterFieldLabels[field]}
              onClose={async () => (await tools.areSettled()) && setField(null)}
            >
              <DocumentFieldEditor
                {...(headStep ? { step: headStep } : { field })}
                document={document}
                updateDocument={updateDocument}
                onBeforeSuggest={flushSave}
                suggestionsEnabled={isSaved}
              />
            </EditingView>
          ) : (
            <LetterToolsPanel document={document} updateDocument={updateDocument} />
          )
        }
      />
    </PageHeader>
  );
};

/**
 * Both lists live outside the component, so the tabs hook receives the same array from one render
 * to the next. They may stand below the component that uses them because it reads them only when
 * it renders, after the module has run.
 */
const offersTabs: ModuleContextTab[] = [{ key: "tasmio-document-offers", label: "Crédits", href: cvCreditsPath }];
const noTabs: ModuleContextTab[] = [];
