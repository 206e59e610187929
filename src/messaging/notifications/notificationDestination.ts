import { classifyAppPath, isPathUnder, isSafeInternalPath } from "@/core/navigation/appPaths";
import { tenantUrl } from "@/core/navigation/hosts/tenantDomain";
import type { EspaceMembership } from "@/core/records/espace";
import { parseId } from "@/core/records/parseId";
import { isPlainObject } from "@/core/values/isPlainObject";
import type { Notification } from "../records/notifications";

const contactRequestTypes = ["demande_contact_recu", "demande_contact_accepter", "demande_contact_refuser"];

const bugReportPath = (bugReportId: unknown) => {
  const id = parseId(String(bugReportId));
  if (id === null) throw new Error("bugReportNotificationIdInvalid");
  return `/comptes/bug-reports/${id}`;
};

const contactRequestsPath = (requestId: unknown) => {
  const path = "/espace/messages/demandes-contacts?requests=1";
  return requestId ? `${path}&requestId=${encodeURIComponent(String(requestId))}` : path;
};

const notificationPath = ({ typeCode, data }: Pick<Notification, "typeCode" | "data">) => {
  if (typeCode === "bugReportCreated") return bugReportPath(data.bugReportId);
  if (contactRequestTypes.includes(typeCode)) return contactRequestsPath(data.requestId);
  if (!data.route) return "/notifications";
  const route = String(data.route);
  if (!isSafeInternalPath(route)) throw new Error("notificationRouteInvalid");
  return route;
};

/** Without a workspace, a contact request is answered where the search finds its sender. */
const personalMessagesPath = ({ data }: Pick<Notification, "data">) => {
  const { nomUtilisateur, prenom, nom } = isPlainObject(data.sender) ? data.sender : {};
  const name = String(nomUtilisateur || [prenom, nom].filter(Boolean).join(" "));
  return name ? `/comptes/messages/personal?search=${encodeURIComponent(name)}` : "/comptes/messages/personal";
};

/**
 * Where a click on a notification leads. A workspace's page opens on the host of the workspace that `data.espaceId`
 * names; without one, in the current workspace, or else in the one chosen last.
 */
export const notificationDestination = (
  notification: Pick<Notification, "typeCode" | "data">,
  tenantSubdomain: string | null,
  chosenSubdomain: string | null,
  espaces: readonly Pick<EspaceMembership, "espaceId" | "sousDomaine">[],
) => {
  const path = notificationPath(notification);
  const page = path.replace(/[?#].*$/s, "");
  const isTenantOnly = classifyAppPath(page) === "tenantOnly";

  const aboutId = parseId(String(notification.data.espaceId));
  if (aboutId !== null && (isTenantOnly || page === "/espace")) {
    const subdomain = espaces.find(({ espaceId }) => espaceId === aboutId)?.sousDomaine;
    // No longer a member: the same page of another workspace would mislead.
    if (!subdomain) return "/comptes/espaces";
    return subdomain === tenantSubdomain ? path : tenantUrl(subdomain, path);
  }

  if (tenantSubdomain !== null || !isTenantOnly) return path;
  if (chosenSubdomain) return tenantUrl(chosenSubdomain, path);
  return isPathUnder(page, "/espace/messages") ? personalMessagesPath(notification) : path;
};
