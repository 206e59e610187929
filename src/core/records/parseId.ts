export const isPositiveInteger = (value: unknown): value is number => Number.isSafeInteger(value) && Number(value) > 0;

/** The record id that a text from a URL holds: decimal digits that give a safe integer above 0. Null for anything else. */
export const parseId = (text: string | null | undefined) => {
  const id = text && /^\d+$/.test(text) ? Number(text) : 0;
  return isPositiveInteger(id) ? id : null;
};
