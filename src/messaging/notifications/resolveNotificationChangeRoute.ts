/*
 * Finds the page that a change event concerns. A type listed in the map has a fixed page;
 * otherwise the route in the payload is checked, then normalized.
 */
import { isSafeInternalPath, normalizeInternalLink } from "@/core/navigation/appPaths";
import { isPlainObject } from "@/core/values/isPlainObject";

const routesByType = new Map([
  ["contactRequestReceived", "/espace/messages"],
  ["contactRequestAccepted", "/espace/messages"],
  ["contactRequestRejected", "/espace/messages"],
  ["mediathequeActorIncomplete", "/espace/mediatheques"],
  ["mediathequeActorLinked", "/espace/mediatheques"],
  ["utilisateurVerificationSubmitted", "/comptes/profil/verifications"],
  ["espaceVerificationSubmitted", "/espace/profil"],
]);

/** The page that a `notification:changed` event is about, or null when it is about none. */
export const resolveNotificationChangeRoute = (payload: unknown) => {
  // The presence of either key is enough, whatever its value: `deleted: false` also gives null.
  if (!isPlainObject(payload) || "deleted" in payload || "allRead" in payload) return null;
  const known = routesByType.get(String(payload.typeCode));
  if (known) return known;
  const route = isPlainObject(payload.data) ? payload.data.route : null;
  if (typeof route !== "string") return null;
  // Checked before normalizing, so `//elsewhere.test` throws, while `/crm/contacts?page=2` becomes
  // `/espace/crm/contacts?page=2`.
  if (!isSafeInternalPath(route)) throw new Error("La route de notification est invalide.");
  return normalizeInternalLink(route);
};
