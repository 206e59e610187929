import type { Namespace } from "socket.io";
import type { Realtime, SocketContext } from "../core/realtime";

const roomOf = (conversationId: number) => `conversation:${conversationId}`;

/** Where the connections that have joined a conversation are found. */
const namespaces = new WeakMap<Realtime, Namespace>();

export const joinConversation = ({ socket, realtime }: SocketContext, conversationId: number) => {
  namespaces.set(realtime, socket.nsp);
  socket.join(roomOf(conversationId));
};

/** Tells those who have the conversation in front of them. */
export const tellConversation = (realtime: Realtime, conversationId: number, event: string, payload: unknown) =>
  void namespaces.get(realtime)?.to(roomOf(conversationId)).emit(event, payload);
