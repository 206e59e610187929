/*
 * Checks the rules that decide how a notification is named, grouped and opened. The tests call
 * plain functions with tables of inputs, without rendering or network. The destination cases are
 * split by host, since the same notification gives a relative path on a workspace's host and may
 * need a full URL on the platform's.
 */
import { expect, test } from "vitest";
import type { Notification } from "../records/notifications";
import { describeSender } from "./describeSender";
import { groupNotifications } from "./groupNotifications";
import { notificationDestination } from "./notificationDestination";
import { notificationSenderName } from "./notificationSenderName";
import { resolveNotificationChangeRoute } from "./resolveNotificationChangeRoute";

// The rows follow the order of preference: module, user, workspace, then full name. The number 12
// comes back as text, and an empty `nom` leaves no trailing space after "Ana".
test.each([
  [null, "Brevantil"],
  [{}, "Brevantil"],
  [{ codeModule: "crm", nomModule: "CRM", nomUtilisateur: "Ana" }, "CRM"],
  [{ nomUtilisateur: 12, nomEspace: "Café" }, "12"],
  [{ nomEspace: "Café", prenom: "Ana" }, "Café"],
  [{ prenom: "Ana", nom: "" }, "Ana"],
])("the sender %j is called %s", (sender, name) => expect(notificationSenderName(sender)).toBe(name));

test("a sender that makes no sense is Brevantil, and hides no other notification", () => {
  // The name alone throws when a module has no name. describeSender catches that, drops the photo
  // and keeps the module key, which it works out before the risky part.
  expect(() => notificationSenderName({ codeModule: "crm" })).toThrow("notificationSenderModuleNameMissing");
  const data = { sender: { codeModule: "crm", photoProfil: " " } };
  expect(describeSender({ data })).toEqual({ name: "Brevantil", moduleKey: "crm", photo: null });
});

const requests = "/espace/messages/demandes-contacts?requests=1";

// The host's workspace is "cafe" and no `espaceId` is given, so every path stays relative. The
// third row shows that a contact request type ignores `data.route`.
test.each<[string, Notification["data"], string]>([
  ["bugReportCreated", { bugReportId: "12" }, "/comptes/bug-reports/12"],
  ["demande_contact_recu", { requestId: "a b" }, `${requests}&requestId=a%20b`],
  ["demande_contact_refuser", { route: "/comptes/profil" }, requests],
  ["stockLow", { route: "/crm/contacts?page=2" }, "/crm/contacts?page=2"],
  ["stockLow", {}, "/notifications"],
])("on a workspace's host, %s with %j leads to %s", (typeCode, data, path) =>
  expect(notificationDestination({ typeCode, data }, "cafe", null, [])).toBe(path),
);

// On the platform's host, a workspace page needs the chosen workspace's host. With none chosen, a
// messages page becomes the personal messages, searched by the sender's name when there is one,
// and another page keeps its path. `/comptes/profil` belongs to no workspace, so the choice does
// not matter.
test.each<[string, Notification["data"], string | null, string]>([
  ["demande_contact_recu", {}, "cafe", `https://cafe.brevantil.test${requests}`],
  ["demande_contact_recu", {}, null, "/comptes/messages/personal"],
  [
    "contactRequestReceived",
    { route: "/espace/messages/demandes-contacts", sender: { prenom: "Mamy", nom: "Andria" } },
    null,
    "/comptes/messages/personal?search=Mamy%20Andria",
  ],
  ["stockLow", { route: "/espace/inventaire" }, "cafe", "https://cafe.brevantil.test/espace/inventaire"],
  ["stockLow", { route: "/espace/inventaire" }, null, "/espace/inventaire"],
  ["platformNews", { route: "/comptes/profil" }, "cafe", "/comptes/profil"],
])("on the platform's host, %s with %j in the workspace %s leads to %s", (typeCode, data, chosen, path) =>
  expect(notificationDestination({ typeCode, data }, null, chosen, [])).toBe(path),
);

const espaces = [
  { espaceId: 1, sousDomaine: "epicerie" },
  { espaceId: 2, sousDomaine: "cafe" },
];

// The chosen workspace is "epicerie" in every row, so the "cafe" results prove that
// `data.espaceId` comes first. Workspace 3 is not in the list, which leads to the list of
// workspaces, and the last row ignores the id because its page is not a workspace's.
test.each<[route: string, espaceId: number, host: string | null, destination: string]>([
  ["/espace/wifi", 2, null, "https://cafe.brevantil.test/espace/wifi"],
  ["/espace", 2, null, "https://cafe.brevantil.test/espace"],
  ["/espace/wifi", 2, "epicerie", "https://cafe.brevantil.test/espace/wifi"],
  ["/espace/wifi", 1, "epicerie", "/espace/wifi"],
  ["/espace/wifi", 3, null, "/comptes/espaces"],
  ["/comptes/profil", 2, null, "/comptes/profil"],
])("%s about the workspace %i, from the host %s, leads to %s", (route, espaceId, host, destination) => {
  const notification = { typeCode: "stockLow", data: { route, espaceId } };
  expect(notificationDestination(notification, host, "epicerie", espaces)).toBe(destination);
});

// Zero is not a valid id. Browsers read a path that starts with `//` or `/\` as the address of
// another host, so both must throw instead of being returned.
test.each<[string, Notification["data"], string]>([
  ["bugReportCreated", { bugReportId: "0" }, "bugReportNotificationIdInvalid"],
  ["stockLow", { route: "//elsewhere.test" }, "notificationRouteInvalid"],
  ["stockLow", { route: "/\\elsewhere.test" }, "notificationRouteInvalid"],
])("%s with %j opens nothing", (typeCode, data, message) =>
  expect(() => notificationDestination({ typeCode, data }, null, null, [])).toThrow(message),
);

// `deleted` counts by its presence, even when false. "constructor" must find no route: a lookup in
// a plain object would return an inherited member, which the Map does not.
test.each<[unknown, string | null]>([
  [{ deleted: false }, null],
  [{ typeCode: "contactRequestReceived", allRead: true }, null],
  [{ typeCode: "contactRequestReceived" }, "/espace/messages"],
  [{ typeCode: "constructor", data: {} }, null],
  [{ typeCode: "stockLow", data: { route: "/crm/contacts?page=2#fin" } }, "/espace/crm/contacts?page=2#fin"],
])("the change %j is about %s", (payload, path) => expect(resolveNotificationChangeRoute(payload)).toBe(path));

test("a change that would lead away is refused", () => {
  const payload = { typeCode: "stockLow", data: { route: "//elsewhere.test" } };
  expect(() => resolveNotificationChangeRoute(payload)).toThrow("La route de notification est invalide.");
});

test("today begins at midnight, and what has no date is not of today", () => {
  const midnight = new Date(2026, 4, 12);
  const at = (seconds: number) => new Date(midnight.getTime() + seconds * 1000).toISOString();
  // Only `createdAt` is read by the grouping, hence the cast. Midnight itself is of today, while
  // one second earlier and null both fall in the second group.
  const notifications = [at(0), at(-1), null].map((createdAt) => ({ createdAt }) as Notification);
  expect(groupNotifications(notifications, new Date(2026, 4, 12, 18))).toEqual([
    { titre: "Aujourd’hui", notifications: notifications.slice(0, 1) },
    { titre: "Plus tôt", notifications: notifications.slice(1) },
  ]);
});
