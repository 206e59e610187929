import { countOf } from "@/core/values/countOf";

type DateLike = Date | string | null | undefined;

/** The moment in milliseconds, or null for a date that is missing or can't be read. */
const momentOf = (date: DateLike) => {
  const moment = date ? new Date(date).getTime() : Number.NaN;
  return Number.isNaN(moment) ? null : moment;
};

const dateFormats = new Map<string, Intl.DateTimeFormat>();

const formatMoment = (date: DateLike, options: Intl.DateTimeFormatOptions) => {
  const moment = momentOf(date);
  if (moment === null) return "Date inconnue";
  // A format takes far longer to build than to use.
  const key = JSON.stringify(options);
  const format = dateFormats.get(key) ?? new Intl.DateTimeFormat("fr-FR", options);
  dateFormats.set(key, format);
  // A day doesn't break at the end of a line.
  return format.format(moment).replace(/^(\S+) (\S+) /, "$1\u00a0$2\u00a0");
};

type DateOptions = Pick<Intl.DateTimeFormatOptions, "timeZone">;

/** "5 févr. 2025". A calendar day such as "2025-02-05" stays that day in every time zone. */
export const formatDate = (date: DateLike, { timeZone }: DateOptions = {}) => {
  const isCalendarDay = typeof date === "string" && /^\d{4}-\d\d-\d\d$/.test(date);
  return formatMoment(date, { dateStyle: "medium", timeZone: isCalendarDay ? "UTC" : timeZone });
};

/** "5 févr. 2025, 14:30", in the device's time zone unless another is given. */
export const formatDateTime = (date: DateLike, { timeZone }: DateOptions = {}) =>
  formatMoment(date, { dateStyle: "medium", timeStyle: "short", timeZone });

const numberFormat = new Intl.NumberFormat("fr-FR", { maximumFractionDigits: 2 });

/** A count or a quantity, with two decimals at most. Amounts of money go through `formatAccountingAmount`. */
export const formatNumber = (value: number) => numberFormat.format(value);

const oneDecimalFormat = new Intl.NumberFormat("fr-FR", { maximumFractionDigits: 1 });
const byteUnits = ["o", "Ko", "Mo", "Go", "To"];

/** "2,1 Go". The size of a file is counted in steps of 1,024, traffic in thousands. */
export const formatBytes = (bytes: number, step = 1024) => {
  let power = 0;
  while (bytes >= step ** (power + 1) && power < byteUnits.length - 1) power += 1;
  return `${oneDecimalFormat.format(bytes / step ** power)} ${byteUnits[power]}`;
};

const dashboardCountFormat = new Intl.NumberFormat("fr-MG");

/** A count on the inventory, sales and invoicing dashboards: in the locale of the amounts beside it. */
export const formatDashboardCount = (value: number) => dashboardCountFormat.format(value);

/** Whole units gone by since the moment. A clock that runs a little behind the server's counts as no time at all. */
const elapsedSince = (moment: number) => {
  const seconds = Math.max(0, Math.floor((Date.now() - moment) / 1000));
  const minutes = Math.floor(seconds / 60);
  const hours = Math.floor(minutes / 60);
  return { seconds, minutes, hours, days: Math.floor(hours / 24) };
};

/** An age in few letters: "5 min", "3 j", "2 ans". */
export const formatElapsedShort = (date: DateLike) => {
  const moment = momentOf(date);
  if (moment === null) return "";
  const { seconds, minutes, hours, days } = elapsedSince(moment);
  if (minutes === 0) return `${seconds} s`;
  if (hours === 0) return `${minutes} min`;
  if (days === 0) return `${hours} h`;
  if (days < 7) return `${days} j`;
  if (days < 28) return `${Math.floor(days / 7)} sem.`;
  if (days < 360) return `${Math.max(1, Math.floor(days / 30))} mois`;
  return countOf(Math.max(1, Math.floor(days / 365)), "an");
};

export const formatModifiedAgo = (date: DateLike) => {
  const moment = momentOf(date);
  if (moment === null) return "—";
  const { minutes, hours, days } = elapsedSince(moment);
  if (minutes === 0) return "Modifié à l'instant";
  if (hours === 0) return `Modifié il y a ${minutes} min`;
  if (days === 0) return `Modifié il y a ${hours} h`;
  return `Modifié il y a ${countOf(days, "jour")}`;
};
