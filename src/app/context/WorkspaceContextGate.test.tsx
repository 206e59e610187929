/*
 * Tests WorkspaceContextGate with the real session and workspace providers, and replaces only what
 * lies under them: the platform's answers and the native bridge. Each test chooses which requests
 * succeed, fail or stay pending, and that leads the providers to the state the gate must react to.
 * The checks then look at the page, the loader, the error screen or the navigation that results.
 */
import { QueryClientProvider } from "@tanstack/react-query";
import { pathOf, refusal, stubPlatform, success } from "@tests/helpers/components/platformStub";
import { bootstrapOf, membershipOf } from "@tests/helpers/components/testEspaces";
import { hanta } from "@tests/helpers/components/testPerson";
import { MemoryRouter } from "react-router";
import { beforeEach, expect, test, vi } from "vitest";
import { page } from "vitest/browser";
import { render } from "vitest-browser-react";
import { createQueryClient } from "@/core/api/queryClient";
import { AuthProvider } from "@/core/session/contextAuthentification";
import { type NativeBridge, setNativeBridge } from "@/core/shell/nativeBridge";
import { EspaceActiveProvider } from "@/core/workspace/contextEspaceActive";
import { useAccountingCurrency } from "@/ui/money/AccountingCurrencyProvider";
import { WorkspaceContextGate } from "./WorkspaceContextGate";

/**
 * Only the members these tests need are given, hence the cast where the bridge is set.
 */
const bridge: Partial<NativeBridge> = {
  headers: async () => new Headers(),
  receiveHeaders: async () => {},
  location: () => new URL("https://brevantil.test/"),
};

// The bridge and the storage are reset so that a host or a stored value from one test doesn't
// reach the next.
beforeEach(() => {
  setNativeBridge(bridge as NativeBridge);
  localStorage.clear();
  vi.spyOn(console, "error").mockImplementation(() => {});
});

/**
 * Each call creates its own query client, so no cached answer carries over from an earlier render,
 * even within one test.
 */
const open = (path: string, pageContent = <p>La page</p>) =>
  render(
    <MemoryRouter initialEntries={[path]}>
      <QueryClientProvider client={createQueryClient()}>
        <AuthProvider>
          <EspaceActiveProvider>
            <WorkspaceContextGate>{pageContent}</WorkspaceContextGate>
          </EspaceActiveProvider>
        </AuthProvider>
      </QueryClientProvider>
    </MemoryRouter>,
  );

const thePage = page.getByText("La page");

test("before the session is known, a public page shows and the others wait", async () => {
  // This promise doesn't settle, so the session check stays open for the whole test.
  stubPlatform(() => new Promise(() => {}));
  await open("/connexion");
  await expect.element(thePage).toBeVisible();

  await open("/comptes/espaces");
  await expect.element(page.getByRole("status", { name: "Initialisation du contexte espace" })).toBeVisible();
});

test("a public page stays when it turns out that somebody is signed in, and while their workspace loads", async () => {
  // Only the session is answered. The list of workspaces stays pending, which holds the gate
  // between a known person and a known workspace.
  const requests = stubPlatform((request) =>
    pathOf(request) === "/auth/me" ? success(hanta) : new Promise<Response>(() => {}),
  );
  await open("/", <input aria-label="Recherche" />);
  const typed = page.getByRole("textbox", { name: "Recherche" });
  await typed.fill("factures");
  // The request for "/espaces" shows that the session's answer has been taken in. Without this
  // wait, the last check could pass before anything had changed.
  await expect.poll(() => requests.map(pathOf)).toContain("/espaces");
  // The input is uncontrolled, so its text would be gone if the gate had mounted the page anew.
  await expect.element(typed).toHaveValue("factures");
});

test("a person who must still choose a workspace reaches the account's pages", async () => {
  // With two memberships and none remembered, the choice is left to the person, and the gate must
  // let the page through without a workspace.
  stubPlatform((request) => success(pathOf(request) === "/auth/me" ? hanta : [membershipOf(1), membershipOf(2)]));
  await open("/comptes/espaces");
  await expect.element(thePage).toBeVisible();
});

test("pages know the currency of the active workspace", async () => {
  // A single membership is opened without asking, so the bootstrap answer follows and brings the
  // currency.
  const answers: Record<string, unknown> = {
    "/auth/me": hanta,
    "/espaces": [membershipOf(1)],
    "/espaces/bootstrap": bootstrapOf(1),
  };
  stubPlatform((request) => success(answers[pathOf(request)]));
  const Currency = () => <p>Montants en {useAccountingCurrency()}</p>;
  await open("/comptes/espaces", <Currency />);
  await expect.element(page.getByText("Montants en MGA")).toBeVisible();
});

test("a workspace that can't be loaded is loaded again on demand, and a new failure is told", async () => {
  // The stub reads this flag at each request, so switching it changes the answers without a new
  // stub.
  let isAvailable = false;
  stubPlatform((request) => {
    if (pathOf(request) === "/auth/me") return success(hanta);
    return isAvailable ? success([]) : refusal(503, "internalError");
  });
  await open("/comptes/espaces");
  await expect.element(page.getByText("ERREUR 503 · CONTEXTE ESPACE")).toBeVisible();

  const retry = page.getByRole("button", { name: "Réessayer" });
  await retry.click();
  // The platform still refuses here, so the first retry fails and its message appears beside the
  // buttons.
  await expect.element(page.getByText("Le chargement a échoué. Vérifiez votre connexion")).toBeVisible();
  // From now on the list comes back empty. That counts as an answer too: a person without a
  // workspace may see the account's pages.
  isAvailable = true;
  await retry.click();
  await expect.element(thePage).toBeVisible();
});

test("who has no place in a workspace leaves its host with the sign-out, and isn't led back to it", async () => {
  const navigate = vi.fn();
  // The address is the host of a workspace that the single membership below doesn't cover.
  const location = () => new URL("https://espace-2.brevantil.test/espace");
  setNativeBridge({ ...bridge, location, navigate } as NativeBridge);
  const answers: Record<string, unknown> = {
    "/auth/me": hanta,
    "/espaces": [membershipOf(1)],
    "/auth/logout": { loggedOut: true },
  };
  stubPlatform((request) => success(answers[pathOf(request)]));
  await open("/espace");
  await page.getByRole("button", { name: "Se déconnecter" }).click();
  // The target must be a full URL on the host without a subdomain: a bare "/connexion" would stay
  // on the workspace's host.
  await vi.waitFor(() => expect(navigate).toHaveBeenCalledWith("https://brevantil.test/connexion", true));
});
