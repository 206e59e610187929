/*
 * Searches for libraries, starts joining the first of two and checks both rows while that request
 * is still under way.
 */
import { pathOf, stubPlatform, success } from "@tests/helpers/components/platformStub";
import { renderInEspace } from "@tests/helpers/components/renderInEspace";
import { expect, test } from "vitest";
import { page } from "vitest/browser";
import AccountMediathequesPage from "./AccountMediathequesPage";

const cafe = { espaceId: 1, nom: "Café Réseau", sousDomaine: "cafe-reseau", readerAccess: "none", catalogueUrl: null };

test("while a library is being joined, its row says so and no other can be joined", async () => {
  stubPlatform((request) => {
    // This promise never settles, which keeps the join pending for the checks at the end.
    if (pathOf(request).endsWith("/associate")) return new Promise(() => {});
    const isSearch = pathOf(request).includes("public-espaces?");
    return success(isSearch ? [cafe, { ...cafe, espaceId: 2, nom: "Ciné-club" }] : []);
  });
  await renderInEspace(<AccountMediathequesPage />);
  await page.getByRole("searchbox", { name: "Nom de l’espace" }).fill("café");
  await page.getByRole("button", { name: "Rechercher" }).click();
  await page.getByRole("button", { name: "Rejoindre" }).first().click();
  await expect.element(page.getByRole("button", { name: "Association en cours…" })).toBeDisabled();
  // The first row's button has changed its name by now, so this finds the second row's alone,
  // which must be disabled although nobody clicked it.
  await expect.element(page.getByRole("button", { name: "Rejoindre" })).toBeDisabled();
});
