/*
 * Shares the state of the realtime connection with the components below it. The signed-in person
 * determines the connection, whose store gives the socket and its status; the active workspace
 * determines the room on that socket. Server events come back the other way and lead to a session
 * check, a new read of the workspaces or a new presence, once their ids have been compared with
 * the current person or workspace.
 */
import { createContext, type PropsWithChildren, useContext, useMemo, useState } from "react";
import type { Socket } from "socket.io-client";
import * as v from "valibot";
import { answerParser, missingData, openObject } from "../records/answers";
import { recordId } from "../records/inputs";
import { isPositiveInteger } from "../records/parseId";
import { useAuth } from "../session/contextAuthentification";
import { createStore, useStore } from "../session/createStore";
import { isPlainObject } from "../values/isPlainObject";
import { useEspaceActive } from "../workspace/contextEspaceActive";
import type { ConnectionState } from "./createConnection";
import { reportSocketError } from "./reportSocketError";
import { useConnection } from "./useConnection";
import { useEspaceRoom } from "./useEspaceRoom";
import { useReconnection } from "./useReconnection";
import { useSocketEvent } from "./useSocketEvent";

export const espacePresenceStatuses = ["online", "idle", "lastSeen"] as const;

const espacePresenceSchema = openObject({ espaceId: recordId(), status: v.picklist(espacePresenceStatuses) });
export type EspacePresence = v.InferOutput<typeof espacePresenceSchema>;
const parseEspacePresence = answerParser(espacePresenceSchema, missingData, "presence");

export type SocketContextValue = {
  socket: Socket | null;
  /**
   * `roomError` comes from the room rather than from the connection, and hides the connection's
   * own status.
   */
  socketStatus: ConnectionState["status"] | "roomError";
  /** The workspace whose events arrive, once the server has confirmed it. */
  roomEspaceId: number | null;
  roomErrorCode: string | null;
  espacePresence: EspacePresence | null;
};

export const SocketContext = createContext<SocketContextValue | null>(null);

/**
 * `useStore` has to run at each render, even without a connection. These constants give it a store
 * whose identity doesn't change between renders.
 */
const signedOut = createStore<ConnectionState>({ socket: null, status: "disconnected" });
const notYetConnected = createStore<ConnectionState>({ socket: null, status: "connecting" });

/** The realtime connection of the signed-in person. */
export const SocketProvider = ({ children }: PropsWithChildren) => {
  const { utilisateur, retry: checkSession } = useAuth();
  const { contexte, refreshEspaces } = useEspaceActive();
  const espaceId = contexte?.espace.espaceId ?? null;
  const connection = useConnection(utilisateur, checkSession);
  const { socket, status } = useStore(connection ?? (utilisateur ? notYetConnected : signedOut));
  const room = useEspaceRoom(socket, espaceId);
  const [presence, setPresence] = useState<EspacePresence | null>(null);

  useSocketEvent(socket, "session:update", (payload) => {
    const utilisateurId = isPlainObject(payload) ? payload.utilisateurId : null;
    if (utilisateurId === utilisateur?.utilisateurId) {
      checkSession().catch((error) => reportSocketError("La session n’a pas pu être synchronisée.", error));
    } else if (!isPositiveInteger(utilisateurId)) {
      // Without a valid id the message says nothing about whose session it is, so the connection
      // stays open.
      reportSocketError("Une mise à jour de session est illisible.", payload);
    } else {
      // A valid id that isn't the current person's means that the socket and the screen disagree
      // on who is signed in: the connection is closed with an error status.
      connection?.close("connectionError");
      reportSocketError("Une mise à jour de session concerne un autre utilisateur.", payload);
    }
  });
  // The callers don't wait for the promise, so a failure is caught here or it would be an
  // unhandled rejection.
  const refresh = () =>
    refreshEspaces().catch((error) => reportSocketError("La mise à jour de l’espace a échoué.", error));
  useSocketEvent(socket, "espace:updated", (payload) => {
    if (isPlainObject(payload) && payload.espaceId === espaceId) refresh();
  });
  // An `espace:updated` sent during the cut may never have arrived, so the workspaces are read
  // again without waiting for one.
  useReconnection(socket, refresh);
  // An unreadable payload is reported and leaves the last presence as it was.
  useSocketEvent(socket, "espace:presence", (payload) => {
    try {
      const received = parseEspacePresence(payload);
      if (received.espaceId === espaceId) setPresence(received);
    } catch (error) {
      reportSocketError("Le statut de présence de l’espace est invalide.", error);
    }
  });
  // No change of presence arrives while the socket is down, so the last one could be out of date.
  useSocketEvent(socket, "disconnect", () => setPresence(null));

  // A new object at each render would render all the consumers again. A presence whose id isn't
  // the active workspace's gives null at once, so after a switch from 1 to 2 the status of 1 is
  // never shown for 2. A room with an error code gives no `roomEspaceId`.
  const value = useMemo(
    (): SocketContextValue => ({
      socket,
      socketStatus: room?.errorCode ? "roomError" : status,
      roomEspaceId: room && room.errorCode === null ? room.espaceId : null,
      roomErrorCode: room?.errorCode ?? null,
      espacePresence: presence?.espaceId === espaceId ? presence : null,
    }),
    [espaceId, presence, room, socket, status],
  );
  return <SocketContext value={value}>{children}</SocketContext>;
};

export const useSocketContext = () => {
  const value = useContext(SocketContext);
  if (!value) throw new Error("useSocketContext doit être utilisé dans SocketProvider.");
  return value;
};
