/*
 * Checks which page a change event is about, including the events that are about none and the
 * routes that are refused.
 */
import { expect, test } from "vitest";
import { resolveNotificationChangeRoute } from "./resolveNotificationChangeRoute";

// The second row carries a valid route of its own, yet the page fixed for its type wins.
test.each([
  [{ deleted: false, typeCode: "contactRequestReceived" }, null],
  [{ typeCode: "contactRequestReceived", data: { route: "/comptes/securite" } }, "/espace/messages"],
  [{ typeCode: "autre", data: { route: "/crm/contacts?page=2" } }, "/espace/crm/contacts?page=2"],
  [{ typeCode: "autre", data: {} }, null],
])("the change %j is about the page %s", (payload, route) => {
  expect(resolveNotificationChangeRoute(payload)).toBe(route);
});

test("a change that names a page of another site is refused", () => {
  const payload = { typeCode: "autre", data: { route: "//ailleurs.test/" } };
  expect(() => resolveNotificationChangeRoute(payload)).toThrow("La route de notification est invalide.");
});
