export const requireEspaceId = (espaceId: number) => {
  if (!Number.isSafeInteger(espaceId) || espaceId < 1) throw new Error("espaceId doit être un entier positif.");
  return espaceId;
};
