/*
 * Builds the schema of a service event from the inside out: helpers for numbers and texts, then a
 * file's match, a storage source, a disk and a scan, and last the event that carries the scan and
 * the disks. Field schemas limit each value on its own; the checks behind the objects compare
 * fields with each other. The types are inferred from the schemas, so a changed schema changes its
 * type too.
 */
import * as v from "valibot";
import { catalogueReference, mediathequeGroupes } from "./catalogue";

// What the desktop service of a library's computer reports. The platform checks each report with these schemas.

const count = v.pipe(v.number(), v.safeInteger(), v.minValue(0));
/**
 * Both bounds are included.
 */
const within = (least: number, most: number) => v.pipe(v.number(), v.integer(), v.minValue(least), v.maxValue(most));
/**
 * Refuses the empty text, so a nullable field has to say null when it has nothing to tell.
 */
const text = (longest: number) => v.pipe(v.string(), v.minLength(1), v.maxLength(longest));
/**
 * A time without `Z` or an offset is refused, as it wouldn't name one instant.
 */
const offsetDateTime = v.pipe(v.string(), v.isoTimestamp());

const similarReasons = ["similarTitle", "similarEpisode"];
/**
 * The reasons that go with the status `matched`. A new reason for a match must be added here too,
 * or the check in `desktopScanFile` refuses its files.
 */
const matchedReasons = ["exactTitle", "exactEpisode", "manualConfirmed", ...similarReasons];

/** The outcome of matching a file to a work of the catalogue. */
export const desktopScanReasons = [
  "exactTitle",
  "similarTitle",
  "exactEpisode",
  "similarEpisode",
  "manualConfirmed",
  "missingTitle",
  "missingEpisodeNumber",
  "manualTargetMissing",
  "noCandidate",
  "yearMismatch",
  "ambiguousTitle",
  "missingSeason",
  "ambiguousSeason",
  "missingEpisode",
  "ambiguousEpisode",
  "excluded",
] as const;
export type DesktopScanReason = (typeof desktopScanReasons)[number];

const desktopScanAnalysis = v.strictObject({
  sizeBytes: count,
  modifiedAt: offsetDateTime,
  parsedTitle: v.nullable(text(32_768)),
  year: v.nullable(within(1800, 2099)),
  season: v.nullable(within(0, 99)),
  episode: v.nullable(within(0, 999)),
  reason: v.picklist(desktopScanReasons),
  titleSimilarityPercent: v.nullable(within(0, 100)),
  candidateCount: count,
});

/**
 * A reference comes with the status `matched` and with no other. The second check then holds the
 * analysis against that status.
 */
export const desktopScanFile = v.pipe(
  v.strictObject({
    path: text(32_768),
    groupe: v.picklist([...mediathequeGroupes, "auto"]),
    status: v.picklist(["matched", "unmatched", "excluded"]),
    reference: v.nullable(catalogueReference),
    analysis: v.nullish(desktopScanAnalysis),
  }),
  v.check(({ status, reference }) => (status === "matched") === (reference !== null)),
  v.check(({ status, analysis }) => {
    // A file without an analysis is accepted on its status and reference alone.
    if (!analysis) return true;
    const { reason, titleSimilarityPercent, candidateCount } = analysis;
    const isMatched = matchedReasons.includes(reason);
    // Status and reason must agree in both directions: `excluded` with `noCandidate` fails, and so
    // does `unmatched` with `exactTitle`.
    if ((status === "excluded") !== (reason === "excluded") || (status === "matched") !== isMatched) return false;
    if (!isMatched) return true;
    // `similarTitle` passes at 88 percent, while `exactTitle` fails at 99. `manualConfirmed` needs
    // 100 as well, and a null percentage fails for every match.
    const least = similarReasons.includes(reason) ? 88 : 100;
    return titleSimilarityPercent !== null && titleSimilarityPercent >= least && candidateCount === 1;
  }),
);
export type DesktopScanFile = v.InferOutput<typeof desktopScanFile>;

const desktopStorageSource = v.strictObject({
  path: text(32_768),
  kind: v.picklist(["local", "network"]),
  state: v.picklist(["ready", "partial", "offline"]),
  error: v.nullable(v.pipe(v.string(), v.maxLength(250))),
});

const desktopDisk = v.strictObject({
  id: v.pipe(v.string(), v.regex(/^[0-9A-F]{16}$/)),
  name: text(200),
  health: v.picklist(["healthy", "warning", "critical", "unknown"]),
  technology: text(40),
  provider: v.optional(v.picklist(["windows", "smartctl"])),
  temperatureC: v.nullable(within(-20, 150)),
  wearPercent: v.nullable(within(0, 100)),
  powerOnHours: v.nullable(within(0, 10_000_000)),
});
export type DesktopDisk = v.InferOutput<typeof desktopDisk>;

/**
 * Limits the listed files only: the counts of a report cover the whole scan.
 */
const listedFiles = 200;

/**
 * The three outcomes add up to `scanned`, and `truncated` is true exactly when files are left out:
 * 350 scanned with 200 listed needs true, 120 with 120 needs false. The works may be fewer than
 * the matched files, never more.
 */
export const desktopScanReport = v.pipe(
  v.strictObject({
    scanned: count,
    matched: count,
    unmatched: count,
    excluded: count,
    durationMs: count,
    files: v.pipe(v.array(desktopScanFile), v.maxLength(listedFiles)),
    truncated: v.boolean(),
    sources: v.nullish(v.pipe(v.array(desktopStorageSource), v.maxLength(256))),
    works: v.nullish(v.strictObject({ movies: count, tv: count })),
  }),
  v.check(({ scanned, matched, unmatched, excluded }) => matched + unmatched + excluded === scanned),
  v.check(({ scanned, files, truncated }) => files.length <= scanned && truncated === files.length < scanned),
  v.check(({ works, matched }) => !works || works.movies + works.tv <= matched),
);
export type DesktopScanReport = v.InferOutput<typeof desktopScanReport>;

export const desktopServiceStates = ["scanning", "publishing", "idle", "error", "stopped"] as const;
export type DesktopServiceState = (typeof desktopServiceStates)[number];

/**
 * The completed revision can equal the requested one but not pass it. The state `error` requires
 * an error text and the other states require null. A scan comes with `idle` only, and `idle` may
 * also come without one.
 */
export const desktopServiceEvent = v.pipe(
  v.strictObject({
    eventId: v.pipe(v.string(), v.uuid()),
    serviceVersion: v.nullish(v.pipe(v.string(), v.regex(/^\d+\.\d+\.\d+$/), v.maxLength(30))),
    observedAt: offsetDateTime,
    state: v.picklist(desktopServiceStates),
    requestedRevision: count,
    completedRevision: count,
    error: v.nullable(text(2000)),
    scan: v.nullable(desktopScanReport),
    disks: v.nullish(v.pipe(v.array(desktopDisk), v.maxLength(32))),
    disksObservedAt: v.nullish(offsetDateTime),
  }),
  v.check(({ completedRevision, requestedRevision }) => completedRevision <= requestedRevision),
  v.check(({ error, state }) => (error !== null) === (state === "error")),
  v.check(({ scan, state }) => scan === null || state === "idle"),
);
export type DesktopServiceEvent = v.InferOutput<typeof desktopServiceEvent>;
