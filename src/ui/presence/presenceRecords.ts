import { espacePresenceStatuses } from "@/core/realtime/contextSocket";
import { isPlainObject } from "@/core/values/isPlainObject";
import type { Words } from "@/core/values/words";

export type PresenceStatus = (typeof espacePresenceStatuses)[number];
/** Where there is room, `formatLastSeen` says since when somebody is away. */
export const presenceWords = {
  online: "En ligne",
  idle: "Inactif",
  lastSeen: "Hors ligne",
} satisfies Words<PresenceStatus>;

export type PresenceState = { online: boolean; status: PresenceStatus; lastSeen: string | null };
export type PresenceMap = Readonly<Record<number, PresenceState>>;

const stateKeys = ["online", "status", "lastSeen"];

/** Reads a "presence:update": the presence of one person, by their id. */
export const readPresenceUpdate = (payload: unknown): PresenceMap => {
  const label = "presence:update";
  const { utilisateurId, ...state } = readKeys(payload, ["utilisateurId", ...stateKeys], label);
  check(isUtilisateurId(utilisateurId), `${label}.utilisateurId doit être un entier positif.`);
  return { [utilisateurId]: readState(state, label) };
};

/** Reads a "presence:initial": the presence of several people, rejected whole if one entry is bad. */
export const readPresenceInitial = (payload: unknown): PresenceMap => {
  const label = "presence:initial";
  check(isPlainObject(payload), `${label} doit être un objet.`);
  return Object.fromEntries(
    Object.entries(payload).map(([id, state]) => {
      const isId = /^[1-9]\d*$/.test(id) && Number.isSafeInteger(Number(id));
      check(isId, `${label} contient un utilisateurId invalide.`);
      const path = `${label}.${id}`;
      return [id, readState(readKeys(state, stateKeys, path), path)];
    }),
  );
};

export const isUtilisateurId = (value: unknown): value is number => Number.isSafeInteger(value) && Number(value) > 0;

const readKeys = (value: unknown, keys: string[], label: string) => {
  check(isPlainObject(value), `${label} doit être un objet.`);
  const isExact = Object.keys(value).length === keys.length && keys.every((key) => Object.hasOwn(value, key));
  check(isExact, `${label} ne respecte pas le contrat de présence.`);
  return value;
};

const readState = ({ online, status, lastSeen }: Record<string, unknown>, label: string): PresenceState => {
  check(typeof online === "boolean", `${label}.online doit être un booléen.`);
  check(typeof status === "string", `${label}.status doit être une chaîne.`);
  const knownStatus = espacePresenceStatuses.find((known) => known === status);
  check(knownStatus, `${label}.status contient un statut de présence invalide.`);
  if (lastSeen !== null) {
    check(typeof lastSeen === "string", `${label}.lastSeen doit être une date ou null.`);
    check(lastSeen !== "", `${label}.lastSeen ne peut pas être vide.`);
    check(!Number.isNaN(Date.parse(lastSeen)), `${label}.lastSeen doit être une date valide.`);
  }
  check(online === (knownStatus === "online"), `${label}.online est incohérent avec le statut.`);
  return { online, status: knownStatus, lastSeen };
};

function check(holds: unknown, message: string): asserts holds {
  if (!holds) throw new Error(message);
}
