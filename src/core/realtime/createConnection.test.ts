/*
 * Runs `createConnection` against a real Socket.IO server on the local machine. `refuse` both
 * scripts the server's answer to each attempt and counts the attempts, while `checkSession`
 * replaces the check of the session. Each test opens a connection, waits for a status or a number
 * of attempts, then looks at the calls.
 */
import { createServer } from "node:http";
import type { AddressInfo } from "node:net";
import { Server } from "socket.io";
import { afterEach, beforeEach, expect, test, vi } from "vitest";
import { type Connection, createConnection } from "./createConnection";

const http = createServer();
const realtime = new Server(http);
/** What the server says to each attempt to connect; nothing lets it in. */
const refuse = vi.fn<() => string | undefined>();
realtime.use((_socket, next) => {
  const code = refuse();
  next(code === undefined ? undefined : new Error(code));
});

const checkSession = vi.fn<() => Promise<unknown>>();
let connection: Connection;
const open = () => {
  connection = createConnection("/socket.io", checkSession);
  connection.syncSession("2099-01-01");
};
/**
 * `vi.waitFor` gives up after 1000 ms by default, which the pauses between attempts can exceed.
 */
const patiently = { timeout: 5000 };
const isNow = (status: string) => vi.waitFor(() => expect(connection.get().status).toBe(status), patiently);
const hasTriedTwice = () => vi.waitFor(() => expect(refuse).toHaveBeenCalledTimes(2), patiently);

beforeEach(async () => {
  await new Promise<void>((resolve) => http.listen(0, "127.0.0.1", resolve));
  // The system picks the port, so the address is known only once the server listens.
  vi.stubEnv("NEXT_PUBLIC_API_URL", `http://127.0.0.1:${(http.address() as AddressInfo).port}`);
  vi.spyOn(console, "error").mockReturnValue();
  // After the reset `refuse` returns undefined, which lets the client in unless a test says
  // otherwise.
  refuse.mockReset();
  checkSession.mockReset().mockResolvedValue(null);
});
afterEach(async () => {
  // `http.close` waits for open connections to end, so the client leaves first.
  connection.close();
  await new Promise((resolve) => http.close(resolve));
});

test.each(["sessionExpired", "rateLimitExceeded"])(
  "after the refusal %s the session is checked, then the connection is tried again",
  async (code) => {
    refuse.mockReturnValueOnce(code);
    open();
    await isNow("connected");
    expect(refuse).toHaveBeenCalledTimes(2);
    expect(checkSession).toHaveBeenCalledTimes(1);
  },
);

test("a server that goes on refusing is not asked without pause", async () => {
  refuse.mockReturnValue("authenticationRequired");
  open();
  await hasTriedTwice();
  // `createBackoff` gives 0 then 800 ms: these 600 ms end before a third attempt is due, but leave
  // time for one made without pause.
  await new Promise((resolve) => setTimeout(resolve, 600));
  expect(refuse).toHaveBeenCalledTimes(2);
});

test("a connection that the server closes comes back, even if the session can't be checked meanwhile", async () => {
  open();
  await isNow("connected");
  checkSession.mockRejectedValueOnce(new Error("unreachable"));
  realtime.disconnectSockets();
  await hasTriedTwice();
  await isNow("connected");
});

test("a connection refused for another reason is tried again after the next check of the session", async () => {
  refuse.mockReturnValueOnce("internalError");
  open();
  // Unlike the refusals above, this one leaves the connection in error until `syncSession` is
  // called, even with the same value.
  await isNow("connectionError");
  connection.syncSession("2099-01-01");
  await isNow("connected");
});

test("a renewed session is shown to the server, the same one isn't again", async () => {
  open();
  await isNow("connected");
  // This repeats the value that `open` gave and causes no attempt; the next one differs and causes
  // the second.
  connection.syncSession("2099-01-01");
  connection.syncSession("2099-02-01");
  await isNow("connected");
  expect(refuse).toHaveBeenCalledTimes(2);
});

test("a connection closed before it stood leaves nothing behind", async () => {
  open();
  connection.close();
  // The client is imported asynchronously, so a socket created after the close would need this
  // time to reach the server and be counted.
  await new Promise((resolve) => setTimeout(resolve, 100));
  expect(refuse).not.toHaveBeenCalled();
  expect(connection.get()).toEqual({ socket: null, status: "disconnected" });
});
