import { useEffect } from "react";
import { useSocketContext } from "@/core/realtime/contextSocket";

/** Has the platform tell the messages of these conversations as they come, on each connection anew. */
export const useJoinedConversations = (conversationIds: readonly number[]) => {
  const { socket } = useSocketContext();
  const conversations = conversationIds.join();
  useEffect(() => {
    if (!socket || !conversations) return;
    const join = () => socket.emit("conversations:join", conversations.split(",").map(Number));
    if (socket.connected) join();
    socket.on("connect", join);
    return () => void socket.off("connect", join);
  }, [socket, conversations]);
};
