import { readFile } from "node:fs/promises";
import { read, utils } from "@e965/xlsx";
import { saveGoal } from "@platform/areas/crm/pilotage/goals";
import { firstRevision } from "@platform/areas/crm/revisions";
import { demo } from "@platform/core/demo";
import { ownedBy } from "@platform/core/own";
import { expect } from "vitest";
import pages from "@/modules/crm/pages";
import { test } from "./helpers/journey";
import { follow, press } from "./helpers/steps";
import { testEveryPage } from "./helpers/testEveryPage";

testEveryPage("crm", pages);

test("a goal is set and changed, a rule is switched off, and the contacts are exported", async ({ application }) => {
  const page = await application.openInEspace("hanta", "/espace/crm/objectifs");
  const target = page.getByLabel(/^Chiffre d’affaires cible/);
  const createGoal = async () => {
    await press(page, "Créer un objectif");
    await page.getByLabel(/^Mois de l’objectif/).fill("2099-01");
    for (const owner of [/^Hanta/, "Toute l’équipe"]) {
      await page.getByRole("combobox", { name: "Objectif pour" }).click();
      await page.getByRole("option", { name: owner }).click();
    }
    await target.pressSequentially("2.000.000");
    await press(page, "Enregistrer l’objectif");
  };
  await createGoal();
  await page.getByRole("heading", { name: "janvier 2099" }).waitFor();
  await page.getByRole("row", { name: /Toute l’équipe.*2.000.000.* 0 %/ }).waitFor();
  await createGoal();
  await page.getByText("L’équipe a déjà un objectif pour ce mois.").waitFor();
  await page.getByRole("dialog").getByRole("button", { name: "Fermer", exact: true }).click();
  await press(page, "Modifier");
  expect(await target.inputValue()).toBe("2000000");
  // A colleague changes it meanwhile: the form asks once which amount stays.
  const own = ownedBy(application.platform.store, demo.epicerie);
  saveGoal(own, { period: "2099-01", assigneA: null, targetAmount: 2500, revision: firstRevision });
  await target.fill("3000");
  await press(page, "Enregistrer l’objectif");
  await page.getByText("Quelqu’un a écrit « 2500 »").first().waitFor();
  await press(page, "Enregistrer l’objectif");
  await page.getByRole("row", { name: /Toute l’équipe.*3.000/ }).waitFor();

  await follow(page, "Automatisations");
  await press(page, "Créer la règle");
  const rule = page.getByRole("row", { name: /Relancer ce prospect.*1.440 min/ });
  await rule.getByRole("button", { name: "Désactiver" }).click();
  await rule.getByText("Inactive").waitFor();

  await follow(page, "Rapports");
  const [download] = await Promise.all([page.waitForEvent("download"), press(page, "Contacts (CSV)")]);
  expect(download.suggestedFilename()).toBe("crm-partners.csv");
  const file = await readFile(await download.path());
  expect(file.subarray(0, 3).toString("hex")).toBe("efbbbf");
  const [sheet = {}] = Object.values(read(file).Sheets);
  expect(utils.sheet_to_json(sheet)).toContainEqual(
    expect.objectContaining({ name: "Hôtel Les Jacarandas", type: "Client", tags: "VIP, hôtellerie" }),
  );
});
