/*
 * Checks in a real browser when the Messenger settings choose a Page without being asked. The
 * stubbed platform records the path of each request, and the test counts the attempts to select.
 */
import { pathOf, refusal, stubPlatform, success } from "@tests/helpers/components/platformStub";
import { renderInEspace } from "@tests/helpers/components/renderInEspace";
import { expect, test } from "vitest";
import { page } from "vitest/browser";
import MediathequeMessengerPage from "./MediathequeMessengerPage";

const root = "/api/mediatheques/management/page";
const cafe = { pageId: "1", pageName: "Café Réseau" };
const cineClub = { pageId: "2", pageName: "Ciné-club" };

// The last value of each row is the expected number of calls to "select".
test.each([
  ["the only Page is chosen once, even when that fails", [cafe], 1],
  ["of two Pages none is chosen", [cafe, cineClub], 0],
])("back from the social network, %s", async (_name, pages, choices) => {
  const paths: string[] = [];
  stubPlatform((request) => {
    paths.push(pathOf(request));
    if (pathOf(request) === root) return success({ status: "none" });
    // Whatever is neither the link nor the options is refused, so the choice fails and
    // `selectionId` stays in the address. That is the state in which a repeated attempt would
    // show.
    return pathOf(request).startsWith(`${root}/options`) ? success({ pages }) : refusal(409, "conflict");
  });
  const countOf = (path: string) => paths.filter((sent) => sent === path).length;
  const { receive } = await renderInEspace(<MediathequeMessengerPage />, {
    url: "/espace?selectionId=s1",
  });
  const choose = page.getByRole("button", { name: "Choisir cette Page" }).first();
  await expect.element(choose).toBeEnabled();
  await expect.poll(() => countOf(`${root}/select`)).toBe(choices);

  receive("disconnect");
  receive("connect");
  // Waits until the options have been fetched a second time; only then does the unchanged count
  // below prove that fresh data with the same Page triggers no second choice.
  await expect.poll(() => countOf(`${root}/options?selectionId=s1`)).toBe(2);
  await expect.element(choose).toBeEnabled();
  expect(countOf(`${root}/select`)).toBe(choices);
});
