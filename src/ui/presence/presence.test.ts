import { afterEach, expect, test, vi } from "vitest";
import { avatarIdentity } from "./avatarIdentity";
import { createPresenceRequests } from "./createPresenceRequests";
import { readPresenceInitial, readPresenceUpdate } from "./presenceRecords";
import { reportActivity } from "./reportActivity";

const fakeSocket = () => ({
  connected: true,
  io: { engine: { transport: { writable: true } } },
  emit: vi.fn(),
  on: vi.fn(),
  off: vi.fn(),
});

afterEach(() => {
  vi.useRealTimers();
  vi.unstubAllGlobals();
});

test("The server hears of activity, of 30 s without any, and every 25 s of the one or the other", () => {
  vi.useFakeTimers({ now: 0 });
  vi.stubGlobal("window", new EventTarget());
  vi.stubGlobal("document", Object.assign(new EventTarget(), { hidden: false }));
  const socket = fakeSocket();
  const heard: string[] = [];
  socket.emit.mockImplementation((event: string) => heard.push(`${event.slice(9)} ${Date.now() / 1000}`));

  const stop = reportActivity(socket);
  vi.advanceTimersByTime(60_000);
  window.dispatchEvent(new Event("mousemove"));
  vi.advanceTimersByTime(30_000);
  socket.connected = false;
  vi.advanceTimersByTime(30_000);
  socket.connected = true;
  stop();
  window.dispatchEvent(new Event("mousemove"));
  vi.advanceTimersByTime(60_000);
  expect(heard).toEqual(["ping 0", "ping 25", "idle 30", "idle 50", "active 60", "ping 75", "idle 90"]);
});

const online = { online: true, status: "online", lastSeen: null };

test.each([
  [() => readPresenceUpdate([]), "presence:update doit être un objet."],
  [() => readPresenceUpdate(online), "presence:update ne respecte pas le contrat de présence."],
  [
    () => readPresenceUpdate({ ...online, utilisateurId: 0 }),
    "presence:update.utilisateurId doit être un entier positif.",
  ],
  [
    () => readPresenceUpdate({ ...online, utilisateurId: 3, status: "idle" }),
    "presence:update.online est incohérent avec le statut.",
  ],
  [() => readPresenceInitial({ 3: online, "007": online }), "presence:initial contient un utilisateurId invalide."],
  [
    () => readPresenceInitial({ 3: { ...online, status: "away" } }),
    "presence:initial.3.status contient un statut de présence invalide.",
  ],
  [
    () => readPresenceInitial({ 3: { online: false, status: "lastSeen", lastSeen: "hier" } }),
    "presence:initial.3.lastSeen doit être une date valide.",
  ],
])("a presence is refused: %#, %s", (read, message) => expect(read).toThrow(message));

test.each([
  [
    Array.from({ length: 201 }, (_, index) => index + 1),
    "Une requête de présence ne peut pas dépasser 200 utilisateurs.",
  ],
  [[1, 2, 1], "Les utilisateurIds de présence doivent être uniques."],
  [[0], "Chaque utilisateurId de présence doit être un entier positif."],
])("nothing is sent for a list that the server would refuse: %#", (ids, message) => {
  const socket = fakeSocket();
  expect(() => createPresenceRequests(socket).subscribe(ids)).toThrow(message);
  expect(socket.emit).not.toHaveBeenCalled();
});

test("People stay followed while a part of the page shows them, also after the connection was lost", () => {
  const socket = fakeSocket();
  const requests = createPresenceRequests(socket);
  requests.subscribe([1, 2]);
  requests.subscribe([2, 3]);
  expect(socket.emit).toHaveBeenLastCalledWith("presence:subscribe", { utilisateurIds: [3] });
  requests.unsubscribe([2, 1]);
  expect(socket.emit).toHaveBeenLastCalledWith("presence:unsubscribe", { utilisateurIds: [1] });
  socket.emit.mockClear();
  requests.renewAfterReconnection();
  expect(socket.emit.mock.calls).toEqual([
    ["presence:subscribe", { utilisateurIds: [2, 3] }],
    ["presence:request", { utilisateurIds: [2, 3] }],
  ]);
});

test.each([
  ["Espace Test", "ET", "#7c3aed"],
  ["ab", "AB", "#2563eb"],
  ["  ", "UT", "#be123c"],
  ["école", "CO", undefined],
  ["--", "--", undefined],
  ["🙂 bar", "🙂B", undefined],
])("the avatar of “%s” shows %s", (name, initials, color) =>
  expect(avatarIdentity(name)).toMatchObject({ initials, ...(color && { color }) }),
);
