import { formatDateParts } from "@/documents/model/cvDates";
import type { CvRender } from "@/documents/records/cvRender";

type Dates = CvRender["dates"];
type DateFormat = Pick<Dates, "formatKind" | "numbersSeparator" | "numbersYear">;

const dateFormats: DateFormat[] = [
  { formatKind: "lettre", numbersSeparator: "/", numbersYear: "4" },
  ...(["/", "-", "."] as const).flatMap((numbersSeparator) =>
    (["2", "4"] as const).map((numbersYear): DateFormat => ({ formatKind: "nombre", numbersSeparator, numbersYear })),
  ),
];

/** The day written in each format that a CV can take. */
export const buildDateFormatExamples = (length: Dates["formatLength"], day = new Date()) => {
  const parts = { jour: String(day.getDate()), mois: String(day.getMonth() + 1), annee: String(day.getFullYear()) };
  return dateFormats.map((format) => ({
    label: formatDateParts({ ...parts, ...format, format: format.formatKind, length }),
    format,
  }));
};

/** A date in letters has no separator and always a whole year. */
export const usesDateFormat = (dates: Dates, { formatKind, numbersSeparator, numbersYear }: DateFormat) =>
  dates.formatKind === formatKind &&
  (formatKind === "lettre" || (dates.numbersSeparator === numbersSeparator && dates.numbersYear === numbersYear));
