/*
 * Shows the import form and, around it, whatever the current import needs: a dialog, a background
 * card or an error. `useCvImport` holds the state and the actions, and the panel derives its flags
 * from that state on each render. File, language and launch go out through `actions`, and their
 * effects come back as a new state. The dialog and the inline error exclude each other, whereas
 * the background card depends on `isProgressHidden` alone.
 */
import { FileUp } from "lucide-react";
import type { TasmioDocumentType } from "@/documents/records/tasmioDocument";
import { Button } from "@/ui/buttons/Button";
import { InlineAlert } from "@/ui/feedback/InlineAlert";
import { FileDropZone } from "@/ui/inputs/FileDropZone";
import { acceptedTypes } from "@/ui/inputs/files/acceptedTypes";
import { Select } from "@/ui/inputs/Select";
import type { CvImportKind } from "../records/cvImport";
import { CvImportDialog, ImportStatusIcon } from "./CvImportDialog";
import { cvImportLabels } from "./cvImportLabels";
import { type CvImport, isImportBusy } from "./cvImportTransitions";
import { useCvImport } from "./useCvImport";

/**
 * Built once at module level, so each render passes the same value to the drop zone.
 */
const acceptedFiles = acceptedTypes(".pdf,image/png,image/jpeg");
const languageOptions = [
  { value: "fr", label: "Français" },
  { value: "en", label: "Anglais" },
];

type CvImportPanelProps = {
  kind: CvImportKind;
  pendingType: TasmioDocumentType | null;
  /**
   * Comes from the address rather than from the import state, so it can be true when the state
   * knows of no failure.
   */
  backgroundImportFailed: boolean;
};

export const CvImportPanel = ({ kind, pendingType, backgroundImportFailed }: CvImportPanelProps) => {
  const { state, actions, authStatus, isPublic } = useCvImport(kind, pendingType);
  const labels = cvImportLabels[kind];
  const isBusy = isImportBusy(state);
  const isRestoring = state.phase === "restoring";
  // File and language are locked while restoring too, because a choice made then would be
  // overwritten by the stored state when it arrives.
  const isLocked = isBusy || isRestoring;
  // A failure without a stage text opens no dialog, and its message goes to the inline alert
  // instead. Hiding the progress closes the dialog in the same way, even while the import is busy.
  const showsDialog = state.stage !== null && (isBusy || state.failureKind !== null) && !state.isProgressHidden;
  // The notice gives way as soon as there is something newer to show: an import id, a chosen file,
  // or a run or restoration in progress. It is also left out on the public road.
  const showsBackgroundFailure = backgroundImportFailed && !isPublic && !isLocked && !state.importId && !state.file;

  return (
    <div className="@container flex flex-col gap-4">
      <article aria-label={`Import ${labels.documentName}`} className="card flex flex-col gap-3">
        {authStatus === "checking" && (
          <p role="status" className="text-muted">
            Vérification de la session avant l’importation…
          </p>
        )}
        {authStatus === "networkError" && (
          <InlineAlert error="La session n’a pas pu être vérifiée. Réessayez la connexion avant d’importer afin que le document soit transmis au bon espace." />
        )}
        <div className="grid @2xl:grid-cols-[minmax(0,1fr)_20rem] grid-cols-1 gap-x-6 gap-y-3">
          <FileDropZone
            id={`tasmio-import-${kind}`}
            label={labels.fileLabel}
            placeholder={labels.placeholder}
            help="PDF, JPG, PNG"
            accept={acceptedFiles}
            file={state.file}
            disabled={isLocked}
            onFile={actions.selectFile}
          />
          <div className="flex flex-col gap-3">
            <Select
              id="cv-import-lang"
              mode="label"
              label={labels.languageLabel}
              value={state.lang}
              options={languageOptions}
              disabled={isLocked}
              onChange={(value) => actions.selectLanguage(value === "en" ? "en" : "fr")}
            />
            <dl className="flex justify-between gap-3">
              <dt className="text-muted">Fichier</dt>
              <dd className="wrap-anywhere text-right font-semibold">{state.fileName ?? "Aucun fichier"}</dd>
            </dl>
            <Button
              look="main"
              icon={FileUp}
              busy={isBusy}
              disabled={!state.file || isRestoring}
              onClick={actions.launch}
            >
              {isBusy ? "Analyse en cours" : "Lancez l’importation"}
            </Button>
          </div>
        </div>
      </article>

      {state.isProgressHidden && <BackgroundStatus state={state} onShow={() => actions.setProgressHidden(false)} />}
      {isRestoring && <p className="text-muted text-sm">Restauration de la dernière importation…</p>}
      {showsBackgroundFailure && (
        <InlineAlert error="L’importation en arrière-plan a échoué. Sélectionnez à nouveau le fichier pour la relancer." />
      )}
      {showsDialog ? (
        <CvImportDialog state={state} actions={actions} isPublic={isPublic} />
      ) : (
        <InlineAlert error={state.error} />
      )}
    </div>
  );
};

/**
 * The failure is tested first because a failed document creation leaves `importStage` at
 * "completed". Such an import must read as interrupted, not as finished.
 */
const backgroundTitle = ({ failureKind, importStage }: CvImport) => {
  if (failureKind) return "Importation interrompue";
  return importStage === "completed" ? "Importation terminée" : "Importation en cours";
};

/**
 * The whole card is the button. `onShow` clears `isProgressHidden`, which removes the card and
 * lets the dialog return if the import is still busy or has failed.
 */
const BackgroundStatus = ({ state, onShow }: { state: CvImport; onShow: () => void }) => (
  <button
    type="button"
    aria-label="Afficher la progression de l’importation"
    className="card flex items-center gap-3 text-left transition-colors hover:bg-accent-soft"
    onClick={onShow}
  >
    <ImportStatusIcon hasFailed={state.failureKind !== null} />
    <span className="flex min-w-0 flex-1 flex-col">
      <span className="font-semibold">{backgroundTitle(state)}</span>
      <span className="text-muted text-sm">{state.stage ?? "Traitement TASMIO en cours."}</span>
    </span>
    <span className="font-semibold tabular-nums">{state.progress}%</span>
  </button>
);
