/*
 * Checks the satisfaction survey and the service desk's metrics. The value lists define both the
 * exported types and what the schemas accept. Each parser passes its own root name, so an error
 * tells a survey from its submission or from the metrics. The metrics have a second, looser schema
 * that is checked before the full one: it settles the scope, the period and the four lists first.
 */
import * as v from "valibot";
import { answerParser, count, exactObject, filledText } from "@/core/records/answers";
import { recordId } from "@/core/records/inputs";
import { mailboxes } from "./mailboxes";

export const satisfactionReasons = [
  "speed",
  "answerQuality",
  "problemResolved",
  "courtesy",
  "clarity",
  "other",
] as const;
export const metricsScopes = ["personal", "team"] as const;
/**
 * Compared as numbers, so 7 passes, while 14 and the string `"7"` are refused.
 */
export const metricsPeriods = [7, 30, 90] as const;
/**
 * Each entry's name is checked against this list, but not the order or number of entries, so look
 * a bucket up by name rather than by position.
 */
export const backlogBuckets = ["under1h", "1hTo4h", "4hTo24h", "over24h"] as const;

export type SatisfactionReason = (typeof satisfactionReasons)[number];
export type MetricsScope = (typeof metricsScopes)[number];
export type MetricsPeriod = (typeof metricsPeriods)[number];

/** A customer's answer to the survey. */
export type SatisfactionAnswer = { score: number; reason: SatisfactionReason | null; comment: string | null };

const describeFault = (path: string) => `La donnée Service client ${path} ne respecte pas le contrat API.`;

const satisfactionRequestSchema = exactObject({
  mailbox: v.picklist(mailboxes),
  submitted: v.boolean(),
  expiresAt: filledText,
});
export type SatisfactionRequest = v.InferOutput<typeof satisfactionRequestSchema>;
export const parseSatisfactionRequest = answerParser(satisfactionRequestSchema, describeFault, "satisfaction");

/**
 * Only `true` passes here, whereas the survey itself may come with `submitted` true or false.
 */
export const parseSatisfactionSubmit = answerParser(
  exactObject({ submitted: v.literal(true) }),
  describeFault,
  "satisfactionSubmit",
);

/**
 * Null passes, and so do zero, fractions and negative numbers; NaN and infinity do not. Callers
 * must handle null before calculating with it.
 */
const figure = v.nullable(v.pipe(v.number(), v.finite()));
/**
 * The sample size is required even when the value is null, so `{ value: null, sampleSize: 0 }` is
 * a valid figure.
 */
const figureWithSample = exactObject({ value: figure, sampleSize: count });

/**
 * Spread into the full schema and into the one checked before it, so in an answer with all its
 * keys a wrong scope or period is reported ahead of a bad counter.
 */
const periodEntries = { scope: v.picklist(metricsScopes), periodDays: v.picklist(metricsPeriods) };

/** The service desk's figures over a period. */
const metricsSchema = exactObject(
  {
    ...periodEntries,
    generatedAt: filledText,
    openCount: count,
    waitingCount: count,
    firstResponseMedian: figureWithSample,
    resolutionMedian: figureWithSample,
    slaComplianceRate: figureWithSample,
    reopenRate: figureWithSample,
    csatScore: figureWithSample,
    csatResponseRate: figureWithSample,
    satisfactionRequests: count,
    satisfactionResponses: count,
    resolvedCount: count,
    daily: v.array(
      exactObject({
        date: filledText,
        received: count,
        resolved: count,
        firstResponseMedianSeconds: figure,
        resolutionMedianSeconds: figure,
        csatScore: figure,
      }),
    ),
    backlog: v.array(exactObject({ bucket: v.picklist(backlogBuckets), count })),
    statuses: v.array(exactObject({ status: filledText, count })),
    agents: v.array(
      exactObject({
        utilisateurId: recordId(),
        displayName: filledText,
        activeCount: count,
        resolvedCount: count,
        firstResponseMedianSeconds: figure,
        resolutionMedianSeconds: figure,
        slaComplianceRate: figure,
        csatScore: figure,
        csatResponseCount: count,
      }),
    ),
  },
  v.looseObject({
    ...periodEntries,
    ...v.entriesFromList(["daily", "backlog", "statuses", "agents"], v.array(v.unknown())),
  }),
);
export type ServiceClientMetrics = v.InferOutput<typeof metricsSchema>;
/**
 * An answer that lacks a key is refused at `metrics`, before its values are looked at.
 */
export const parseServiceClientMetrics = answerParser(metricsSchema, describeFault, "metrics");
