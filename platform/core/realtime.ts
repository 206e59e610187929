import type { Server as HttpServer } from "node:http";
import { Server, type Socket } from "socket.io";
import type { ServerEvent } from "@/core/records/realtimeEvents";
import type { Utilisateur } from "./accounts";
import { Refusal } from "./refusal";
import type { Services } from "./services";

export type SocketContext = Services & { socket: Socket; utilisateur: Utilisateur };
export type SocketEventHandler = (context: SocketContext, payload: unknown) => unknown;

/** Those who have a conversation in front of them. */
export const conversationRoom = (conversationId: number) => `conversation:${conversationId}`;
const userRoom = (utilisateurId: number) => `utilisateur:${utilisateurId}`;
export const espaceRoom = (espaceId: number) => `espace:${espaceId}`;

export type Realtime = ReturnType<typeof openRealtime>;

export const openRealtime = (httpServer: HttpServer) => {
  const server = new Server(httpServer, { transports: ["websocket"], serveClient: false });
  const connectionsOf = (sessionId: string) =>
    [...server.of("/").sockets.values()].filter((socket) => socket.data.sessionId === sessionId);

  return {
    toUser: (utilisateurId: number, event: ServerEvent, payload?: unknown) =>
      void server.to(userRoom(utilisateurId)).emit(event, payload),
    toEspace: (espaceId: number, event: ServerEvent, payload?: unknown) =>
      void server.to(espaceRoom(espaceId)).emit(event, payload),
    toConversation: (conversationId: number, event: ServerEvent, payload?: unknown) =>
      void server.to(conversationRoom(conversationId)).emit(event, payload),
    toEveryone: (event: ServerEvent, payload?: unknown) => void server.emit(event, payload),
    /** A person who is no longer a member hears nothing more of the workspace. */
    leaveEspace: (utilisateurId: number, espaceId: number) =>
      server.in(userRoom(utilisateurId)).socketsLeave(espaceRoom(espaceId)),
    isConnected: (sessionId: string) => connectionsOf(sessionId).length > 0,
    disconnect: (sessionId: string) => {
      for (const socket of connectionsOf(sessionId)) socket.disconnect(true);
    },
    /** Lets signed-in clients in and hands their events to the areas. */
    listen: (services: Services, handlers: [event: string, handler: SocketEventHandler][]) => {
      server.use((socket, next) => {
        try {
          const { session, utilisateur } = services.sessions.requireUser(
            socket.handshake.auth.mobileSessionToken ?? null,
          );
          Object.assign(socket.data, {
            utilisateurId: utilisateur.utilisateurId,
            sessionId: session.sessionId,
            utilisateur,
          });
          next();
        } catch (error) {
          // The application reads the code out of the message.
          next(new Error(errorCode(error)));
        }
      });
      server.on("connection", (socket) => {
        const context = { ...services, socket, utilisateur: socket.data.utilisateur };
        socket.join(userRoom(socket.data.utilisateurId));
        for (const [event, handler] of handlers)
          socket.on(event, async (...received: unknown[]) => {
            const acknowledge = received.at(-1);
            const answer = await answerEvent(() => handler(context, received[0]));
            if (typeof acknowledge === "function") acknowledge(answer);
          });
      });
    },
    close: () => server.close(),
  };
};

/** A refused event is answered like any other: it never takes the platform down. */
const answerEvent = async (answer: () => unknown) => {
  try {
    return await answer();
  } catch (error) {
    return { ok: false, errorCode: errorCode(error) };
  }
};

const errorCode = (error: unknown) => {
  if (error instanceof Refusal) return error.code;
  console.error(error);
  return "internalError";
};
