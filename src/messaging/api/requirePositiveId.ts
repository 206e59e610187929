/** Checks an id before it goes into a request path. */
export const requirePositiveId = (name: string, id: number) => {
  if (!Number.isSafeInteger(id) || id < 1) throw new Error(`${name} doit être un entier positif.`);
  return id;
};
