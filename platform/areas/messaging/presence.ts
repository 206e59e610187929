import type { Area } from "@platform/core/area";
import type { SocketContext } from "@platform/core/realtime";
import { collection, type Store } from "@platform/core/store";
import { now } from "@platform/core/time";
import type { Socket } from "socket.io";
import * as v from "valibot";
import { parseInput, recordId } from "@/core/records/inputs";
import { tellEspacePresence } from "../workspace/espaceRoom";
import { summarizePresence } from "./summarizePresence";

/** When a person who is no longer connected was last seen. */
const lastSeen = collection<{ utilisateurId: number; at: string }>()("lastSeen", "utilisateurId");

const peopleInput = v.object({ utilisateurIds: v.pipe(v.array(recordId()), v.maxLength(200)) });

const watchersOf = (utilisateurId: number) => `presence:${utilisateurId}`;

/** Who is there: what each connection reports of its person, told to those who watch that person. */
export const presence: Area = ({ on }) => {
  const report =
    (status: "online" | "idle") =>
    ({ socket, store }: SocketContext) => {
      if (socket.data.presence === status) return;
      socket.data.presence = status;
      tellPresence(socket, store);
    };
  on("presence:ping", report("online"));
  on("presence:active", report("online"));
  on("presence:idle", report("idle"));
  on("disconnect", ({ socket, store, utilisateur: { utilisateurId } }) => {
    store(lastSeen).put({ utilisateurId, at: now() });
    tellPresence(socket, store);
  });

  on("presence:request", ({ socket, store }, payload) => sendPresence(socket, store, readPeople(payload)));
  on("presence:subscribe", ({ socket, store }, payload) => {
    const people = readPeople(payload);
    for (const utilisateurId of people) watch(socket, utilisateurId, 1);
    sendPresence(socket, store, people);
  });
  on("presence:unsubscribe", ({ socket }, payload) => {
    for (const utilisateurId of readPeople(payload)) watch(socket, utilisateurId, -1);
  });
};

const readPeople = (payload: unknown) => parseInput(peopleInput, payload).utilisateurIds;

/** Several lists on one screen can watch the same person: the watch ends with the last of them. */
const watch = (socket: Socket, utilisateurId: number, change: 1 | -1) => {
  socket.data.watched ??= new Map<number, number>();
  const count = Math.max(0, (socket.data.watched.get(utilisateurId) ?? 0) + change);
  socket.data.watched.set(utilisateurId, count);
  if (count > 0) socket.join(watchersOf(utilisateurId));
  else socket.leave(watchersOf(utilisateurId));
};

const presenceOf = ({ nsp }: Socket, store: Store, utilisateurId: number) => {
  const status = summarizePresence(nsp, (socket) => socket.data.utilisateurId === utilisateurId);
  return {
    online: status === "online",
    status,
    lastSeen: status === "lastSeen" ? (store(lastSeen).get(utilisateurId)?.at ?? null) : null,
  };
};

const sendPresence = (socket: Socket, store: Store, people: number[]) =>
  void socket.emit("presence:initial", Object.fromEntries(people.map((id) => [id, presenceOf(socket, store, id)])));

const tellPresence = (socket: Socket, store: Store) => {
  const { utilisateurId } = socket.data;
  socket.nsp
    .to(watchersOf(utilisateurId))
    .emit("presence:update", { utilisateurId, ...presenceOf(socket, store, utilisateurId) });
  tellEspacePresence(socket);
};
