import { expect } from "vitest";
import { test } from "./helpers/journey";
import { press } from "./helpers/steps";
import { apiUrl, applicationUrl, phone } from "./helpers/testSettings";

test("a visitor searches the models, previews one and starts with it", async ({ application }) => {
  const page = await application.openBrowser(phone);
  const pictures: string[] = [];
  page.on("request", (request) => request.resourceType() === "image" && pictures.push(request.url()));
  const link = (name: string) => page.getByRole("link", { name, exact: true });

  await page.goto(`${applicationUrl}/espace/tasmio`);
  await page.getByRole("status", { name: /^\d+ créations de CV, lettres et demandes/ }).waitFor();
  expect(await link("Voir les offres de Épicerie Hanta").getAttribute("href")).toMatch(/^\/emplois\/.+-\d+$/);
  await link("Voir les modèles").click();

  await page.getByRole("status", { name: "23 modèles disponibles" }).waitFor();
  const lastPicture = "/demande/elegant.png";
  await expect.poll(() => pictures.join()).toContain("/cv/elegant.png");
  expect(pictures.join()).not.toContain(lastPicture);
  await page.getByRole("img", { name: "Aperçu du modèle Demande d’emploi Élégant" }).scrollIntoViewIfNeeded();
  await expect.poll(() => pictures.join()).toContain(lastPicture);

  const search = page.getByPlaceholder("Rechercher un CV");
  await search.fill("xyz");
  await page.getByText("Aucun modèle trouvé").waitFor();
  await search.fill("ÉLÉGANT");
  await page.getByRole("status", { name: "3 modèles disponibles", exact: true }).waitFor();
  await press(page, "Ouvrir les filtres");
  await page.getByRole("dialog").getByText("CV", { exact: true }).click();
  await page.keyboard.press("Escape");
  await page.getByRole("status", { name: "1 modèle disponible" }).waitFor();
  await press(page, "Aperçu");

  const sheet = page.locator('[data-document-layout-ready="true"] [data-document-visible-page="0"]');
  const portrait = sheet.locator('img[src^="data:"]');
  await sheet.getByText("Intitulé du poste").waitFor();
  await portrait.waitFor();
  await page.getByLabel("Avec photo").uncheck();
  await expect.poll(() => portrait.count()).toBe(0);
  await page.getByRole("link", { name: /Modèle de CV Timeline/ }).click();
  await page.getByRole("heading", { level: 1, name: "Modèle de CV Timeline" }).waitFor();
  await portrait.waitFor();

  await press(page, "Utiliser ce modèle");
  await page.waitForURL(/\/assistant-cv\/infos/);
  await page.getByRole("textbox", { name: "Nom", exact: true }).fill("Rasoa");
  await expect
    .poll(() => page.evaluate(() => JSON.parse(localStorage.getItem("rorererad_drafts") ?? "[]")))
    .toMatchObject([{ dataCv: { modelCv: "timeline", content: { nom: "Rasoa", photo: "" } } }]);
});

test("without its figures the landing page still leads to a new letter", async ({ application }) => {
  const page = await application.openBrowser();
  await page.route(`${apiUrl}/api/tasmio/public/stats`, (route) => route.abort());
  await page.route(`${apiUrl}/api/rh/**`, (route) => route.abort());
  await page.goto(`${applicationUrl}/espace/tasmio`);
  await page.getByText("Ce chiffre est momentanément indisponible.").waitFor();
  expect(await page.getByText("Ils recrutent sur Brevantil").count()).toBe(0);

  await page.getByRole("link", { name: "Créer un document" }).click();
  await page.locator("h1:focus").waitFor();
  await press(page, "Rédiger ma lettre");
  await page.waitForURL(/\/assistant-document\/lettre\/document/);
});
