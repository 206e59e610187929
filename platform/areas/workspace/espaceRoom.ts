/*
 * Keeps each connection in the realtime room of at most one workspace and tells that room who is
 * present. `socket.data.espaceId` is the shared state: it says which room to leave and whom the
 * presence summary counts, so it must be updated before `tell` runs.
 */
import { membres } from "@platform/core/accounts";
import type { Area } from "@platform/core/area";
import { ownedBy } from "@platform/core/own";
import { espaceRoom as roomOf } from "@platform/core/realtime";
import { Refusal } from "@platform/core/refusal";
import type { Socket } from "socket.io";
import * as v from "valibot";
import { recordId } from "@/core/records/inputs";
import { summarizePresence } from "../messaging/summarizePresence";

const changeInput = v.object({ espaceId: recordId() });

/** The workspace that a connection follows: the one that is open on that screen. */
export const espaceRoom: Area = ({ on }) => {
  on("espace:change", ({ socket, store, utilisateur: { utilisateurId } }, payload) => {
    // A malformed payload becomes null and gets the same refusal as a workspace the person doesn't
    // belong to.
    const espaceId = v.is(changeInput, payload) ? payload.espaceId : null;
    if (!espaceId || !ownedBy(store, espaceId)(membres).find({ utilisateurId, status: "active" }))
      throw new Refusal(403, "espaceAccessDenied", "Vous n’avez pas accès à cet espace.");
    // Comes after the membership check, so a refused change keeps the former room, and before the
    // new id overwrites the one that `leave` needs.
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
  // Cleared before `tell`, or the summary would still count this connection in the workspace it
  // has just left.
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
