/*
 * Checks how the catalogue of modules follows a change, announced once over the socket and once by
 * a window event during the first load. The providers are real, but the socket is a stub that
 * stores its listeners, so a test can call them as a message would. The platform answers by path:
 * whatever isn't the catalogue is refused with 401, so both tests run without a signed-in person.
 */
import { QueryClientProvider, useQuery } from "@tanstack/react-query";
import { heldAnswer } from "@tests/helpers/components/heldAnswer";
import { pathOf, refusal, stubPlatform, success } from "@tests/helpers/components/platformStub";
import { stubBridge } from "@tests/helpers/components/stubBridge";
import type { ReactNode } from "react";
import { MemoryRouter } from "react-router";
import { expect, test, vi } from "vitest";
import { page } from "vitest/browser";
import { render } from "vitest-browser-react";
import { createQueryClient } from "../api/queryClient";
import type { ModuleKey } from "../records/moduleKeys";
import type { PublicModuleRecord } from "../records/publicModules";
import { AuthProvider } from "../session/contextAuthentification";
import { EntitlementsProvider } from "./contextEntitlements";
import { EspaceActiveProvider } from "./contextEspaceActive";
import { ModulesProvider, useModules } from "./contextModules";

stubBridge();

/**
 * Vitest moves `vi.mock` above the imports, so what its factory uses has to be made in
 * `vi.hoisted`. The map keeps one listener for each event, the latest, and `off` removes none.
 */
const { listeners, socket } = vi.hoisted(() => {
  const listeners = new Map<string, (payload?: unknown) => void>();
  const socket = { on: (event: string, listener: () => void) => listeners.set(event, listener), off: () => {} };
  return { listeners, socket };
});
// The hook returns the same socket each time, so an effect that depends on it doesn't run again
// with each render.
vi.mock("../realtime/contextSocket", () => ({ useSocketContext: () => ({ socket }) }));

const moduleOf = (codeModule: ModuleKey): PublicModuleRecord => ({
  codeModule,
  nomModule: codeModule,
  pathModule: `/espace/${codeModule}`,
  publier: true,
  maintenance: false,
  versionModule: "1",
  descriptionModule: codeModule,
  groupeModule: "commerce",
  permissionsModule: [],
});

const show = (children: ReactNode) =>
  render(
    <MemoryRouter>
      <QueryClientProvider client={createQueryClient()}>
        <AuthProvider>
          <EspaceActiveProvider>
            <EntitlementsProvider>
              <ModulesProvider>{children}</ModulesProvider>
            </EntitlementsProvider>
          </EspaceActiveProvider>
        </AuthProvider>
      </QueryClientProvider>
    </MemoryRouter>,
  );

test("a module that changes is shown at once, and open pages keep their data while all is asked for again", async () => {
  vi.spyOn(console, "error").mockImplementation(() => {});
  // What a later version of the platform adds doesn't close what this one knows.
  const later = [
    { ...moduleOf("crm"), couleur: "bleu" },
    { ...moduleOf("crm"), codeModule: "logistique" },
  ];
  // Can be replaced while the test runs, so the same stub first serves the catalogue and later
  // refuses it.
  let catalogAnswer = () => success([...later, moduleOf("ventes")]);
  const requests = stubPlatform((request) =>
    pathOf(request) === "/modules" ? catalogAnswer() : refusal(401, "authenticationRequired"),
  );
  const loadOffers = vi.fn(async () => "Trois offres");
  const statuses = new Set<string>();

  const Offers = () => {
    const { modules, status } = useModules();
    const { data = "Chargement" } = useQuery({ queryKey: ["offers"], queryFn: loadOffers });
    // Each render leaves its status and data here, so even a brief return to "Chargement" would be
    // noticed.
    statuses.add(`${status} ${data}`);
    return `${data}, ${modules.map(({ codeModule }) => codeModule).join(" ")}`;
  };
  await show(<Offers />);
  await expect.element(page.getByText("Trois offres, crm ventes")).toBeVisible();
  // Has to come before the set is cleared, or a render of the first load could be counted with
  // those after the change.
  await vi.waitFor(() => expect(statuses).toContain("ready Trois offres"));

  statuses.clear();
  catalogAnswer = () => refusal(503, "internalError");
  const announce = listeners.get("module:availabilityChanged");
  // Of the three, only "crm" is on the page. The reload is refused with 503, so its disappearance
  // can come only from the announcement itself.
  for (const codeModule of ["ocr", "rh", "crm"]) announce?.({ codeModule, publier: false, maintenance: false });
  await expect.element(page.getByText("Trois offres, ventes")).toBeVisible();
  await vi.waitFor(() => expect(loadOffers).toHaveBeenCalledTimes(2));
  // One request for the first load and one for the three announcements together, not one for each.
  expect(requests.filter((request) => pathOf(request) === "/modules")).toHaveLength(2);
  // A single line proves that the offers stayed visible and the status stayed "ready", although
  // the offers were loaded again and the catalogue failed.
  expect([...statuses]).toEqual(["ready Trois offres"]);
});

test("a change announced during the first load of the catalogue wins over the older answer", async () => {
  const older = heldAnswer(success([moduleOf("crm")]));
  // The first request gets the held answer with "crm", and the second the newer one with "ventes".
  const answers = [older.answer(), success([moduleOf("ventes")])];
  // Only requests for the catalogue take from the list; once it is empty, `||` falls through to
  // the refusal.
  stubPlatform(
    (request) => (pathOf(request) === "/modules" && answers.shift()) || refusal(401, "authenticationRequired"),
  );
  const Catalogue = () => <p>{useModules().modules[0]?.codeModule}</p>;
  await show(<Catalogue />);
  // One answer left means that the first request is on its way. The event then has to cause the
  // second, and the older answer is released only once the newer one has been taken; in another
  // order the two would not compete.
  await vi.waitFor(() => expect(answers).toHaveLength(1));
  window.dispatchEvent(new Event("modules:changed"));
  await vi.waitFor(() => expect(answers).toHaveLength(0));
  older.release();
  await expect.element(page.getByRole("paragraph")).toHaveTextContent("ventes");
});
