import { parseId } from "../records/parseId";
import { readPreference, writePreference } from "../shell/preferences";

const keyOf = (utilisateurId: number) => `brevantil:espaceActive:${utilisateurId}`;
const lastOpenedKey = "brevantil:lastOpenedEspace";

/** The workspace that each person chose last on this device. */
export const rememberedEspace = Object.freeze({
  read: (utilisateurId: number) => {
    const text = readPreference(keyOf(utilisateurId));
    if (text === null) return null;
    const espaceId = Number(text);
    if (/^[1-9]\d*$/.test(text) && Number.isSafeInteger(espaceId)) return espaceId;
    rememberedEspace.forget(utilisateurId);
    throw new Error("La sélection d’espace persistée est invalide et a été supprimée.");
  },

  write: (utilisateurId: number, { espaceId, sousDomaine }: { espaceId: number; sousDomaine: string }) => {
    writePreference(keyOf(utilisateurId), String(espaceId));
    writePreference(lastOpenedKey, `${espaceId}:${sousDomaine}`);
  },

  forget: (utilisateurId: number) => {
    writePreference(keyOf(utilisateurId), null);
    writePreference(lastOpenedKey, null);
  },

  /** The workspace that will probably open on this host, before it is known who is signed in. Only for prefetching. */
  guess: (tenantSubdomain: string | null) => {
    const [espaceId, sousDomaine] = readPreference(lastOpenedKey)?.split(":") ?? [];
    return tenantSubdomain === null || tenantSubdomain === sousDomaine ? parseId(espaceId) : null;
  },
});
