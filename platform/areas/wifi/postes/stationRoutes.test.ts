/*
 * Drives the station routes as a signed-in user: first one station through its sessions, with a
 * clock that the test moves, then the requests that must be refused. Because a station answers
 * after a second, each step is checked only once that second has passed.
 */
import { demo } from "@platform/core/demo";
import { startTestPlatform } from "@tests/helpers/platformClient";
import { expect, test, vi } from "vitest";
import { wifiPlans } from "../collections";

const site = "/api/wifi/sites/1";
const station = (number: number) => `${site}/stations/CAFE-PC-0${number}`;

test("a station holds one session at a time, confirms each step, and expires by the clock", async () => {
  const hanta = (await startTestPlatform()).signIn("hanta", demo.cafe);
  // Only the date and timeouts are faked, and they still advance with real time, so that the
  // awaited calls aren’t left hanging.
  vi.useFakeTimers({ toFake: ["Date", "setTimeout", "clearTimeout"], shouldAdvanceTime: true });
  const start = () => hanta.call(`POST ${station(2)}/sessions`, { planId: 4 });
  const expectAfter = async (seconds: number, status: string) => {
    // Setting the time moves the clock without firing timers; the second added next fires the
    // station’s answer.
    vi.setSystemTime(Date.now() + seconds * 1000);
    vi.advanceTimersByTime(1000);
    expect(await hanta.call(`GET ${site}/windows-sessions`)).toHaveProperty("0.status", status);
  };

  expect(await start()).toMatchObject({ status: "pending", price: 800, durationSeconds: 1800 });
  // The first session is still pending, and that is enough to hold the station.
  expect(await start()).toBe("409 invalidState");
  await expectAfter(0, "active");
  // The 1800 seconds that were bought have passed, and no request ended the session.
  await expectAfter(1800, "expired");

  // Ended before the station had unlocked: its late confirmation doesn’t reopen it.
  await start();
  // The session is no longer pending when the first answer comes, so confirmSession ignores that
  // answer.
  await hanta.call(`POST ${station(2)}/sessions/stop`, {});
  await expectAfter(0, "revoked");

  await start();
  // Removing the station ends its session as a stop does.
  await hanta.call(`DELETE ${station(2)}`);
  await expectAfter(0, "revoked");
});

test("what a station or a tariff can’t do is refused, and a plan off sale isn’t offered", async () => {
  const { signIn, own } = await startTestPlatform();
  const hanta = signIn("hanta", demo.cafe);
  await hanta.call(`DELETE ${site}/station-tariffs/1`);
  // Path, body and expected refusal.
  const cases: [string, object, string][] = [
    [`${station(4)}/sessions`, { planId: 4 }, "409 invalidState"],
    [`${station(4)}/configure`, { action: "children.enable" }, "409 invalidState"],
    [`${station(2)}/sessions`, { planId: 1 }, "400 invalidPayload"],
    [`${station(2)}/sessions/stop`, {}, "409 invalidState"],
    ["/api/wifi/sites/2/stations/CAFE-PC-02/sessions", { planId: 4 }, "404 invalidReference"],
    [`${site}/station-tariffs`, { planId: 5, durationSeconds: 60 }, "400 invalidPayload"],
    [`${site}/station-tariffs`, { planId: 2, durationSeconds: 150 }, "400 invalidPayload"],
    [`${site}/station-tariffs`, { planId: 2, durationSeconds: 86_460 }, "400 invalidPayload"],
  ];
  // The path is given as the message, so that a failure names its case.
  for (const [path, body, refusal] of cases) expect(await hanta.call(`POST ${path}`, body), path).toBe(refusal);

  // Exactly 24 hours is accepted, whereas one minute more was refused above.
  await hanta.call(`POST ${site}/station-tariffs`, { planId: 2, durationSeconds: 86_400 });
  expect(await hanta.call(`GET ${site}/station-tariffs`)).toHaveProperty("1.durationSeconds", 86_400);
  // The tariff stays in the list, marked as not assigned.
  own(demo.cafe)(wifiPlans).change(2, { active: false });
  expect(await hanta.call(`GET ${site}/station-tariffs`)).toHaveProperty("1.assigned", false);
});
