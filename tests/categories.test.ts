import { expect } from "vitest";
import { test } from "./helpers/journey";
import { phone } from "./helpers/testSettings";

test("a category is created, edited and archived", async ({ application }) => {
  const page = await application.openInEspace("hanta", "/espace/inventaire/categories", { viewport: phone });
  const dialog = page.getByRole("dialog");
  const save = dialog.getByRole("button", { name: "Enregistrer" });
  const rowOf = (code: string) => page.locator("tbody tr").filter({ hasText: code });
  const openMenu = (name: string) =>
    page.getByRole("button", { name: `Actions sur la catégorie ${name}`, exact: true }).click();
  const menuItem = (name: string) => page.getByRole("menuitem", { name });

  await page.getByRole("button", { name: "Nouvelle catégorie" }).click();
  await dialog.getByLabel(/^Nom/).fill("Confitures");
  for (const [code, refusal] of [
    ["confitures", "Saisissez 1 à 64 majuscules"],
    ["EPICERIE", "Une autre catégorie porte déjà ce code."],
  ] as const) {
    await dialog.getByLabel(/^Code/).fill(code);
    await save.click();
    await dialog.getByText(refusal).waitFor();
  }
  await dialog.getByLabel(/^Code/).fill(" CONFITURES_1 ");
  await dialog.getByLabel("Catégorie parente").click();
  await page.getByRole("option", { name: "Alimentation" }).click();
  await save.click();
  await page.getByText("Catégorie ajoutée.").waitFor();
  await rowOf("CONFITURES_1").getByText("Alimentation").waitFor();

  await openMenu("Alimentation");
  await menuItem("Modifier").click();
  await dialog.getByLabel("Catégorie parente").click();
  await page.getByRole("option", { name: "Aucune catégorie parente" }).waitFor();
  expect(await page.getByRole("option", { name: /Alimentation|Confitures/ }).count()).toBe(0);
  await page.keyboard.press("Escape");
  await dialog.getByRole("button", { name: "Fermer" }).click();

  await openMenu("Confitures");
  await menuItem("Modifier").click();
  await dialog.getByLabel(/^Nom/).fill("Confitures et miels");
  await dialog.getByLabel("Catégorie parente").click();
  await page.getByRole("option", { name: "Aucune catégorie parente" }).click();
  await save.click();
  await openMenu("Confitures et miels");
  await menuItem("Archiver").click();
  await page.getByRole("button", { name: "Archiver la catégorie" }).click();
  await rowOf("CONFITURES_1").getByText("Archivée").waitFor();
  expect(await rowOf("CONFITURES_1").innerText()).not.toContain("Alimentation");

  await openMenu("Confitures et miels");
  expect(await menuItem("Archiver").isDisabled()).toBe(true);
  await expect.poll(() => menuItem("Modifier").isDisabled()).toBe(false);
  await page.keyboard.press("Escape");
  await page.locator("tbody tr").filter({ hasText: "Système" }).first().getByRole("button").click();
  expect([await menuItem("Modifier").isDisabled(), await menuItem("Archiver").isDisabled()]).toEqual([true, true]);
});
