/*
 * Checks the timing of sessions and the reporting of commands without a server or a real clock.
 * Sessions are dated from the epoch and the present is passed as 0, so the expected delays can be
 * read directly from the seconds.
 */
import { expect, test } from "vitest";
import type { WifiWindowsSession } from "../records/station";
import { createCommandTracker } from "./createCommandTracker";
import { delayUntilFirstEnd, shownStatus } from "./stationSessions";

const endingIn = (seconds: number, status: WifiWindowsSession["status"] = "active"): WifiWindowsSession => ({
  sessionId: 1,
  stationId: "PC",
  planName: "1 heure",
  price: 1000,
  currency: "MGA",
  durationSeconds: 3600,
  startsAt: new Date(0).toISOString(),
  expiresAt: new Date(seconds * 1000).toISOString(),
  status,
});

// The nearest end is 10 s away, which gives 10,000 + 1,000 ms, and a pending session counts.
// Thirty days exceed the longest timer delay and are capped. Ended or revoked sessions give no
// delay.
test.for([
  { sessions: [endingIn(300), endingIn(10, "pending")], delay: 11_000 },
  { sessions: [endingIn(30 * 86_400)], delay: 2_147_483_647 },
  { sessions: [endingIn(-1), endingIn(10, "revoked")], delay: null },
])("the sessions reload after $delay ms", ({ sessions, delay }) => {
  expect(delayUntilFirstEnd(sessions, 0)).toBe(delay);
});

test("an active session past its end has expired", () => {
  // The end itself is excluded: a session ending at 0 has already expired at 0.
  expect([1, 0].map((seconds) => shownStatus(endingIn(seconds), 0))).toEqual(["active", "expired"]);
});

test("only the last command’s result is reported, once, even when it overtakes the answer", async () => {
  const reports: string[] = [];
  const { send, receive } = createCommandTracker((text) => reports.push(text));
  await send("kiosk.configure", async () => ({ commandId: "a" }));
  await send("updates.install", async () => ({ commandId: "b" }));
  // Drops the two "sent" texts, leaving only results to compare.
  reports.length = 0;
  // "a" was replaced by "b", and the second "b" finds nothing pending, so one report remains.
  for (const commandId of ["a", "b", "b"]) receive({ commandId, applied: false });
  await send("children.enable", async () => {
    // Arrives before the request resolves, so no "sent" text is expected.
    receive({ commandId: "c", applied: true });
    return { commandId: "c" };
  });
  expect(reports).toEqual([
    expect.stringContaining("mise à jour a échoué"),
    "La configuration a été appliquée sur le poste.",
  ]);
});
