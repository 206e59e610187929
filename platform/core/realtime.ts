import type { Server as HttpServer } from "node:http";
import { Server, type Socket } from "socket.io";
import type { ClientEvent, ServerEvent } from "@/core/records/realtimeEvents";
import type { Utilisateur } from "./accounts";
import { toRefusal } from "./http/answers";
import { isLocalCaller } from "./http/cors";
import { Refusal } from "./refusal";
import type { Services } from "./services";
import type { Store } from "./store";

export type SocketEvent = ClientEvent | "disconnect";
export type SocketContext = Services & { socket: Socket; utilisateur: Utilisateur };
export type SocketEventHandler = (context: SocketContext, payload: unknown) => unknown;
/** The room that a handshake's `auth` opens, null when it isn't this kind of guest, or a thrown `Refusal`. */
export type GuestCheck = (auth: Record<string, unknown>, services: Services) => string | null;

const guestsRoom = "guests";
export const conversationRoom = (conversationId: number) => `conversation:${conversationId}`;
const userRoom = (utilisateurId: number) => `utilisateur:${utilisateurId}`;
export const espaceRoom = (espaceId: number) => `espace:${espaceId}`;

/** Of one person, in all their windows: what concerns them is sent to each. */
const mostConnections = 100;

export type Realtime = ReturnType<typeof openRealtime>;

/** The Socket.IO server. An event leaves after the commit of the current transaction, or not at all. */
export const openRealtime = (httpServer: HttpServer, { transaction, afterCommit }: Store) => {
  const server = new Server(httpServer, {
    transports: ["websocket"],
    serveClient: false,
    allowRequest: ({ headers }, answer) => answer(null, isLocalCaller(headers)),
  });
  const handlers: [SocketEvent, SocketEventHandler][] = [];
  const guestChecks: GuestCheck[] = [];
  const socketsOf = (sessionId: string) =>
    [...server.of("/").sockets.values()].filter((socket) => socket.data.sessionId === sessionId);
  const emitTo = (roomOf: (id: number) => string) => (id: number, event: ServerEvent, payload?: unknown) =>
    afterCommit(() => server.to(roomOf(id)).emit(event, payload));

  return {
    toUser: emitTo(userRoom),
    toEspace: emitTo(espaceRoom),
    toConversation: emitTo(conversationRoom),
    toEveryone: (event: ServerEvent, payload?: unknown) =>
      afterCommit(() => server.except(guestsRoom).emit(event, payload)),
    toGuests: (room: string, event: string, payload: unknown) =>
      afterCommit(() => server.to(room).emit(event, payload)),
    /** Stops the events of a workspace and of its conversations for a person who is no longer a member. */
    leaveEspace: (utilisateurId: number, espaceId: number, conversationIds: number[]) =>
      afterCommit(() =>
        server
          .in(userRoom(utilisateurId))
          .socketsLeave([espaceRoom(espaceId), ...conversationIds.map(conversationRoom)]),
      ),
    /** Whether somebody has the workspace open. */
    isWatched: (espaceId: number) => server.of("/").adapter.rooms.has(espaceRoom(espaceId)),
    isConnected: (sessionId: string) => socketsOf(sessionId).length > 0,
    disconnect: (sessionId: string) => {
      for (const socket of socketsOf(sessionId)) socket.disconnect(true);
    },
    on: (event: SocketEvent, handler: SocketEventHandler) => void handlers.push([event, handler]),
    admitGuests: (check: GuestCheck) => void guestChecks.push(check),
    /** Accepts signed-in clients, whose events go to the handlers, and guests. */
    listen: (services: Services) => {
      server.use((socket, next) => {
        try {
          socket.data.guestRoom = guestChecks.map((check) => check(socket.handshake.auth, services)).find(Boolean);
          if (socket.data.guestRoom) return next();
          const token = socket.handshake.auth.mobileSessionToken;
          const { session, utilisateur } = services.sessions.requireUser(typeof token === "string" ? token : null);
          const room = userRoom(utilisateur.utilisateurId);
          if ((socket.nsp.adapter.rooms.get(room)?.size ?? 0) >= mostConnections)
            throw new Refusal(429, "rateLimitExceeded", "Trop de fenêtres sont ouvertes.");
          // Not once it is connected: of those that arrive together, each must count for the next.
          socket.join(room);
          Object.assign(socket.data, {
            utilisateurId: utilisateur.utilisateurId,
            sessionId: session.sessionId,
            utilisateur,
          });
          next();
        } catch (error) {
          // The application reads the code from the message.
          next(new Error(errorCode(error)));
        }
      });
      server.on("connection", (socket) => {
        if (socket.data.guestRoom) return void socket.join([guestsRoom, socket.data.guestRoom]);
        const context = { ...services, socket, utilisateur: socket.data.utilisateur };
        for (const [event, handler] of handlers)
          socket.on(event, (...received: unknown[]) => {
            const acknowledge = received.at(-1);
            const answer = answerEvent(() => transaction(() => handler(context, received[0])));
            if (typeof acknowledge === "function") acknowledge(answer);
          });
      });
    },
    close: () => server.close(),
  };
};

/** An exception in a handler becomes its acknowledgement, instead of ending the process. */
const answerEvent = (answer: () => unknown) => {
  try {
    return answer();
  } catch (error) {
    return { ok: false, errorCode: errorCode(error) };
  }
};

const errorCode = (error: unknown) => {
  const { status, code } = toRefusal(error);
  if (status === 500) console.error(error);
  return code;
};
