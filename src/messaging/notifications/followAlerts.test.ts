/*
 * Runs followAlerts against a fake socket, a fake native bridge and a stubbed platform, and checks
 * what reaches showNotification. The listeners map, the mock and the permission object are shared
 * by the tests, so they are reset before each one. Most cases go through shownAfter, which
 * subscribes, fires one event, waits and unsubscribes.
 */
import { pathOf, stubPlatform, success } from "@tests/helpers/components/platformStub";
import { beforeEach, expect, test, vi } from "vitest";
import { type NativeBridge, setNativeBridge } from "@/core/shell/nativeBridge";
import { followAlerts } from "./followAlerts";

/**
 * Holds one listener per event name, which is enough because followAlerts registers just one for
 * each. Its size also shows whether the clean-up removed them.
 */
const listeners = new Map<string, (payload: unknown) => void>();
const socket = {
  on: (event: string, listener: (payload: unknown) => void) => listeners.set(event, listener),
  off: (event: string) => listeners.delete(event),
} as unknown as Parameters<typeof followAlerts>[0];

const showNotification = vi.fn(async () => {});
/**
 * The bridge returns this same object at each check, so a test changes the answer by setting
 * `display`.
 */
const permission = { display: "granted" };

beforeEach(() => {
  listeners.clear();
  showNotification.mockClear();
  permission.display = "granted";
  setNativeBridge({
    headers: async () => new Headers(),
    receiveHeaders: async () => {},
    checkNotificationPermission: async () => permission,
    showNotification,
  } as unknown as NativeBridge);
});

/**
 * The title is longer than the 120 characters that are shown, and the null message forces the
 * default body. Each case sets its own `createdAt`.
 */
const notification = {
  notificationId: 4,
  typeCode: "stockLow",
  typeDescription: null,
  porteeDefaut: null,
  titre: "t".repeat(200),
  message: null,
  data: {},
  portee: "espace",
  lu: false,
  createdAt: "",
  readAt: null,
};
const offer = { offerId: "o1", conversationId: 1, mailbox: "contact", offeredAt: "2026-01-01" };
const secondsFromNow = (seconds: number) => new Date(Date.now() + seconds * 1000).toISOString();

/** What the device shows after each event; the platform answers every request with `data`. */
const shownAfter = async (event: string, payload: unknown, data: unknown) => {
  stubPlatform(() => success(data));
  const stop = followAlerts(socket, new Set());
  listeners.get(event)?.(payload);
  // The listener returns no promise to wait for, so a short pause lets the request, the permission
  // check and the display finish before the clean-up stops them.
  await new Promise((resolve) => setTimeout(resolve, 20));
  stop();
  return showNotification.mock.calls;
};

// The limits are 600 s back and 60 s ahead. The dates are computed when the table is built, so the
// 5 s margins absorb the time that passes before a case runs.
test.each([
  ["of 10 minutes ago", { createdAt: secondsFromNow(-595) }, 1],
  ["older than that", { createdAt: secondsFromNow(-601) }, 0],
  ["a little ahead of the device's clock", { createdAt: secondsFromNow(55) }, 1],
  ["far ahead of it", { createdAt: secondsFromNow(65) }, 0],
  ["without a date", { createdAt: null }, 0],
  ["that is read already", { createdAt: secondsFromNow(0), lu: true }, 0],
])("a notification %s", async (_when, changes, times) => {
  const calls = await shownAfter("notification:changed", { notificationId: 4 }, { ...notification, ...changes });
  const shown = ["notification-4", "t".repeat(120), "Vous avez une nouvelle notification."];
  expect(calls).toEqual(times ? [shown] : []);
});

/**
 * Content made of spaces alone must give the default body.
 */
const message = { messageId: 8, content: "   ", contentType: "text" };

test.each<[string, unknown, unknown, unknown[]]>([
  [
    "message:notify",
    { conversationId: 1, message },
    null,
    ["message-8", "Nouveau message Brevantil", "Vous avez reçu un message."],
  ],
  ["message:notify", { conversationId: 0, message }, null, []],
  [
    "serviceClient:offerChanged",
    undefined,
    { ...offer, expiresAt: secondsFromNow(60) },
    ["offre-o1", "Nouvelle tâche Service client", "Une demande Contact vous est proposée."],
  ],
  ["serviceClient:offerChanged", undefined, { ...offer, expiresAt: secondsFromNow(-1) }, []],
  ["serviceClient:offerChanged", undefined, null, []],
])("%s with %j", async (event, payload, data, shown) => {
  // Flattening turns a single call into its list of arguments, and no call into an empty list.
  expect((await shownAfter(event, payload, data)).flat()).toEqual(shown);
});

test("the same thing is shown once, and nothing without the person's permission", async () => {
  const requests = stubPlatform(() => success({ ...notification, createdAt: secondsFromNow(0) }));
  const shownIds = new Set<string>();
  const stop = followAlerts(socket, shownIds);
  const receive = () => listeners.get("notification:changed")?.({ notificationId: 4 });
  receive();
  await vi.waitFor(() => expect(showNotification).toHaveBeenCalledOnce());
  receive();
  // The reader looks at the shown ids before its first await, so a second request would already be
  // recorded here.
  expect(requests.map(pathOf)).toEqual(["/notifications/4"]);
  stop();
  expect(listeners.size).toBe(0);

  // shownAfter starts with an empty set of ids, so the refused permission is what keeps this
  // message from being shown.
  permission.display = "denied";
  showNotification.mockClear();
  expect(await shownAfter("message:notify", { conversationId: 1, message }, null)).toEqual([]);
});
