import { classifyAppPath, isPathUnder, isSafeInternalPath } from "@/core/navigation/appPaths";
import { tenantUrl } from "@/core/navigation/tenantDomain";
import type { Notification } from "../records/notifications";

const contactRequestTypes = ["demande_contact_recu", "demande_contact_accepter", "demande_contact_refuser"];

const bugReportPath = (bugReportId: unknown) => {
  const id = Number(bugReportId);
  if (!Number.isSafeInteger(id) || id < 1) throw new Error("bugReportNotificationIdInvalid");
  return `/comptes/bug-reports/${id}`;
};

const contactRequestsPath = (requestId: unknown) => {
  const path = "/espace/messages/demandes-contacts?requests=1";
  return requestId ? `${path}&requestId=${encodeURIComponent(String(requestId))}` : path;
};

/** The page that tells more about what a notification says. */
const notificationPath = ({ typeCode, data }: Pick<Notification, "typeCode" | "data">) => {
  if (typeCode === "bugReportCreated") return bugReportPath(data.bugReportId);
  if (contactRequestTypes.includes(typeCode)) return contactRequestsPath(data.requestId);
  if (!data.route) return "/notifications";
  const route = String(data.route);
  if (!isSafeInternalPath(route)) throw new Error("notificationRouteInvalid");
  return route;
};

/**
 * Where a press on a notification leads. A workspace's pages open on its own host only: from the platform's, they are
 * looked for in the workspace that the person has chosen.
 */
export const notificationDestination = (
  notification: Pick<Notification, "typeCode" | "data">,
  tenantSubdomain: string | null,
  chosenSubdomain: string | null,
) => {
  const path = notificationPath(notification);
  const page = path.replace(/[?#].*$/s, "");
  if (tenantSubdomain !== null || classifyAppPath(page) !== "tenantOnly") return path;
  if (chosenSubdomain) return tenantUrl(chosenSubdomain, path);
  return isPathUnder(page, "/espace/messages") ? "/comptes/messages/personal" : path;
};
