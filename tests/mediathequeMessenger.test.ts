import { readers } from "@platform/areas/mediatheques/lecteurs/readers";
import { demoAssociationToken } from "@platform/areas/mediatheques/messenger/messenger.demo";
import { demo } from "@platform/core/demo";
import { expect } from "vitest";
import { test } from "./helpers/journey";
import { press } from "./helpers/steps";
import { applicationUrl, phone } from "./helpers/testSettings";

test("a Page is linked and unlinked, and its link in Messenger makes a reader", async ({ application }) => {
  const page = await application.openInEspace("hanta", "/espace/mediatheques/messenger", {
    viewport: phone,
    sousDomaine: "cafe-reseau",
  });
  await press(page, "Connecter une Page Facebook");
  await press(page, "Autoriser");
  await page.getByRole("article").filter({ hasText: "Café Réseau" }).getByText("Choisir cette Page").click();
  await page.getByText("Page connectée").waitFor();
  await page.waitForURL((url) => url.search === "");
  // The address lost its choice of Pages, and not its workspace.
  await page.reload();
  await press(page, "Déconnecter la Page");
  await page.getByText("Aucune Page connectée").waitFor();

  await page.goto(`${applicationUrl}/comptes/mediatheques/association?token=${demoAssociationToken}`);
  await press(page, "Lier mon compte Facebook");
  await press(page, "Associer cette conversation et ouvrir le catalogue");
  await page.waitForURL("**/espace/mediatheques/catalogue-prive");
  await page.getByRole("heading", { level: 1 }).waitFor();
  expect(application.platform.store.acrossEspaces(readers).find({ utilisateurId: demo.hanta })).toMatchObject({
    espaceId: demo.cafe,
    status: "active",
  });
});
