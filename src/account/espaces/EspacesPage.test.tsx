/*
 * Tests the page of workspaces in a real browser: a creation that is followed or taken up again,
 * and the opening of a workspace with what can come in its way. The platform's answers are
 * stubbed, and the context's functions are replaced where a test has to watch or hold them. Where
 * an opening leads is read from the native bridge's `navigate`.
 */
import { refusal, stubPlatform, success } from "@tests/helpers/components/platformStub";
import { renderInEspace } from "@tests/helpers/components/renderInEspace";
import { stubBridge } from "@tests/helpers/components/stubBridge";
import { bootstrapOf, membershipOf } from "@tests/helpers/components/testEspaces";
import { beforeEach, expect, test, vi } from "vitest";
import { page } from "vitest/browser";
import { leavePages, setLeavingQuestion } from "@/core/navigation/leaving/leavePages";
import { keepLastingWork } from "@/core/navigation/leaving/unsavedWork";
import { getNativeBridge } from "@/core/shell/nativeBridge";
import { loadEspaceCreationDraft, saveEspaceCreationDraft } from "./creation/espaceCreationDraft";
import { draftOfAtelier } from "./creation/testDraft";
import EspacesPage from "./EspacesPage";

/**
 * A creation under way. The tests spread it and change its status, so that it stays the same
 * operation, `o1`.
 */
const creation = {
  operationId: "o1",
  nom: "Atelier",
  status: "running",
  startedAt: "2026-01-01T08:00:00Z",
  finishedAt: null,
  espaceId: null,
};
beforeEach(() => {
  // Whatever the request, the answer is this creation. A test that needs another one stubs the
  // platform again.
  stubPlatform(() => success(creation));
});

test("a workspace in the making is followed until the list has it", async () => {
  // Saved here so that its removal, checked at the end, proves something.
  saveEspaceCreationDraft(draftOfAtelier);
  const refreshEspaces = vi.fn(async () => []);
  const { receive } = await renderInEspace(<EspacesPage />, { bootstrap: null, espaceActive: { refreshEspaces } });
  await expect.element(page.getByText("Création et initialisation en cours")).toBeVisible();
  await expect.element(page.getByRole("button", { name: "Création en cours" })).toBeDisabled();

  // The end comes as a pushed event under the same `operationId`. The page must then refresh the
  // list once, drop the notice, offer a new creation and forget the draft.
  receive("espace:creationChanged", { ...creation, status: "completed", espaceId: 3 });
  await expect.element(page.getByRole("link", { name: "Créer un espace" })).toBeVisible();
  await expect.element(page.getByText("Espace prêt")).not.toBeInTheDocument();
  expect(refreshEspaces).toHaveBeenCalledOnce();
  expect(loadEspaceCreationDraft()).toBeNull();
});

test("a creation that failed can be taken up again, with the way back to the CV", async () => {
  stubPlatform(() => success({ ...creation, status: "failed" }));
  await renderInEspace(<EspacesPage />, { url: "/comptes/espaces?redirect=%2Fespace%2Ftasmio%2Fmodels" });
  await expect
    .element(page.getByRole("link", { name: "Réessayer" }))
    .toHaveAttribute("href", "/comptes/espaces/creation?redirect=%2Fespace%2Ftasmio%2Fmodels&retry=creation");
});

test("a workspace opens once for two quick presses, and not at all for who was taken out of it", async () => {
  const espaces = [membershipOf(1), membershipOf(2, "suspended")];
  // Never settles, so the first opening is still going on when the second press comes.
  const selectEspace = vi.fn(() => new Promise<never>(() => {}));
  await renderInEspace(<EspacesPage />, { bootstrap: null, espaceActive: { espaces, selectEspace } });
  await page.getByText("Espace 2").click();
  // `force` presses without waiting for the button to be ready, as an impatient person would.
  await page.getByRole("button", { name: "Ouvrir l’espace", exact: true }).dblClick({ force: true });
  // One call, for workspace 1: neither the press on the suspended workspace 2 nor the second half
  // of the double click adds another.
  expect(selectEspace.mock.calls).toEqual([[1]]);
});

/** Where the first workspace opens from here. */
const openFirst = async (url: string, navigate: (href: string) => void) => {
  // The bridge's `navigate` is replaced, so that the address is caught and the test's own page
  // stays open.
  stubBridge();
  Object.assign(getNativeBridge() ?? {}, { navigate });
  const selectEspace = async () => bootstrapOf(1).contexte;
  await renderInEspace(<EspacesPage />, { url, espaceActive: { selectEspace } });
  await page.getByRole("button", { name: "Ouvrir l’espace", exact: true }).click();
};

// The return path names the draft `local-1`. With no such draft in storage, the workspace's home
// opens. With the draft there but its saving refused, the page on modules opens and keeps the path
// in `redirect`.
test.each([
  ["has been moved", [], /\/espace\/tasmio$/],
  [
    "meets a workspace that doesn't use CVs",
    [{ id: "local-1", dataCv: { content: {}, render: {}, layout: {} }, dateCreation: "", dateModification: "" }],
    /\/espace\/modules-permissions\?redirect=%2Fespace%2Ftasmio%2Fapercu%2Fcv%2Flocal-1$/,
  ],
])("the page of a visitor's CV that %s still leads into a workspace", async (_, drafts, address) => {
  localStorage.setItem("rorererad_drafts", JSON.stringify(drafts));
  // Refuses what is sent and lets reads through, with nothing in them.
  stubPlatform((request) => (request.method === "POST" ? refusal(403, "moduleAccessDenied") : success(null)));
  const navigate = vi.fn();
  await openFirst("/comptes/espaces?redirect=%2Fespace%2Ftasmio%2Fapercu%2Fcv%2Flocal-1", navigate);
  await expect.poll(() => navigate.mock.calls).toEqual([[expect.stringMatching(address), false]]);
});

test("who is asked about unsaved work and stays can open a workspace again", async () => {
  // False stands for the answer "stay".
  const ask = vi.fn(async () => false);
  setLeavingQuestion(ask);
  keepLastingWork(() => true);
  await openFirst("/comptes/espaces", () =>
    leavePages(
      () => true,
      () => {},
    ),
  );
  await expect.poll(() => ask.mock.calls.length).toBe(1);
  // `leavePages` was stopped by the answer, so the page is still there and its button must not
  // stay disabled.
  await expect.element(page.getByRole("button", { name: "Ouvrir l’espace", exact: true })).toBeEnabled();
});
