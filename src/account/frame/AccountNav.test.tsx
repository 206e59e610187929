import { stubBridge } from "@tests/helpers/stubBridge";
import { MemoryRouter } from "react-router";
import { expect, test, vi } from "vitest";
import { page } from "vitest/browser";
import { render } from "vitest-browser-react";
import { AccountNav } from "./AccountNav";

const { listeners, socket } = vi.hoisted(() => {
  const listeners = new Map<string, (payload: unknown) => void>();
  const socket = { on: (event: string, listener: () => void) => listeners.set(event, listener), off: () => {} };
  return { listeners, socket };
});
vi.mock("@/core/realtime/contextSocket", () => ({ useSocketContext: () => ({ socket }) }));
vi.mock("@/core/workspace/contextAccessControl", () => ({ useAccessControl: () => ({ canAccessHref: () => true }) }));
vi.mock("@/core/workspace/contextModules", () => ({
  useModules: () => ({ getModule: (code: string) => code === "rh" }),
}));

test("the menu marks the pages where something happened, until the person goes there", async () => {
  stubBridge();
  await render(
    <MemoryRouter initialEntries={["/comptes/preferences"]}>
      <AccountNav />
    </MemoryRouter>,
  );
  const labels = () =>
    page
      .getByRole("link")
      .elements()
      .map(({ textContent }) => textContent);
  expect(labels()).toEqual(["Sécurité", "Assistants connectés", "Préférences", "Gestion du compte", "Offres d’emploi"]);

  const routes = ["/comptes/preferences", "/ailleurs", "//ailleurs.test", "/comptes/securite?appareil=2"];
  for (const route of routes) listeners.get("notification:changed")?.({ typeCode: "x", data: { route } });
  const marked = page.getByRole("link").filter({ has: page.getByRole("img", { name: "Alerte en temps réel" }) });
  await expect.element(marked).toHaveTextContent("Sécurité");

  await marked.click({ modifiers: ["Control"] });
  await expect.element(marked).not.toBeInTheDocument();
});
