import { createEspaceWrapper } from "@tests/helpers/components/renderInEspace";
import { expect, test, vi } from "vitest";
import { page } from "vitest/browser";
import { render } from "vitest-browser-react";
import { connectSocket } from "./connectSocket";
import { SocketProvider, useSocketContext } from "./contextSocket";

vi.mock("./connectSocket");

test("the presence of another workspace leaves the active one’s as it is", async () => {
  const { wrapper, socket, receive } = createEspaceWrapper();
  vi.spyOn(socket, "connect").mockReturnValue(socket);
  vi.mocked(connectSocket).mockResolvedValue(socket);
  const Presence = () => <p>{useSocketContext().espacePresence?.status}</p>;
  await render(
    <SocketProvider>
      <Presence />
    </SocketProvider>,
    { wrapper },
  );
  await vi.waitFor(() => expect(socket.listeners("espace:updated")).toHaveLength(1));
  receive("espace:presence", { espaceId: 1, status: "online" });
  receive("espace:presence", { espaceId: 2, status: "idle" });
  await expect.element(page.getByRole("paragraph")).toHaveTextContent("online");
});
