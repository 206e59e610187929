const keyOf = (utilisateurId: number) => `brevantil:espaceActive:${utilisateurId}`;

/** The workspace that each person chose last on this device. */
export const rememberedEspace = Object.freeze({
  read: (utilisateurId: number) => {
    const text = localStorage.getItem(keyOf(utilisateurId));
    if (text === null) return null;
    const espaceId = Number(text);
    if (/^[1-9]\d*$/.test(text) && Number.isSafeInteger(espaceId)) return espaceId;
    rememberedEspace.forget(utilisateurId);
    throw new Error("La sélection d’espace persistée est invalide et a été supprimée.");
  },
  write: (utilisateurId: number, espaceId: number) => localStorage.setItem(keyOf(utilisateurId), String(espaceId)),
  forget: (utilisateurId: number) => localStorage.removeItem(keyOf(utilisateurId)),
});
