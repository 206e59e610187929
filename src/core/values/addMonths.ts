/** `period` and the result are months, as in "2026-01". */
export const addMonths = (period: string, count: number) => {
  const firstDay = new Date(period);
  firstDay.setUTCMonth(firstDay.getUTCMonth() + count);
  return firstDay.toISOString().slice(0, 7);
};
