/*
 * Builds the filter choices for one page of sessions and applies the chosen ones together with the
 * text search. The group ids and option ids made by sessionFilterGroups are the very strings that
 * filterSessions and startedIn test, so both sides must change together.
 */
import { searchRows } from "@/core/values/searchRows";
import { localDay } from "@/core/values/timeZones";
import { wordOf } from "@/core/values/words";
import type { SmartInputFilter, SmartInputFilterGroup } from "@/ui/inputs/search/smartFilters";
import { type WifiSession, wifiSessionStatusLabels } from "../records/session";

const toOption = (value: string, label = value) => ({ id: value, value, label });

/**
 * Removes duplicates, nulls and empty strings, then sorts by label in French order, which puts
 * "Éloïse" before "Zo". Without labelOf the label is undefined, and toOption falls back to the
 * value.
 */
const distinctOptions = <Value extends string>(values: (Value | null)[], labelOf?: (value: Value) => string) =>
  [...new Set(values)]
    .flatMap((value) => (value ? [toOption(value, labelOf?.(value))] : []))
    .sort((one, other) => one.label.localeCompare(other.label, "fr"));

const statusOf = (status: WifiSession["status"]) => wordOf(wifiSessionStatusLabels, status);

const dateOptions = [
  toOption("today", "Aujourd’hui"),
  toOption("last7Days", "7 derniers jours"),
  toOption("last30Days", "30 derniers jours"),
];

/** The filters offered for one page of the history. */
export const sessionFilterGroups = (sessions: readonly WifiSession[]): SmartInputFilterGroup[] => {
  const clients = sessions.map((session) => session.clientHostname || session.clientMac || session.clientIp);
  const statuses = sessions.map(({ status }) => status);
  return [
    { id: "client", label: "Client", options: distinctOptions(clients) },
    { id: "date", label: "Date", options: dateOptions },
    { id: "status", label: "État", options: distinctOptions(statuses, statusOf) },
  ].map((group) => ({ ...group, type: "select", multiple: false }));
};

const startedIn = (period: string, startedAt: string | null, now: Date, timeZone: string) => {
  // A null start becomes an invalid date here; new Date(null) would be 1 January 1970. The check
  // below must stay first, because toISOString throws on an invalid date.
  const start = new Date(startedAt ?? Number.NaN);
  if (Number.isNaN(start.getTime())) return false;
  if (period === "today") return localDay(start.toISOString(), timeZone) === localDay(now.toISOString(), timeZone);
  const earliest = new Date(now);
  // A rolling window, not whole days: at 10:00 on 20 March, "last7Days" starts at 10:00 on 13
  // March.
  earliest.setDate(now.getDate() - (period === "last7Days" ? 7 : 30));
  return start >= earliest;
};

export const filterSessions = (
  sessions: readonly WifiSession[],
  search: string,
  filters: readonly SmartInputFilter[],
  timeZone: string,
  now = new Date(),
) => {
  const namesOf = ({ clientMac, clientIp, clientHostname }: WifiSession) => [clientMac, clientIp, clientHostname];
  return searchRows(sessions, search, (session) => [...namesOf(session), statusOf(session.status)]).filter((session) =>
    filters.every(({ groupId, option: { id } }) => {
      if (groupId === "date") return startedIn(id, session.startedAt, now, timeZone);
      // Any of the three names may match, since a client's option id can be its hostname, MAC or
      // IP.
      return groupId === "client" ? namesOf(session).includes(id) : session.status === id;
    }),
  );
};
