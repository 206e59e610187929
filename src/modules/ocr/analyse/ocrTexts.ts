/*
 * Turns OCR records into the French texts and figures shown on the page: profiles, file sizes,
 * progress, job status and result statistics. Everything here is computed from the arguments and
 * fixed tables, without state. Values that would give a meaningless text, such as a negative size
 * or an unknown source, throw instead.
 */
import { clamp } from "@/core/values/clamp";
import { formatNumber } from "@/ui/format";
import { type OcrJob, type OcrProfile, type OcrResultLayout, splitWords } from "../records/ocrJob";

export const ocrProfiles: { value: OcrProfile; label: string; description: string }[] = [
  { value: "text", label: "Texte", description: "Texte simple sans tableaux, formules, graphiques ni sceaux." },
  { value: "cv", label: "CV", description: "CV avec tableaux, sans formule, graphique ni sceau." },
  { value: "document", label: "Document", description: "Document standard avec tableaux et formules." },
  { value: "administrative", label: "Administratif", description: "Document administratif avec tableaux et sceaux." },
  { value: "complete", label: "Complet", description: "Active tableaux, formules, graphiques et sceaux." },
];

/**
 * Select hands back a plain string, and this turns it into a full entry. It throws on an unknown
 * value, so callers never have to handle undefined.
 */
export const findOcrProfile = (value: string) => {
  const profile = ocrProfiles.find((candidate) => candidate.value === value);
  if (!profile) throw new Error("Profil OCR invalide.");
  return profile;
};

/** Stops at Mo, unlike the drop zone's own size text. */
export const ocrFileSize = (bytes: number) => {
  // NaN and the infinities are refused too, as they would otherwise be printed as a size.
  if (!Number.isFinite(bytes) || bytes < 0) throw new Error("Taille de fichier invalide.");
  if (bytes < 1024) return `${bytes} o`;
  const [size, unit] = bytes < 1024 ** 2 ? [bytes / 1024, "Ko"] : [bytes / 1024 ** 2, "Mo"];
  // Rounds to one decimal after the unit is chosen: 1536 bytes give 1,5 Ko, while 1,048,575 bytes
  // stay in Ko and round up to 1024.
  return `${formatNumber(Math.round(size * 10) / 10)} ${unit}`;
};

export const processingPercent = (job: OcrJob | null) => {
  // A completed record may still carry a lower progress, such as 40 from an event, and the bar
  // must nevertheless be full.
  if (job?.state === "completed") return 100;
  // No job counts as 0, and 40.6 becomes 41. The clamp keeps the bar within its range whatever was
  // reported.
  return clamp(Math.round(job?.progress ?? 0), 0, 100);
};

export const ocrJobStatusText = (job: OcrJob | null) => {
  if (!job) return "Création du job OCR.";
  switch (job.state) {
    case "active":
      return "Traitement OCR en cours.";
    case "waiting":
    case "prioritized":
      // Both numbers are needed for a position, and only null counts as missing.
      return job.queuePosition === null || job.queueTotal === null
        ? "Document placé dans la file d’attente."
        : `Position ${job.queuePosition} sur ${job.queueTotal}`;
    case "completed":
      return "Traitement terminé.";
    case "failed":
      return job.failedReason ?? "Le traitement a échoué.";
    case "delayed":
      return "Traitement différé.";
    default:
      return "Synchronisation Socket.IO du job.";
  }
};

const sourceLabel = (source: string) => {
  if (source === "pdf-native") return "PDF natif";
  if (source === "pp-structure-v3") return "PaddleOCR";
  throw new Error("Source OCR inconnue.");
};

/**
 * Words and characters come from the whole text, lines and tokens from the sum over the pages.
 * Characters are UTF-16 units, so an emoji outside the basic plane counts as two or more.
 */
export const ocrResultStats = ({ text, pages, source, isScanned }: OcrResultLayout) => {
  const count = (list: "lines" | "tokens") => pages.reduce((sum, page) => sum + page[list].length, 0);
  return [
    { label: "Pages", value: String(pages.length) },
    { label: "Lignes", value: String(count("lines")) },
    { label: "Mots", value: String(splitWords(text).length) },
    { label: "Caractères", value: String(text.length) },
    { label: "Tokens", value: String(count("tokens")) },
    { label: "Source", value: sourceLabel(source) },
    { label: "Scanné", value: isScanned ? "Oui" : "Non" },
  ];
};
