import { stubPlatform, success } from "@tests/helpers/components/platformStub";
import { renderInEspace } from "@tests/helpers/components/renderInEspace";
import { expect, test, vi } from "vitest";
import { page } from "vitest/browser";
import { WorkspaceRouteProvider } from "@/core/navigation/workspaceNavigation";
import { unsavedCopies } from "@/core/session/unsavedCopies";
import { createDocumentEditor } from "./createDocumentEditor";
import { KeptDocumentTexts } from "./KeptDocumentTexts";

test.each([
  ["draft", "/espace/ventes/5/edit?returnTo=/ventes"],
  ["confirmed", "/espace/ventes/orders/5/preview"],
])("a kept quote that is a %s one by now opens where it can be read", async (status, address) => {
  // The answer to a creation that is sent again is the first one.
  stubPlatform(({ method }) => success({ id: 5, status: method === "POST" ? "draft" : status, lines: [] }));
  const router = { push: vi.fn(), replace: vi.fn(), back: vi.fn(), forward: vi.fn(), refresh: vi.fn() };
  const day = { currency: "MGA", today: "2027-01-04" };
  const { autosave } = createDocumentEditor({ module: "ventes", owner: "1:1", espaceId: 1, toOpen: "new", ...day });
  const content = { partnerId: null, documentDate: day.today, validUntil: "", notes: "Livraison vendredi", lines: [] };
  unsavedCopies.write(unsavedCopies.keyFor(autosave.name(), "former"), { content });

  await renderInEspace(
    <WorkspaceRouteProvider value={{ router, pathname: "/espace/ventes/nouveau", search: "", params: {} }}>
      <KeptDocumentTexts
        module="ventes"
        names={autosave.names()}
        content={null}
        currency="MGA"
        isClosed={false}
        autosave={autosave}
      />
    </WorkspaceRouteProvider>,
  );
  await page.getByRole("button", { name: "Ouvrir" }).click();
  await expect.poll(() => router.push.mock.calls).toEqual([[address]]);
  localStorage.clear();
});
