/*
 * Renders the works page with a stubbed router and a stubbed server, then checks both what is
 * shown and what is requested. The first test walks through 50 works on three pages, the second of
 * which fails until `isDown` is cleared. The second test gives names that the page must refuse by
 * itself.
 */
import { pathOf, refusal, stubPlatform, success } from "@tests/helpers/components/platformStub";
import { renderInEspace } from "@tests/helpers/components/renderInEspace";
import { activeModuleOf, bootstrapOf } from "@tests/helpers/components/testEspaces";
import { expect, test, vi } from "vitest";
import { page } from "vitest/browser";
import { WorkspaceRouteProvider } from "@/core/navigation/workspaceNavigation";
import ClassificationWorksPage from "./ClassificationWorksPage";

const router = {
  push: vi.fn(),
  replace: vi.fn(),
  back: vi.fn(),
  forward: vi.fn(),
  refresh: vi.fn(),
};

const openWorksOf = (nom: string) =>
  renderInEspace(
    <WorkspaceRouteProvider
      value={{ router, pathname: "/espace/mediatheques/companies/nom", search: "", params: { nom } }}
    >
      <ClassificationWorksPage />
    </WorkspaceRouteProvider>,
    { bootstrap: bootstrapOf(1, [activeModuleOf(1, "mediatheques")]) },
  );

const workOf = (entityId: number) => ({
  ...{ entityType: "movie", entityId, titrePrincipal: `Film ${entityId}`, titreOriginal: null, aliases: [] },
  ...{ anneeSortie: 2020, groupe: "film", imageUrl: null, imageSource: null, enrichmentState: "complete" },
});

test("the works of a company come page after page, and a page that fails only when asked again", async () => {
  let isDown = true;
  const requests = stubPlatform((request) => {
    const number = Number(new URL(request.url).searchParams.get("page"));
    if (number === 2 && isDown) return refusal(500, "internalError");
    // Page 1 gives works 1 to 24, page 2 works 25 to 48, and page 3 just 49 and 50, since `slice`
    // stops at the end of the list.
    const ids = Array.from({ length: 50 }, (_work, index) => index + 1).slice((number - 1) * 24, number * 24);
    return success({ items: ids.map(workOf), page: number, pageSize: 24, total: 50, totalPages: 3 });
  });
  await openWorksOf("Studio Nord");
  await expect.element(page.getByRole("heading", { name: "Société de production : Studio Nord" })).toBeVisible();

  const cards = page.getByRole("article");
  const retry = page.getByRole("button", { name: "Réessayer" });
  await expect.poll(() => cards.length).toBe(24);
  // Bringing the last card into view is what asks for page 2.
  cards.last().element().scrollIntoView();
  // `isDown` is still true, so this retry fails as well: the button must come back and the 24
  // cards must stay.
  await retry.click();
  await expect.element(retry).toBeVisible();
  expect(cards.length).toBe(24);
  isDown = false;
  await retry.click();
  await expect.poll(() => cards.length).toBe(48);
  cards.last().element().scrollIntoView();
  await expect.poll(() => cards.length).toBe(50);
  const pathOfPage = (number: number) =>
    `/api/mediatheques/classifications/companies/works?key=Studio+Nord&page=${number}&pageSize=24`;
  // Page 2 comes three times: for the scroll, the retry that fails and the one that succeeds. An
  // automatic retry would add a request and fail the test.
  expect(requests.map(pathOf)).toEqual([1, 2, 2, 2, 3].map(pathOfPage));
});

// One name is blank and the other is a single character over the limit of 500.
test.each([" ", "a".repeat(501)])("no request for the name %j", async (name) => {
  const requests = stubPlatform(() => expect.fail());
  await openWorksOf(name);
  await expect.element(page.getByText("Contenus indisponibles")).toBeVisible();
  expect(requests).toEqual([]);
});
