/** Refuses what can't be a record's number before it becomes part of a path. */
export const requirePositiveId = (name: string, id: number) => {
  if (!Number.isSafeInteger(id) || id < 1) throw new Error(`${name} doit être un entier positif.`);
  return id;
};
