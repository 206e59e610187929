/*
 * Checks the session filters and formatters on four small sessions and a fixed clock, without
 * rendering any page. The sessions sit on the edges of the date periods, so a shift of one minute
 * or of the time zone changes which ids are found.
 */
import { expect, test } from "vitest";
import type { WifiSession } from "../records/session";
import { filterSessions, sessionFilterGroups } from "./sessionFilters";
import { formatRadioLink, formatRates, formatSessionLength, formatTraffic } from "./sessionFormats";

/**
 * The id also makes the MAC address, so session 3 has "AA:03" and each session can be told apart
 * without a hostname.
 */
const session = (sessionId: number, startedAt: string | null, more: Partial<WifiSession> = {}): WifiSession => ({
  sessionId,
  startedAt,
  clientHostname: null,
  clientMac: `AA:0${sessionId}`,
  clientIp: null,
  sessionSeconds: 60,
  inputBytes: 0,
  outputBytes: 0,
  status: "disconnected",
  ...more,
});

const timeZone = "Indian/Antananarivo";
const now = new Date("2025-03-20T10:00+03:00");
/**
 * Session 1 started at 00:05 local time, still the day before in UTC. Sessions 2 and 3 lie on and
 * one minute beyond the seven-day limit. Session 4 has no start, so no date filter may find it.
 */
const sessions = [
  session(1, "2025-03-20T00:05+03:00", { clientHostname: "Éloïse", status: "active" }),
  session(2, "2025-03-13T10:00+03:00", { clientHostname: "Zo" }),
  session(3, "2025-03-13T09:59+03:00"),
  session(4, null),
];

test.for<[string, Record<string, string>, number[]]>([
  [" ÉLO ", {}, [1]],
  ["deconnectée", {}, [2, 3, 4]],
  ["", { date: "today" }, [1]],
  ["", { date: "last7Days" }, [1, 2]],
  ["", { date: "last30Days", status: "disconnected" }, [2, 3]],
  ["", { client: "AA:02" }, [2]],
])("the search “%s” with %o finds %o", ([search, chosen, ids]) => {
  const filters = Object.entries(chosen).map(([groupId, id]) => ({
    groupId,
    groupLabel: "",
    option: { id, value: id, label: "" },
  }));
  expect(filterSessions(sessions, search, filters, timeZone, now).map(({ sessionId }) => sessionId)).toEqual(ids);
});

test("the filters offer each client and each status of the page once, in French order", () => {
  // The middle group, the dates, is skipped because its choices do not depend on the sessions.
  const [clients, , statuses] = sessionFilterGroups(sessions).map(({ options }) => options.map(({ label }) => label));
  expect(clients).toEqual(["AA:03", "AA:04", "Éloïse", "Zo"]);
  expect(statuses).toEqual(["Active", "Déconnectée"]);
});

test("a session’s figures are formatted", () => {
  const traffic = (outputBytes: number) => formatTraffic({ inputBytes: 0, outputBytes });
  const radio = (signalDbm: number | null) =>
    formatRadioLink({ wifiTxBitsPerSecond: null, wifiRxBitsPerSecond: null, signalDbm });
  expect([0, 1536, 2.5e6].map(traffic)).toEqual(["0 o", "1,5 Ko", "2,5 Mo"]);
  expect([89, 90, null].map(formatSessionLength)).toEqual(["1 min", "2 min", "Illimitée"]);
  expect(formatRates(999, 1500)).toBe("↓\u00a0999\u00a0bit/s\u00a0· ↑\u00a01,5\u00a0Kbit/s");
  expect([null, -60].map(radio)).toEqual(["—", "↓\u00a0—\u00a0· ↑\u00a0— · -60\u00a0dBm"]);
});
