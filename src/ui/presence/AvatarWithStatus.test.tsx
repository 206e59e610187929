import { expect, test, vi } from "vitest";
import { page } from "vitest/browser";
import { render } from "vitest-browser-react";
import { AvatarWithStatus } from "./AvatarWithStatus";
import { PresenceProvider } from "./PresenceProvider";

const receive = vi.hoisted(() => new Map<string, (payload: unknown) => void>());
vi.mock("@/core/realtime/contextSocket", () => {
  const socket = { connected: false, on: receive.set.bind(receive), off: () => socket };
  return { useSocketContext: () => ({ socket }), espacePresenceStatuses: ["online", "idle", "lastSeen"] };
});

test("The dot follows what the server tells, unless the page says that there is none", async () => {
  await render(
    <PresenceProvider>
      <AvatarWithStatus name="Tiana Rabe" utilisateurId={2} showStatus />
      <AvatarWithStatus name="Mamy Andria" utilisateurId={2} showStatus status={null} />
    </PresenceProvider>,
  );
  expect(page.getByTitle("online").elements()).toHaveLength(0);
  receive.get("presence:initial")?.({ 2: { online: true, status: "online", lastSeen: null } });
  await expect.element(page.getByTitle("online")).toBeVisible();
  receive.get("presence:update")?.({ utilisateurId: 2, online: false, status: "idle", lastSeen: null });
  await expect.element(page.getByTitle("idle")).toBeVisible();
});

test("A picture that doesn't load gives way to the initials, and another one is tried again", async () => {
  const photo = `data:image/svg+xml,${encodeURIComponent('<svg xmlns="http://www.w3.org/2000/svg"/>')}`;
  const { rerender } = await render(<AvatarWithStatus name="Solo Ravelo" photoProfil="data:image/png,absente" />);
  await expect.element(page.getByText("SR")).toBeVisible();
  await rerender(<AvatarWithStatus name="Solo Ravelo" photoProfil={photo} />);
  await expect.element(page.getByRole("img", { name: "Solo Ravelo" })).toHaveAttribute("src", photo);
});
