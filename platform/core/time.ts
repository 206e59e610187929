const minute = 60_000;

export const now = () => new Date().toISOString();
export const inMinutes = (minutes: number) => new Date(Date.now() + minutes * minute).toISOString();
export const inDays = (days: number) => inMinutes(days * 24 * 60);
export const isPast = (moment: string) => Date.parse(moment) <= Date.now();

/** For demo data, so that it always looks recent. */
export const daysAgo = (days: number, time = "08:30") => `${inDays(-days).slice(0, 10)}T${time}:00.000Z`;
