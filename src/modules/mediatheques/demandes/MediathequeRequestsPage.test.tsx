import { pathOf, stubPlatform, success } from "@tests/helpers/components/platformStub";
import { renderInEspace } from "@tests/helpers/components/renderInEspace";
import { expect, test } from "vitest";
import { page } from "vitest/browser";
import { ModuleHeaderProvider } from "@/ui/page/header/ModuleHeaderProvider";
import MediathequeRequestsPage from "./MediathequeRequestsPage";

const management = "/api/mediatheques/management";
const answers: Record<string, unknown> = {
  [`${management}/acquisition-suggestions`]: [],
  [`${management}/readers`]: [{ utilisateurId: 5, nom: "Ravelo", prenom: "Solo", active: true }],
  [`${management}/transfers`]: { computers: [], operations: [] },
  [`${management}/requests`]: Array.from({ length: 40 }, (_request, index) => ({
    ...{ id: index + 1, utilisateurId: 5, kind: "transfer", status: "confirmed", createdAt: "2026-03-05T08:00:00Z" },
    items: [{ entityType: "movie", entityId: 1, titrePrincipal: `Film ${index + 1}` }],
  })),
};

test("in a long list the readers are loaded once, and a request’s panel comes into sight at each press", async () => {
  const requests = stubPlatform((request) => success(answers[pathOf(request)]));
  await renderInEspace(
    <ModuleHeaderProvider>
      <MediathequeRequestsPage />
    </ModuleHeaderProvider>,
  );
  await expect.element(page.getByText("Solo Ravelo").first()).toBeVisible();
  await expect
    .poll(() => {
      scrollTo(0, document.body.scrollHeight);
      return page.getByText("Film 40").elements().length;
    })
    .toBe(1);
  expect(requests.filter((request) => pathOf(request) === `${management}/readers`)).toHaveLength(1);

  for (const _press of ["first", "second"]) {
    scrollTo(0, 0);
    await page.getByRole("button", { name: "Actions sur la demande 1", exact: true }).click();
    await page.getByRole("menuitem", { name: "Choisir le support" }).click();
    await expect.element(page.getByRole("heading", { name: "Préparer le transfert demandé" })).toBeInViewport();
  }
});
