/*
 * Lets a user pick a PDF or an image, choose a language and a profile, send it for recognition and
 * take the text away. The choices live in local state here, while the job itself (progress,
 * result, error, notice) comes from useOcrJob and is handed on to useOcrOutputs, OcrProgress and
 * OcrResult. Choosing a file resets the previous job, and Extraire submits it. Socket events and
 * reads then change the job's state, which re-renders the page until a result or an error ends the
 * job.
 */
import { FileText, ScanText } from "lucide-react";
import { useState } from "react";
import { useSocketContext } from "@/core/realtime/contextSocket";
import { Button } from "@/ui/buttons/Button";
import { StatusBadge } from "@/ui/feedback/StatusBadge";
import { FileDropZone } from "@/ui/inputs/FileDropZone";
import { acceptedTypes } from "@/ui/inputs/files/acceptedTypes";
import { Select } from "@/ui/inputs/Select";
import { PageHeader } from "@/ui/page/header/PageHeader";
import { useToastFeedback } from "@/ui/toasts/useToastFeedback";
import { type OcrLanguage, ocrLanguages } from "../records/ocrJob";
import { OcrProgress } from "./OcrProgress";
import { OcrResult } from "./OcrResult";
import { findOcrProfile, ocrFileSize, ocrProfiles } from "./ocrTexts";
import { useOcrJob } from "./useOcrJob";
import { useOcrOutputs } from "./useOcrOutputs";

// As a map: the drop zone would print a list given as text, and its help already names the formats.
const acceptedFiles = acceptedTypes("application/pdf,image/png,image/jpeg,image/webp");
/**
 * Built once at module level, so every render passes the same array. "fr" becomes { value: "fr",
 * label: "FR" }.
 */
const languageOptions = ocrLanguages.map((value) => ({ value, label: value.toUpperCase() }));

const OcrPage = () => {
  const { socketStatus } = useSocketContext();
  const job = useOcrJob();
  const { exportWord, copyText, saveText } = useOcrOutputs(job);
  // Only the error goes to a toast. The notice is written in the status paragraph under the form.
  useToastFeedback({ error: job.error });

  // The file is kept after an extraction, so it can be sent again with another language or profile
  // without being dropped again.
  const [file, setFile] = useState<File | null>(null);
  // The select's onChange and the badge both test for "fr" and take anything else as English, so a
  // third language would need both places changed.
  const [language, setLanguage] = useState<OcrLanguage>("fr");
  // Holds the whole profile entry and not just its value, so the badge, the description and the
  // submitted value cannot disagree.
  const [profile, setProfile] = useState(findOcrProfile("document"));
  // Locks the file, both selects and the buttons during a recognition or a Word export. Copying
  // and saving the text do not count as busy.
  const isBusy = job.isProcessing || exportWord.isPending;
  // Drives only what the page shows and enables. The tracker keeps its own connection flag and
  // checks it again in submit.
  const isConnected = socketStatus === "connected";

  const chooseFile = (chosen: File) => {
    // Refuses before anything changes, so the file name on screen stays that of the document being
    // processed.
    if (job.isProcessing)
      return job.reportError("Un job OCR est déjà en cours. Attendez la fin avant de changer de fichier.");
    // Comes after the check above because the tracker refuses a reset while a job is active. It
    // drops the old result, progress and messages, so they never stand beside the name of a new
    // file.
    job.reset();
    setFile(chosen);
  };
  // The button is already disabled without a file, and the test also narrows the type for submit.
  // A running job or a lost connection is refused by submit itself, with its own message.
  const extract = () => (file ? job.submit(file, language, profile.value) : job.reportError("Fichier OCR manquant."));

  // The notice paragraph stays mounted even when empty, because a live region should exist before
  // its text changes for screen readers to announce it, and empty:sr-only takes it out of the
  // layout meanwhile. The progress panel depends on uploadProgress alone, so it stays after a job
  // has ended and goes on a reset or a failed upload.
  return (
    <PageHeader
      titre="Extraire le contenu d’un document"
      infos="Importez un document pour en récupérer le texte et les informations."
    >
      <div className="@container flex flex-col gap-4">
        <section className="card flex flex-col gap-4">
          <header className="flex flex-wrap items-center gap-x-2 gap-y-1">
            <h2 className="flex-1 font-semibold text-lg">Extraction OCR</h2>
            <StatusBadge>{language === "fr" ? "Français" : "Anglais"}</StatusBadge>
            <StatusBadge tone="accent">{profile.label}</StatusBadge>
            <p className="basis-full text-muted text-sm">
              Les PDF avec couche texte utilisent l’extraction native. PaddleOCR est réservé aux PDF scannés et aux
              images.
            </p>
          </header>

          <div className="grid @2xl:grid-cols-[minmax(0,1fr)_20rem] grid-cols-1 gap-x-6 gap-y-3">
            <div className="flex flex-col gap-2">
              <FileDropZone
                id="ocr-text-upload"
                label="Fichier"
                placeholder="Déposez un PDF ou une image"
                help="PDF, PNG, JPG, WEBP"
                accept={acceptedFiles}
                disabled={isBusy}
                onFile={chooseFile}
              />
              {file && <p className="wrap-anywhere font-semibold">{`${file.name} · ${ocrFileSize(file.size)}`}</p>}
            </div>
            <div className="grid grid-cols-[6rem_minmax(0,1fr)] content-start gap-x-3">
              <Select
                mode="label"
                label="Langue"
                value={language}
                options={languageOptions}
                disabled={isBusy}
                onChange={(value) => setLanguage(value === "fr" ? "fr" : "en")}
              />
              <Select
                mode="label"
                label="Profil OCR"
                value={profile.value}
                options={ocrProfiles}
                disabled={isBusy}
                onChange={(value) => setProfile(findOcrProfile(value))}
              />
              <p className="col-span-full mt-1 text-muted text-sm">{profile.description}</p>
              <div className="col-span-full mt-3 flex gap-2">
                <Button
                  look="main"
                  icon={ScanText}
                  className="flex-1"
                  busy={job.isProcessing}
                  disabled={!file || isBusy || !isConnected}
                  onClick={extract}
                >
                  Extraire
                </Button>
                <Button
                  icon={FileText}
                  busy={exportWord.isPending}
                  disabled={!job.resultJobId || isBusy}
                  onClick={() => exportWord.run()}
                >
                  Word
                </Button>
              </div>
              {file && !isConnected && (
                <p role="status" className="col-span-full mt-2 text-muted text-sm">
                  Connexion temps réel en cours de rétablissement.
                </p>
              )}
            </div>
          </div>

          <p role="status" className="font-semibold empty:sr-only">
            {job.notice}
          </p>
          {job.uploadProgress && <OcrProgress upload={job.uploadProgress} job={job.queueJob} />}
        </section>

        {/* Each result opens on its first page, with the tree hidden. */}
        <OcrResult
          key={job.resultJobId}
          result={job.result}
          isBusy={isBusy}
          onCopy={() => copyText.run()}
          onDownload={() => saveText.run()}
        />
      </div>
    </PageHeader>
  );
};

export default OcrPage;
