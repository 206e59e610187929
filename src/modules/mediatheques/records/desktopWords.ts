/*
 * Holds the French words for the codes of a desktop report. An entry is a text alone, or a text
 * with a tone such as `good` or `bad`. The codes come from the types of the report schemas, so the
 * two must change together.
 */
import type { Words } from "@/core/values/words";
import { groupeWords } from "./catalogue";
import type { DesktopDisk, DesktopScanFile, DesktopScanReason, DesktopServiceState } from "./desktopReports";

export const serviceStateWords = {
  scanning: ["Analyse des dossiers", "info"],
  publishing: ["Envoi de l’inventaire", "info"],
  idle: ["Synchronisation terminée", "good"],
  error: ["Synchronisation interrompue", "bad"],
  stopped: "Service arrêté",
} satisfies Words<DesktopServiceState>;

export const fileStatusWords = {
  matched: ["Reconnu", "good"],
  unmatched: ["Sans correspondance", "warning"],
  excluded: "Exclu",
} satisfies Words<DesktopScanFile["status"]>;

/**
 * A file's group is one of the catalogue's or `auto`. Spreading the catalogue's words keeps both
 * places in the same wording.
 */
export const fileGroupeWords = {
  auto: "Détection automatique",
  ...groupeWords,
} satisfies Words<DesktopScanFile["groupe"]>;

/**
 * `Words` names no codes here, so a state added to `desktopStorageSource` needs its entry added by
 * hand.
 */
export const sourceStateWords = {
  ready: ["Accessible", "good"],
  partial: ["Analyse partielle", "warning"],
  offline: ["Hors ligne", "bad"],
} satisfies Words;

export const diskHealthWords = {
  healthy: ["Bon état", "good"],
  warning: ["À surveiller", "warning"],
  critical: ["Critique", "bad"],
  unknown: "Non déterminé",
} satisfies Words<DesktopDisk["health"]>;

/**
 * Explains the status that `fileStatusWords` names: `yearMismatch`, for example, comes with
 * `unmatched`. The first five go with a match, for which the report schema accepts a single
 * candidate only.
 */
export const scanReasonWords = {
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
} satisfies Words<DesktopScanReason>;
