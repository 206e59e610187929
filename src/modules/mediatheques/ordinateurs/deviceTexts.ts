/*
 * Gives the French wording, and for some tables a tone, for the codes that a computer's report
 * carries. These are plain constants looked up by code; choosing the code happens elsewhere. Four
 * of the tables are tied to the report types, so a code added there does not compile until it has
 * an entry here.
 */
import type { DesktopDisk, DesktopScanFile, DesktopScanReason, DesktopServiceState } from "../records/desktopReports";

/**
 * The record type demands one label for each state, and refuses a key that is not a state.
 */
export const serviceStateLabels: Record<DesktopServiceState, string> = {
  scanning: "Analyse des dossiers",
  publishing: "Envoi de l’inventaire",
  idle: "Synchronisation terminée",
  error: "Synchronisation interrompue",
  stopped: "Service arrêté",
};

/**
 * `as const` keeps a tone as the literal "good" instead of any string, while `satisfies` still
 * demands one entry per status. It checks the keys, not what an entry holds.
 */
export const fileStatuses = {
  matched: { label: "Reconnu", tone: "good" },
  unmatched: { label: "Sans correspondance", tone: "warning" },
  excluded: { label: "Exclu", tone: "neutral" },
} as const satisfies Record<DesktopScanFile["status"], object>;

export const fileGroupLabels: Record<DesktopScanFile["groupe"], string> = {
  auto: "Détection automatique",
  film: "Film",
  dessin_anime: "Dessin animé",
  anime: "Anime",
  manga: "Manga",
  serie: "Série",
  drama: "Drama",
};

/**
 * `excluded` is also a file status above; the two wordings are separate and must be kept in step
 * by hand.
 */
export const scanReasonTexts: Record<DesktopScanReason, string> = {
  exactTitle: "Titre ou alias exact, correspondance unique",
  similarTitle: "Titre très proche, correspondance unique et prioritaire",
  exactEpisode: "Série, saison et épisode identifiés",
  similarEpisode: "Série et épisode identifiés depuis un titre très proche",
  manualConfirmed: "Correspondance confirmée manuellement",
  missingTitle: "Titre introuvable dans le nom du fichier ou son dossier",
  missingEpisodeNumber: "Série reconnue, numéro d’épisode absent du nom",
  manualTargetMissing: "L’œuvre choisie manuellement n’existe plus dans le catalogue",
  noCandidate: "Aucun titre suffisamment proche dans le catalogue",
  yearMismatch: "Titre reconnu, mais année différente",
  ambiguousTitle: "Plusieurs œuvres portent ce titre : aucune sélection automatique",
  missingSeason: "Série reconnue, saison absente du catalogue",
  ambiguousSeason: "Plusieurs saisons correspondent à ce numéro",
  missingEpisode: "Saison reconnue, épisode absent du catalogue",
  ambiguousEpisode: "Plusieurs épisodes correspondent à ce numéro",
  excluded: "Fichier exclu dans la configuration du logiciel",
};

/**
 * These keys are not tied to a report type, so the compiler does not ask for an entry when a new
 * source state appears.
 */
export const sourceStates = {
  ready: { label: "Accessible", tone: "good" },
  partial: { label: "Analyse partielle", tone: "warning" },
  offline: { label: "Hors ligne", tone: "warning" },
} as const;

export const diskStates = {
  healthy: { label: "Bon état", tone: "good" },
  warning: { label: "À surveiller", tone: "warning" },
  critical: { label: "Critique", tone: "bad" },
  unknown: { label: "Non déterminé", tone: "neutral" },
} as const satisfies Record<DesktopDisk["health"], object>;
