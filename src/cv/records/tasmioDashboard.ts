/** A number, or a decimal text. */
export type Count = number | string;

/** `key` is a month, as in "2026-01". */
type MonthCount = { key: string; count: Count };
type ModelCount = { name: string; count: Count };

export type TasmioDashboard = {
  summary: {
    totalDocuments: Count;
    documentsThisMonth: Count;
    totalDownloads: Count;
    downloadsThisMonth: Count;
    mostUsedModel: ModelCount | null;
  };
  charts: { documentsByMonth: MonthCount[]; downloadsByMonth: MonthCount[]; models: ModelCount[] };
};
