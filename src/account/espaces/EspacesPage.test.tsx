import { QueryClient, QueryClientProvider } from "@tanstack/react-query";
import { stubPlatform, success } from "@tests/helpers/platformStub";
import { stubBridge } from "@tests/helpers/stubBridge";
import { membershipOf } from "@tests/helpers/testEspaces";
import { MemoryRouter } from "react-router";
import { beforeEach, expect, test, vi } from "vitest";
import { page } from "vitest/browser";
import { render } from "vitest-browser-react";
import { loadEspaceCreationDraft, saveEspaceCreationDraft } from "./creation/espaceCreationDraft";
import { draftOfAtelier } from "./creation/testDraft";
import EspacesPage from "./EspacesPage";

const { listeners, socket, selection } = vi.hoisted(() => {
  const listeners = new Map<string, (payload: unknown) => void>();
  const socket = { on: (event: string, listener: () => void) => listeners.set(event, listener), off: () => {} };
  const selection = {
    espaces: [] as unknown[],
    selectionStatus: "empty",
    refreshEspaces: vi.fn(),
    selectEspace: vi.fn(),
  };
  return { listeners, socket, selection };
});
vi.mock("@/core/realtime/contextSocket", () => ({ useSocketContext: () => ({ socket }) }));
vi.mock("@/core/workspace/contextEspaceActive", () => ({ useEspaceActive: () => selection }));
vi.mock("@/core/workspace/contextAccessControl", () => ({ useAccessControl: () => ({ canAccessHref: () => true }) }));

const creation = {
  operationId: "o1",
  nom: "Atelier",
  status: "running",
  startedAt: "2026-01-01T08:00:00Z",
  finishedAt: null,
  espaceId: null,
};
const open = (address = "/comptes/espaces") =>
  render(
    <MemoryRouter initialEntries={[address]}>
      <QueryClientProvider client={new QueryClient()}>
        <EspacesPage />
      </QueryClientProvider>
    </MemoryRouter>,
  );

beforeEach(() => {
  stubBridge();
  stubPlatform(() => success(creation));
});

test("a workspace in the making is followed until the list has it", async () => {
  saveEspaceCreationDraft(draftOfAtelier);
  await open();
  await expect.element(page.getByText("Création et initialisation en cours")).toBeVisible();
  await expect.element(page.getByRole("button", { name: "Création en cours" })).toBeDisabled();

  listeners.get("espace:creationChanged")?.({ ...creation, status: "completed", espaceId: 3 });
  await expect.element(page.getByRole("link", { name: "Créer un espace" })).toBeVisible();
  await expect.element(page.getByText("Espace prêt")).not.toBeInTheDocument();
  expect(selection.refreshEspaces).toHaveBeenCalledOnce();
  expect(loadEspaceCreationDraft()).toBeNull();
});

test("a creation that failed can be taken up again, with the way back to the CV", async () => {
  stubPlatform(() => success({ ...creation, status: "failed" }));
  await open("/comptes/espaces?redirect=%2Fespace%2Ftasmio%2Fmodels");
  await expect
    .element(page.getByRole("link", { name: "Réessayer" }))
    .toHaveAttribute("href", "/comptes/espaces/creation?redirect=%2Fespace%2Ftasmio%2Fmodels&retry=creation");
});

test("a workspace opens once for two quick presses, and not at all for who was taken out of it", async () => {
  selection.espaces = [membershipOf(1), membershipOf(2, "suspended")];
  selection.selectEspace.mockReturnValue(new Promise(() => {}));
  await open();
  await page.getByText("Espace 2").click();
  await page.getByRole("button", { name: "Ouvrir l’espace", exact: true }).dblClick({ force: true });
  expect(selection.selectEspace.mock.calls).toEqual([[1]]);
});
