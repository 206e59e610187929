/** A birthday is the same day everywhere. */
const dateFormat = new Intl.DateTimeFormat("fr-FR", { dateStyle: "long", timeZone: "UTC" });

export const formatProfileDate = (text: string) => dateFormat.format(new Date(text));
