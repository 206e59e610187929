/*
 * Builds a complete scan report without reading a disk. Works become files through `videoFilesOf`,
 * are turned into matched entries by `toScanFile`, and join a fixed set of files that are
 * unmatched or excluded. The totals are counted on the whole list, before it is cut to the length
 * that a report carries. The same store content, works and time give the same report.
 */
import type { Store } from "@platform/core/store";
import type {
  DesktopScanFile,
  DesktopScanReason,
  DesktopScanReport,
} from "@/modules/mediatheques/records/desktopReports";
import { toReference } from "../catalogue/works";
import { type VideoFile, videoFilesOf } from "./videoFiles";

// Simulated: what the desktop service of a library's computer finds on its disks. No real disk is read.

const listedFiles = 200;
const msPerFile = 45;

/** Files that every scan finds beside the catalogue's works. */
const otherFiles: [path: string, reason: DesktopScanReason, parsedTitle: string | null, candidates: number][] = [
  ["D:\\Films\\VID_20240312_184501.mp4", "missingTitle", null, 0],
  ["D:\\Films\\Mariage de Lalao et Rivo.mp4", "noCandidate", "Mariage de Lalao et Rivo", 0],
  ["D:\\Films\\Le Retour.avi", "ambiguousTitle", "Le Retour", 2],
  ["E:\\Séries\\A classer\\episode final.mkv", "missingEpisodeNumber", "episode final", 1],
  ["D:\\Films\\Bandes-annonces\\annonce-decembre.mp4", "excluded", null, 0],
  ["D:\\Films\\Extraits\\extrait-vitrine.mp4", "excluded", null, 0],
];

/** The report of a scan that recognises these works. */
export const scanWorks = (store: Store, workIds: readonly number[], observedAt: string): DesktopScanReport => {
  // There can be fewer files than ids: a series, one of its seasons and three of its episodes are
  // five ids but three files, so `matched` is 3 and `tv` is 1.
  const recognised = videoFilesOf(store, workIds);
  const others = otherFiles.map(([path, reason, parsedTitle, candidateCount], index): DesktopScanFile => {
    const analysis = { year: null, season: null, episode: null, titleSimilarityPercent: null, candidateCount };
    return {
      path,
      groupe: "auto",
      status: reason === "excluded" ? "excluded" : "unmatched",
      reference: null,
      analysis: { ...analysis, sizeBytes: (index + 1) * 48_300_000, modifiedAt: observedAt, parsedTitle, reason },
    };
  });
  // The fixed files come first so that the cut never drops them. Ten recognised files give 16
  // scanned, 10 matched, 4 unmatched, 2 excluded and 16 × 45 = 720 ms; 195 give 201, of which 200
  // are listed and `truncated` is true.
  const files = [...others, ...recognised.map((file) => toScanFile(file))];
  const count = (status: DesktopScanFile["status"]) => files.filter((file) => file.status === status).length;
  const films = recognised.filter(({ folder }) => folder === null).length;
  return {
    scanned: files.length,
    matched: recognised.length,
    unmatched: count("unmatched"),
    excluded: count("excluded"),
    durationMs: files.length * msPerFile,
    files: files.slice(0, listedFiles),
    truncated: files.length > listedFiles,
    sources: [
      { path: "D:\\Films", kind: "local", state: "ready", error: null },
      { path: "E:\\Séries", kind: "local", state: "ready", error: null },
    ],
    works: { movies: films, tv: new Set(recognised.flatMap(({ folder }) => folder ?? [])).size },
  };
};

/**
 * The id decides the quality of the match, so a work keeps it from scan to scan: 18 is divisible
 * by 9 and gets 93 % with a similar reason, 19 gets 100 % with an exact one.
 */
const toScanFile = ({ work, folder, name, sizeBytes }: VideoFile): DesktopScanFile => {
  const { entityId, entityType, groupe, titrePrincipal, anneeSortie, numeroSaison, numeroEpisode, createdAt } = work;
  const isEpisode = entityType === "episode";
  // Some files are named a little differently from their work.
  const isSimilar = entityId % 9 === 0;
  const exact = isEpisode ? "exactEpisode" : "exactTitle";
  const similar = isEpisode ? "similarEpisode" : "similarTitle";
  return {
    path: folder ? `E:\\Séries\\${folder}\\${name}` : `D:\\Films\\${name}`,
    groupe,
    status: "matched",
    reference: toReference(work),
    analysis: {
      sizeBytes,
      modifiedAt: createdAt,
      parsedTitle: isEpisode ? folder : titrePrincipal,
      year: isEpisode ? null : anneeSortie,
      season: numeroSaison,
      episode: numeroEpisode,
      reason: isSimilar ? similar : exact,
      titleSimilarityPercent: isSimilar ? 93 : 100,
      candidateCount: 1,
    },
  };
};
