/*
 * Asks the server for the rooms of the given conversations, at once if the socket is connected and
 * on each later connection.
 */
import { useEffect } from "react";
import { useSocketContext } from "@/core/realtime/contextSocket";

/** Joins the realtime rooms of these conversations, again after each reconnection. */
export const useJoinedConversations = (conversationIds: readonly number[]) => {
  const { socket } = useSocketContext();
  // As a string, the ids are compared by value: a new array with the same ids doesn't run the
  // effect again. An empty list gives an empty string, and joins nothing.
  const conversations = conversationIds.join();
  useEffect(() => {
    if (!socket || !conversations) return;
    const join = () => socket.emit("conversations:join", conversations.split(",").map(Number));
    // A socket that is already connected won't emit "connect" until it reconnects.
    if (socket.connected) join();
    socket.on("connect", join);
    return () => void socket.off("connect", join);
  }, [socket, conversations]);
};
