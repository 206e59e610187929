/*
 * Asks the server for the active workspace's room, or to leave when there is none, and turns the
 * acknowledgement into state. The request goes out at once on a connected socket and again at each
 * "connect". Changing socket or workspace makes pending answers stale, and a disconnection clears
 * the room.
 */
import { useEffect, useState } from "react";
import type { Socket } from "socket.io-client";
import { reportSocketError } from "./reportSocketError";
import { useSocketEvent } from "./useSocketEvent";

type EspaceChangeAck = { ok: true; espaceId: number } | { ok: false; errorCode: string };
type Room = { espaceId: number; errorCode: string | null };

const readAnswer = (espaceId: number, answer: EspaceChangeAck): Room => {
  if (!answer.ok) return { espaceId, errorCode: answer.errorCode };
  if (answer.espaceId === espaceId) return { espaceId, errorCode: null };
  reportSocketError("L’accusé de changement de room contient une autre espace.", new Error("socketEspaceAckMismatch"));
  return { espaceId, errorCode: "invalidEspaceId" };
};

/** Keeps the connection in the room of the active workspace; null until the server has answered for that one. */
export const useEspaceRoom = (socket: Socket | null, espaceId: number | null) => {
  const [room, setRoom] = useState<Room | null>(null);

  useEffect(() => {
    if (!socket) return;
    let isCurrent = true;
    const enter = () => {
      setRoom(null);
      if (espaceId === null)
        socket.emit("espace:leave", (answer: { ok: boolean }) => {
          if (isCurrent && !answer.ok)
            reportSocketError("L’accusé de sortie de room est invalide.", new Error("socketEspaceLeaveAckInvalid"));
        });
      else
        socket.emit("espace:change", { espaceId }, (answer: EspaceChangeAck) => {
          if (isCurrent) setRoom(readAnswer(espaceId, answer));
        });
    };
    // The server drops a socket's rooms when it disconnects, so each reconnection has to ask
    // again.
    socket.on("connect", enter);
    if (socket.connected) enter();
    return () => {
      isCurrent = false;
      socket.off("connect", enter);
    };
  }, [socket, espaceId]);

  useSocketEvent(socket, "disconnect", () => setRoom(null));

  // When `espaceId` goes from 12 to 14, the first render still holds the room of 12; this
  // comparison hides it before the effect runs.
  return room?.espaceId === espaceId ? room : null;
};
