import { membres } from "@platform/core/accounts";
import type { Area } from "@platform/core/area";
import { espaceRoom as roomOf } from "@platform/core/realtime";
import { Refusal } from "@platform/core/refusal";
import type { Socket } from "socket.io";
import { summarizePresence } from "../messaging/summarizePresence";

/** The workspace that a connection follows: the one that is open on that screen. */
export const espaceRoom: Area = ({ on }) => {
  on("espace:change", ({ socket, store, utilisateur: { utilisateurId } }, payload) => {
    const espaceId = Number(Object(payload).espaceId);
    if (!store(membres).find({ espaceId, utilisateurId, status: "active" }))
      throw new Refusal(403, "espaceAccessDenied", "Vous n’avez pas accès à cet espace.");
    leave(socket);
    socket.join(roomOf(espaceId));
    socket.data.espaceId = espaceId;
    tellEspacePresence(socket);
    return { ok: true, espaceId };
  });
  on("espace:leave", ({ socket }) => {
    leave(socket);
    return { ok: true };
  });
};

const leave = (socket: Socket) => {
  if (!socket.data.espaceId) return;
  socket.leave(roomOf(socket.data.espaceId));
  const left = socket.data.espaceId;
  socket.data.espaceId = null;
  tell(socket, left);
};

export const tellEspacePresence = (socket: Socket) => {
  if (socket.data.espaceId) tell(socket, socket.data.espaceId);
};

const tell = ({ nsp }: Socket, espaceId: number) =>
  nsp.to(roomOf(espaceId)).emit("espace:presence", {
    espaceId,
    status: summarizePresence(nsp, (socket) => socket.data.espaceId === espaceId),
  });
