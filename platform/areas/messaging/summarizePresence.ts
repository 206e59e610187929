import type { Namespace, Socket } from "socket.io";

/** What several connections say together: one active one is enough to be online. */
export const summarizePresence = (connections: Namespace, isCounted: (socket: Socket) => boolean) => {
  const reported = [...connections.sockets.values()].filter(isCounted).map((socket) => socket.data.presence);
  return (["online", "idle"] as const).find((status) => reported.includes(status)) ?? "lastSeen";
};
