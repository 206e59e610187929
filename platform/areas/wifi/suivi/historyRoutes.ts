/*
 * Serves the session history of a site in pages and its alerts as one list. Both routes pass the
 * id in the path through requireSite before they read any row, then sort by time.
 */
import type { Area } from "@platform/core/area";
import { parseId } from "@/core/records/parseId";
import type { WifiSessionPage } from "@/modules/wifi/records/session";
import { wifiAlerts, wifiSessions } from "../collections";
import { toSession } from "../live/sessions";
import { mayRead } from "../scopes";
import { requireSite, sitePath } from "../wifiContext";
import { toAlert } from "./alerts";

/** What has happened on a site, the latest first. */
export const historyRoutes: Area = ({ get }) => {
  get(`${sitePath}/sessions`, mayRead, ({ own, params, query }): WifiSessionPage => {
    const { siteId } = requireSite(own, params.siteId);
    const sessions = own(wifiSessions)
      .where({ siteId })
      .toSorted((one, other) => other.startedAt.localeCompare(one.startedAt));
    const limit = Math.min(parseId(query.limit) ?? 25, 100);
    // The index just past the page. For page 2 of 2, end is 4 and the slice runs from 2 to 4; of
    // five sessions, 4 < 5 would announce a next page.
    const end = (parseId(query.page) ?? 1) * limit;
    return {
      items: sessions.slice(end - limit, end).map((session) => toSession(session)),
      hasNext: end < sessions.length,
    };
  });

  get(`${sitePath}/alerts`, mayRead, ({ own, params }) =>
    own(wifiAlerts)
      .where({ siteId: requireSite(own, params.siteId).siteId })
      .toSorted((one, other) => other.detectedAt.localeCompare(one.detectedAt))
      .map(toAlert),
  );
};
