import { setModuleAvailability } from "@platform/core/modules";
import { expect } from "vitest";
import pages from "@/business/inventaire/pages";
import { test } from "./helpers/journey";
import { testEveryPage } from "./helpers/testEveryPage";
import { phone } from "./helpers/testSettings";

testEveryPage("inventaire", pages);

test("a warehouse is created, renamed and archived", async ({ application }) => {
  const page = await application.openInEspace("hanta", "/espace/inventaire/depots", { viewport: phone });
  const save = page.getByRole("button", { name: "Enregistrer" });

  await page.getByRole("button", { name: "Nouveau dépôt" }).click();
  await page.getByLabel(/^Nom/).fill("Cave");
  await save.click();
  await page.getByText("Sélectionnez le lieu physique du dépôt.").waitFor();
  expect(await page.getByLabel(/^Nom/).inputValue()).toBe("Cave");
  await page.getByLabel(/^Lieu physique du dépôt/).click();
  await page.getByRole("option", { name: /Boutique d’Analakely/ }).click();
  await save.dblclick();
  await page.getByText("Dépôt ajouté.").waitFor();

  const card = page.getByRole("article").filter({ hasText: "Cave" });
  await card.getByRole("button", { name: "Modifier" }).click();
  await page.getByLabel(/^Nom/).fill("Cave à vins");
  await save.click();
  await card.getByRole("button", { name: "Actions sur le dépôt Cave à vins" }).click();
  await page.getByRole("menuitem", { name: "Archiver" }).click();
  await page.getByRole("button", { name: "Archiver le dépôt" }).click();
  await card.getByText("Archivé").waitFor();
});

test("a maintenance keeps the open form for later, and cancels a confirmation", async ({ application }) => {
  const page = await application.openInEspace("hanta", "/espace/inventaire/depots");
  const passMaintenance = async () => {
    setModuleAvailability(application.platform, "inventaire", { maintenance: true });
    await page.getByText("est en maintenance").first().waitFor();
    await expect.poll(() => page.getByRole("dialog").count()).toBe(0);
    setModuleAvailability(application.platform, "inventaire", { maintenance: false });
    await page.getByText("Dépôt principal", { exact: true }).waitFor();
  };

  await page.getByRole("button", { name: "Nouveau dépôt" }).click();
  await page.getByLabel(/^Nom/).fill("Cave");
  await passMaintenance();
  expect(await page.getByLabel(/^Nom/).inputValue()).toBe("Cave");
  await page.getByRole("button", { name: "Fermer" }).click();

  await page.getByRole("button", { name: "Actions sur le dépôt Dépôt principal" }).click();
  await page.getByRole("menuitem", { name: "Archiver" }).click();
  await page.getByRole("button", { name: "Archiver le dépôt" }).waitFor();
  await passMaintenance();
  expect(await page.getByRole("dialog").count()).toBe(0);
});

test("a warehouse's products are searched, under totals that count them all", async ({ application }) => {
  const page = await application.openInEspace("hanta", "/espace/inventaire/depots");
  await page.getByRole("button", { name: "Dépôt principal", exact: true }).click();
  const total = page.getByText("Stock total").locator("..");
  const totalOfAll = await total.innerText();

  await page.getByRole("searchbox").fill(" riz-mak-5 ");
  await expect.poll(() => page.locator("tbody tr").allInnerTexts()).toEqual([expect.stringContaining("Riz Makalioka")]);
  expect(await total.innerText()).toBe(totalOfAll);
});

test.for(["99", "..%2Fmoves"])("the address of warehouse %s says that there is none", async (id, { application }) => {
  const page = await application.openInEspace("hanta", `/espace/inventaire/depots/${id}`);
  await page.getByText("Ce dépôt n’existe pas").waitFor();
});
