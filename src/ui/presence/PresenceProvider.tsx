/*
 * Shares the presence of other people through a context. Socket events fill a map by user id,
 * while the requests and subscriptions made by components go out through an object tied to the
 * current socket. Without a socket the map can still be read, but requesting or subscribing
 * throws.
 */
import { createContext, type ReactNode, useContext, useEffect, useMemo, useState } from "react";
import { useSocketContext } from "@/core/realtime/contextSocket";
import { useSocketEvent } from "@/core/realtime/useSocketEvent";
import { createPresenceRequests } from "./createPresenceRequests";
import {
  isUtilisateurId,
  type PresenceMap,
  type PresenceState,
  type PresenceStatus,
  readPresenceInitial,
  readPresenceUpdate,
} from "./presenceRecords";
import { reportActivity } from "./reportActivity";

type PresenceValue = {
  presenceMap: PresenceMap;
  /** These three are stable for the socket's life: an effect depends on them, not on the whole value. */
  requestPresence: (utilisateurIds: number[]) => void;
  subscribePresence: (utilisateurIds: number[]) => void;
  unsubscribePresence: (utilisateurIds: number[]) => void;
  /**
   * Null when nothing is known about that person; an invalid id throws.
   */
  getPresence: (utilisateurId: number) => PresenceState | null;
  getStatus: (utilisateurId: number) => PresenceStatus | null;
};

const PresenceContext = createContext<PresenceValue | null>(null);

/**
 * For components that may also be rendered outside the provider, where this gives null.
 */
export const usePresenceOptional = () => useContext(PresenceContext);

export const usePresence = () => {
  const presence = usePresenceOptional();
  if (!presence) throw new Error("usePresence doit être utilisé dans PresenceProvider.");
  return presence;
};

/** Tells the server whether the person is there, and keeps what it tells about the others. */
export const PresenceProvider = ({ children }: { children: ReactNode }) => {
  const { socket } = useSocketContext();
  const [presenceMap, setPresenceMap] = useState<PresenceMap>({});
  // Built once per socket, which keeps its functions the same between renders; a new socket gets a
  // new object.
  const requests = useMemo(() => socket && createPresenceRequests(socket), [socket]);

  // What reportActivity returns becomes the effect's cleanup, run when the socket changes or the
  // provider is unmounted.
  useEffect(() => (socket ? reportActivity(socket) : undefined), [socket]);

  // Starts from the current map, so two events before a render are both kept. The new entry of a
  // person replaces the old one, and people absent from the payload are left alone.
  const merge = (known: PresenceMap) => setPresenceMap((current) => ({ ...current, ...known }));
  useSocketEvent(socket, "presence:update", (payload) => merge(readPresenceUpdate(payload)));
  useSocketEvent(socket, "presence:initial", (payload) => merge(readPresenceInitial(payload)));
  useSocketEvent(socket, "connect", () => requests?.renewAfterReconnection());

  // A presence message renews this value and so re-renders the components that read the context,
  // but the three request functions keep their identity.
  const value = useMemo(() => {
    const getPresence = (utilisateurId: number) => {
      // Distinguishes a caller's mistake from a person about whom nothing is known yet, who gives
      // null.
      if (!isUtilisateurId(utilisateurId)) throw new Error("utilisateurId doit être un entier positif.");
      return presenceMap[utilisateurId] ?? null;
    };
    return {
      presenceMap,
      requestPresence: requests?.request ?? refuseRequest,
      subscribePresence: requests?.subscribe ?? refuseSubscription,
      unsubscribePresence: requests?.unsubscribe ?? refuseUnsubscription,
      getPresence,
      getStatus: (utilisateurId: number) => getPresence(utilisateurId)?.status ?? null,
    };
  }, [presenceMap, requests]);

  return <PresenceContext value={value}>{children}</PresenceContext>;
};

/**
 * Builds a function that throws when called, so rendering without a socket is still possible.
 */
const refuse = (reason: string) => () => {
  throw new Error(reason);
};
/**
 * These are created once, outside the component, so that they too stay the same from one render to
 * the next.
 */
const refuseRequest = refuse("La requête de présence requiert un socket connecté.");
const refuseSubscription = refuse("L’abonnement de présence requiert un socket connecté.");
const refuseUnsubscription = refuse("Le désabonnement de présence requiert un socket connecté.");
