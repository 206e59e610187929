import {
  apiDataError,
  type FieldReader,
  field,
  listOf,
  oneOf,
  readBoolean,
  readNonEmptyString,
  readNonNegativeInteger,
  readPositiveInteger,
  readRecord,
  readTrue,
  requireArray,
} from "@/core/records/checks";
import { contractReader, orNull, readRecordUnder } from "./contract";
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
export const metricsPeriods = [7, 30, 90] as const;
export const backlogBuckets = ["under1h", "1hTo4h", "4hTo24h", "over24h"] as const;

export type SatisfactionReason = (typeof satisfactionReasons)[number];
export type MetricsScope = (typeof metricsScopes)[number];
export type MetricsPeriod = (typeof metricsPeriods)[number];

/** A customer's answer to the survey. */
export type SatisfactionAnswer = { score: number; reason: SatisfactionReason | null; comment: string | null };

const serviceClientReader = contractReader(
  (path) => `La donnée Service client ${path} ne respecte pas le contrat API.`,
);

export const parseSatisfactionRequest = serviceClientReader(
  (value, path) =>
    readRecord(value, path, { mailbox: oneOf(mailboxes), submitted: readBoolean, expiresAt: readNonEmptyString }),
  "satisfaction",
);
export type SatisfactionRequest = ReturnType<typeof parseSatisfactionRequest>;

export const parseSatisfactionSubmit = serviceClientReader(
  (value, path) => readRecord(value, path, { submitted: readTrue }),
  "satisfactionSubmit",
);

const readFiniteNumber: FieldReader<number> = (record, key, path) => {
  const value = record[key];
  if (typeof value !== "number" || !Number.isFinite(value)) throw apiDataError(`${path}.${key}`);
  return value;
};
const readNullableNumber = orNull(readFiniteNumber);

const readPeriod: FieldReader<MetricsPeriod> = (record, key, path) => {
  const period = metricsPeriods.find((days) => days === record[key]);
  if (!period) throw apiDataError(`${path}.${key}`);
  return period;
};

/** A figure and its sample size. */
const readMetricValue = field((value, path) =>
  readRecord(value, path, { value: readNullableNumber, sampleSize: readNonNegativeInteger }),
);

const readMetricsDay = (value: unknown, path: string) =>
  readRecord(value, path, {
    date: readNonEmptyString,
    received: readNonNegativeInteger,
    resolved: readNonNegativeInteger,
    firstResponseMedianSeconds: readNullableNumber,
    resolutionMedianSeconds: readNullableNumber,
    csatScore: readNullableNumber,
  });

const readBacklogBucket = (value: unknown, path: string) =>
  readRecord(value, path, { bucket: oneOf(backlogBuckets), count: readNonNegativeInteger });

const readStatusCount = (value: unknown, path: string) =>
  readRecord(value, path, { status: readNonEmptyString, count: readNonNegativeInteger });

const readAgentMetrics = (value: unknown, path: string) =>
  readRecord(value, path, {
    utilisateurId: readPositiveInteger,
    displayName: readNonEmptyString,
    activeCount: readNonNegativeInteger,
    resolvedCount: readNonNegativeInteger,
    firstResponseMedianSeconds: readNullableNumber,
    resolutionMedianSeconds: readNullableNumber,
    slaComplianceRate: readNullableNumber,
    csatScore: readNullableNumber,
    csatResponseCount: readNonNegativeInteger,
  });

const checkMetrics = (metrics: Record<string, unknown>, path: string) => {
  oneOf(metricsScopes)(metrics, "scope", path);
  readPeriod(metrics, "periodDays", path);
  for (const list of ["daily", "backlog", "statuses", "agents"]) requireArray(metrics[list], `${path}.${list}`);
};

/** The service desk's figures over a period. */
export const parseServiceClientMetrics = serviceClientReader(
  (value, path) =>
    readRecordUnder(checkMetrics, value, path, {
      scope: oneOf(metricsScopes),
      periodDays: readPeriod,
      generatedAt: readNonEmptyString,
      openCount: readNonNegativeInteger,
      waitingCount: readNonNegativeInteger,
      firstResponseMedian: readMetricValue,
      resolutionMedian: readMetricValue,
      slaComplianceRate: readMetricValue,
      reopenRate: readMetricValue,
      csatScore: readMetricValue,
      csatResponseRate: readMetricValue,
      satisfactionRequests: readNonNegativeInteger,
      satisfactionResponses: readNonNegativeInteger,
      resolvedCount: readNonNegativeInteger,
      daily: field(listOf(readMetricsDay)),
      backlog: field(listOf(readBacklogBucket)),
      statuses: field(listOf(readStatusCount)),
      agents: field(listOf(readAgentMetrics)),
    }),
  "metrics",
);
export type ServiceClientMetrics = ReturnType<typeof parseServiceClientMetrics>;
