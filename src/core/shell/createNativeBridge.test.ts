/*
 * Sends requests through `bridgeFetch` and a bridge whose session plugin reads and writes the
 * plain object `device`, then checks the headers sent and the token kept. `beforeEach` restores
 * the first token and installs the bridge. A test that makes a request queues its answer with
 * `answerWith` first.
 */
import { beforeEach, expect, test, vi } from "vitest";
import { bridgeFetch } from "./bridgeFetch";
import { createNativeBridge } from "./createNativeBridge";
import { setNativeBridge } from "./nativeBridge";
import { standInPlugins } from "./shellPlugins";

const oldToken = "a".repeat(64);
/**
 * 64 characters like the old one, but with a capital, a digit, an underscore and a hyphen, which a
 * valid token may contain.
 */
const newToken = "Z_-0".repeat(16);
const device = { token: oldToken as string | null, deviceId: "phone-1" };
const bridge = createNativeBridge({
  location: () => new URL("https://demo.brevantil.test/espace"),
  historyState: () => null,
  writeHistory: () => {},
});
const fetched = vi.fn<typeof fetch>();

const answerWith = (headers: HeadersInit, status = 200) =>
  fetched.mockResolvedValueOnce(new Response("{}", { status, headers }));
const ask = (init: RequestInit = {}) => bridgeFetch("https://api.brevantil.test/auth/me", init);

beforeEach(() => {
  device.token = oldToken;
  standInPlugins.BrevantilSession = {
    // Reads give a copy, so a later `write` doesn't change a session that was already read.
    read: async () => ({ ...device }),
    write: async ({ token }) => {
      device.token = token;
    },
  };
  vi.stubGlobal("fetch", fetched.mockReset());
  setNativeBridge(bridge);
});

test("a request carries the device's session and no cookie, whatever the caller asks", async () => {
  answerWith({});
  // The caller's "x-brevantil-device" loses to the device's own, while "x-espace-id", which the
  // bridge doesn't set, passes through.
  await ask({ method: "POST", credentials: "include", headers: { "x-brevantil-device": "other", "x-espace-id": "1" } });
  const init = fetched.mock.lastCall?.[1];
  expect(init).toMatchObject({ method: "POST", credentials: "omit" });
  expect(Object.fromEntries(new Headers(init?.headers))).toEqual({
    authorization: `Bearer ${oldToken}`,
    "x-brevantil-application-origin": "https://demo.brevantil.test",
    "x-brevantil-device": "phone-1",
    "x-brevantil-transport": "bearer",
    "x-espace-id": "1",
  });
});

test.each([
  ["a new token replaces the stored one", { "x-brevantil-session": newToken }, newToken],
  ["an empty one clears it", { "x-brevantil-session": "" }, null],
  ["no header changes nothing", {}, oldToken],
])("%s, also in an error answer", async (_, headers, stored) => {
  // `bridgeFetch` hands over the headers whatever the status, so a refusal can change the token
  // too.
  answerWith(headers, 401);
  expect((await ask()).status).toBe(401);
  expect(device.token).toBe(stored);
});

// The first has 63 characters and fails by its length. The second has 64 again and fails by its
// `+`.
test.each([newToken.slice(1), `${newToken.slice(1)}+`])(
  "the token %s fails the request and is not kept",
  async (token) => {
    answerWith({ "x-brevantil-session": token });
    await expect(ask()).rejects.toThrow("Le jeton de session Android est invalide.");
    expect(device.token).toBe(oldToken);
  },
);

test("the realtime connection signs in with the same session, or with none", async () => {
  expect(await bridge.socketAuth()).toEqual({
    mobileSessionToken: oldToken,
    applicationOrigin: "https://demo.brevantil.test",
  });
  // Changed behind the bridge's back: the next calls must notice, so the bridge can't go on using
  // a token it read earlier.
  device.token = null;
  expect(await bridge.socketAuth()).toEqual({});
  expect((await bridge.headers()).has("authorization")).toBe(false);
});
