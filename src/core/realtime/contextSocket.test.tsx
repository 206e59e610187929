/*
 * Mounts `SocketProvider` with a mocked `connectSocket`, then plays server events through
 * `receive` and checks what the provider exposes or calls.
 */
import { createEspaceWrapper, type EspaceSetup } from "@tests/helpers/components/renderInEspace";
import type { ReactNode } from "react";
import { expect, test, vi } from "vitest";
import { page } from "vitest/browser";
import { render } from "vitest-browser-react";
import { connectSocket } from "./connectSocket";
import { SocketProvider, useSocketContext } from "./contextSocket";

vi.mock("./connectSocket");

const showInSocket = async (content: ReactNode, setup?: EspaceSetup) => {
  const { wrapper, socket, receive } = createEspaceWrapper(setup);
  vi.spyOn(socket, "connect").mockReturnValue(socket);
  vi.mocked(connectSocket).mockResolvedValue(socket);
  await render(<SocketProvider>{content}</SocketProvider>, { wrapper });
  // The socket comes from a promise, and an event played before the provider listens would be
  // lost. This listener shows that the subscription is in place.
  await vi.waitFor(() => expect(socket.listeners("espace:updated")).toHaveLength(1));
  return receive;
};

test("the presence of another workspace leaves the active one’s as it is", async () => {
  const Presence = () => <p>{useSocketContext().espacePresence?.status}</p>;
  const receive = await showInSocket(<Presence />);
  receive("espace:presence", { espaceId: 1, status: "online" });
  // Were this one stored, it would replace the first, and the provider would then expose null
  // because its id isn't the active one.
  receive("espace:presence", { espaceId: 2, status: "idle" });
  await expect.element(page.getByRole("paragraph")).toHaveTextContent("online");
});

test("after a reconnection the workspace is read again: its rights or its currency may have changed", async () => {
  const refreshEspaces = vi.fn(async () => []);
  const receive = await showInSocket(null, { espaceActive: { refreshEspaces } });
  // A first `connect` is no reconnection: only one that follows a `disconnect` causes a new read.
  receive("connect");
  expect(refreshEspaces).not.toHaveBeenCalled();
  receive("disconnect");
  receive("connect");
  expect(refreshEspaces).toHaveBeenCalledOnce();
});
