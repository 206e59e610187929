import { membres } from "@platform/core/accounts";
import type { Area } from "@platform/core/area";
import type { SocketContext } from "@platform/core/realtime";
import { collection, type Store } from "@platform/core/store";
import { now } from "@platform/core/time";
import type { Socket } from "socket.io";
import * as v from "valibot";
import { parseInput, recordId } from "@/core/records/inputs";
import { tellEspacePresence } from "../workspace/espaceRoom";
import { listRelations } from "./contacts";
import { summarizePresence } from "./summarizePresence";

/** When a person who is no longer connected was last seen. */
const lastSeen = collection<{ utilisateurId: number; at: string }>()("lastSeen", "utilisateurId");

const peopleInput = v.object({ utilisateurIds: v.pipe(v.array(recordId()), v.maxLength(200)) });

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
  socket.data.watched.set(utilisateurId, Math.max(0, (socket.data.watched.get(utilisateurId) ?? 0) + change));
};

/** Who may know this person's presence, and they theirs: colleagues, and contacts, with whom conversations begin. */
const acquaintancesOf = (store: Store, utilisateurId: number) => {
  const active = store.acrossEspaces(membres).where({ status: "active" });
  const espaceIds = active.filter((membre) => membre.utilisateurId === utilisateurId).map(({ espaceId }) => espaceId);
  const colleagues = active.filter(({ espaceId }) => espaceIds.includes(espaceId));
  const contacts = listRelations(store, utilisateurId).filter(({ request }) => request.status === "accepted");
  return new Set([...colleagues, ...contacts.map(({ person }) => person)].map((one) => one.utilisateurId));
};

const presenceOf = ({ nsp }: Socket, store: Store, utilisateurId: number) => {
  const status = summarizePresence(nsp, (socket) => socket.data.utilisateurId === utilisateurId);
  return {
    online: status === "online",
    status,
    lastSeen: status === "lastSeen" ? (store(lastSeen).get(utilisateurId)?.at ?? null) : null,
  };
};

const sendPresence = (socket: Socket, store: Store, people: number[]) => {
  const acquaintances = acquaintancesOf(store, socket.data.utilisateurId);
  const known = people.filter((id) => acquaintances.has(id));
  socket.emit("presence:initial", Object.fromEntries(known.map((id) => [id, presenceOf(socket, store, id)])));
};

const tellPresence = (socket: Socket, store: Store) => {
  const { utilisateurId } = socket.data;
  const acquaintances = acquaintancesOf(store, utilisateurId);
  const update = { utilisateurId, ...presenceOf(socket, store, utilisateurId) };
  for (const watcher of socket.nsp.sockets.values())
    if (watcher.data.watched?.get(utilisateurId) && acquaintances.has(watcher.data.utilisateurId))
      watcher.emit("presence:update", update);
  tellEspacePresence(socket);
};
