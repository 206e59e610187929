import type { Socket } from "socket.io-client";
import { isUtilisateurId } from "./presenceRecords";

const maxUtilisateurs = 200;

/** The presence requests and subscriptions of one socket. */
export const createPresenceRequests = (socket: Pick<Socket, "connected" | "emit">) => {
  /** Subscriber count by user: only the first subscribe and the last unsubscribe are sent. */
  const followers = new Map<number, number>();
  const countOf = (id: number) => followers.get(id) ?? 0;

  const request = (utilisateurIds: number[]) => {
    socket.emit("presence:request", { utilisateurIds: checkedIds(utilisateurIds) });
  };
  const subscribe = (utilisateurIds: number[]) => {
    const added = checkedIds(utilisateurIds).filter((id) => countOf(id) === 0);
    for (const id of utilisateurIds) followers.set(id, countOf(id) + 1);
    socket.emit("presence:subscribe", { utilisateurIds: added });
  };
  const unsubscribe = (utilisateurIds: number[]) => {
    const dropped = checkedIds(utilisateurIds).filter((id) => countOf(id) <= 1);
    for (const id of utilisateurIds) followers.set(id, Math.max(0, countOf(id) - 1));
    socket.emit("presence:unsubscribe", { utilisateurIds: dropped });
  };

  let hasBeenConnected = socket.connected;
  /** The server forgets the subscriptions of a connection that was lost. Before the first one, the socket buffers them. */
  const renewAfterReconnection = () => {
    const isReconnection = hasBeenConnected;
    hasBeenConnected = true;
    if (!isReconnection) return;
    const followed = [...followers].flatMap(([id, count]) => (count > 0 ? id : []));
    for (let start = 0; start < followed.length; start += maxUtilisateurs) {
      const utilisateurIds = followed.slice(start, start + maxUtilisateurs);
      socket.emit("presence:subscribe", { utilisateurIds });
      request(utilisateurIds);
    }
  };

  return { request, subscribe, unsubscribe, renewAfterReconnection };
};

const checkedIds = (utilisateurIds: number[]) => {
  if (utilisateurIds.length > maxUtilisateurs)
    throw new Error(`Une requête de présence ne peut pas dépasser ${maxUtilisateurs} utilisateurs.`);
  if (!utilisateurIds.every(isUtilisateurId))
    throw new Error("Chaque utilisateurId de présence doit être un entier positif.");
  if (new Set(utilisateurIds).size < utilisateurIds.length)
    throw new Error("Les utilisateurIds de présence doivent être uniques.");
  return utilisateurIds;
};
