/**
 * Shows a message's date and time in French, in the device's time zone.
 */
const moment = new Intl.DateTimeFormat("fr-FR", {
  day: "numeric",
  month: "long",
  year: "numeric",
  hour: "2-digit",
  minute: "2-digit",
});

/**
 * The check comes first because `format` throws a RangeError on an invalid date.
 */
export const formatMessageDate = (date: string) =>
  Number.isNaN(Date.parse(date)) ? "Date invalide" : moment.format(new Date(date));
