import { type EspaceSetup, renderInEspace } from "@tests/helpers/components/renderInEspace";
import { hanta } from "@tests/helpers/components/testPerson";
import { expect, test, vi } from "vitest";
import { page } from "vitest/browser";
import type { SessionUser } from "@/core/records/account";
import { ModuleHeaderProvider } from "@/ui/page/header/ModuleHeaderProvider";
import { AppHeader } from "./AppHeader";

vi.mock("@/messaging/notifications/NotificationsProvider", () => ({ useNotifContext: () => ({ notifCount: 3 }) }));
vi.mock("@/messaging/useUnreadMessages", () => ({ useUnreadMessages: () => 0 }));

// The tests themselves run inside a frame, where the header stays away.
vi.mock("@/ui/theme/UIProvider", () => ({ useUI: () => ({ isMobile: window.innerWidth <= 768, isEmbed: false }) }));

const open = (utilisateur: SessionUser | null, auth?: EspaceSetup["auth"], url = "/tarification") =>
  renderInEspace(
    <ModuleHeaderProvider>
      <AppHeader />
    </ModuleHeaderProvider>,
    { url, utilisateur, bootstrap: null, auth },
  );

test.each([
  ["a visitor", 700, null, ["Menu", "Se connecter"]],
  ["a visitor", 1100, null, ["Applications", "Tarification", "Se connecter"]],
  ["a signed-in person", 700, hanta, []],
  ["a signed-in person", 1024, hanta, ["Menu", "Notifications (3)"]],
  ["a signed-in person", 1025, hanta, ["Applications", "Tarification", "Notifications (3)"]],
])("to %s the header offers, in a window %i px wide, what fits", async (_who, width, utilisateur, offered) => {
  await page.viewport(width, 800);
  const { container } = await open(utilisateur);
  const watched = ["Menu", "Applications", "Tarification", "Notifications (3)", "Se connecter"];
  const visible = () =>
    watched.filter((name) =>
      [...container.querySelectorAll("a, button")].some(
        (control) => (control.ariaLabel ?? control.textContent) === name && control.checkVisibility(),
      ),
    );
  await expect.poll(visible).toEqual(offered);
});

test.each([
  ["/tarification?x=1", ""],
  ["/connexion?redirect=%2Fcomptes%2Fespaces", "?redirect=%2Fcomptes%2Fespaces"],
  ["/espace/tasmio/assistant-cv/infos?localId=local-1", "?redirect=%2Fespace%2Ftasmio%2Fdocuments"],
])("on %s a visitor’s links to an account end in %j", async (url, query) => {
  await open(null, undefined, url);
  await expect.element(page.getByRole("link", { name: "Se connecter" })).toHaveAttribute("href", `/connexion${query}`);
  await expect.element(page.getByRole("link", { name: "S’inscrire" })).toHaveAttribute("href", `/inscriptions${query}`);
});

test("a sign-out that fails is told, and leaves the person where they are", async () => {
  await page.viewport(1280, 800);
  await open(hanta, { logout: () => Promise.reject(new Error("panne")) });
  await page.getByRole("button", { name: "Votre compte" }).click();
  await page.getByRole("button", { name: "Se déconnecter" }).click();
  await expect.element(page.getByRole("alert")).toHaveTextContent("La déconnexion n’a pas abouti.");
});
