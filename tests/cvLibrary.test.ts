import { savedCvs } from "@platform/areas/documents/savedDocuments";
import { demo } from "@platform/core/demo";
import { ownedBy } from "@platform/core/own";
import { now } from "@platform/core/time";
import { expect } from "vitest";
import { sampleCv } from "@/documents/samples/cvSamples";
import { chooseInLibrary, downloadPdf } from "./helpers/documentSteps";
import { test } from "./helpers/journey";
import { field, loadAddress, press } from "./helpers/steps";
import { phone } from "./helpers/testSettings";

const sousDomaine = "cafe-reseau";

test("a long CV is found, downloaded whole and deleted, and the dashboard follows", async ({ application }) => {
  const { modelCv, content, render, layout } = sampleCv("corail", "long");
  const cv = { modelCv, content: { ...content, prenom: "Vola", titre: "" }, render, layout, dateCreation: now() };
  ownedBy(application.platform.store, demo.cafe)(savedCvs).add(cv);
  const title = "CV de Vola Rakotomalala";
  const page = await application.openInEspace("hanta", "/espace/tasmio/documents", { sousDomaine, viewport: phone });
  const titles = () => page.locator("article footer h2").allInnerTexts();

  await page.getByRole("searchbox").fill(" VOLA ");
  await expect.poll(titles).toEqual([title]);
  const pdf = await downloadPdf(page, async () => {
    await chooseInLibrary(page, title, "Télécharger");
    // Would take the card away under the export.
    await page.getByRole("searchbox").fill("vanille");
  });
  expect(pdf.name).toBe("Cv de Rakotomalala.pdf");
  expect(pdf.text, "the end of the last page").toContain("Forumdesexportateurs");
  await expect.poll(titles).toEqual(["Lettre de Hanitra Rakotomalala"]);

  await chooseInLibrary(page, "Lettre de Hanitra Rakotomalala", "Supprimer");
  await press(page, "Supprimer définitivement");
  await page.getByText("Aucun résultat", { exact: true }).waitFor();
  await page.getByRole("searchbox").fill("");
  await chooseInLibrary(page, title, "Supprimer");
  await press(page, "Supprimer définitivement");
  await page.getByText("CV supprimé.").waitFor();
  expect(await titles()).not.toContain(title);

  await press(page, "Modifier Miora Razafy · Agente de transit");
  await expect.poll(() => field(page, "Prénom").inputValue()).toBe("Miora");

  await loadAddress(page, "/espace/dashboard/tasmio");
  await page.getByText("Modèle dominant").waitFor();
  // The demo has five documents and two downloads.
  expect(await page.locator(".metric-card-value").allInnerTexts()).toEqual(["4", "3", "Moderne"]);
});

test("a client order goes from received to delivered, and credits are offered", async ({ application }) => {
  const page = await application.openInEspace("tiana", "/espace/tasmio/prestations", { sousDomaine });
  const form = page.getByRole("form");
  const row = page.getByRole("row").filter({ hasText: "Niry Rasoa" });
  const linkedCv = page.getByRole("checkbox", { name: "Niry · Rasoa" });
  await page.getByRole("row").first().waitFor();
  // A colleague writes the CV meanwhile.
  const { modelCv, content, render, layout } = sampleCv("ats", "short");
  const cv = { modelCv, content: { ...content, prenom: "Niry", nom: "Rasoa" }, render, layout, dateCreation: now() };
  ownedBy(application.platform.store, demo.cafe)(savedCvs).add(cv);

  await press(page, "Nouvelle prestation");
  await form.getByLabel(/^Client/).fill(" Niry Rasoa ");
  // What was typed is there when the form opens again.
  await press(page, "Fermer");
  await press(page, "Nouvelle prestation");
  await form.getByLabel(/^Prestation/).fill("CV en anglais");
  const price = form.getByLabel(/^Prix de vente/);
  await price.fill("12 500");
  await linkedCv.check();
  await page.getByRole("button", { name: "Enregistrer" }).dblclick();
  await row.getByText("Reçue").waitFor();

  for (const status of ["En cours", "Prête", "Livrée"]) {
    await row.getByRole("button", { name: "Modifier" }).click();
    expect([await price.inputValue(), await linkedCv.isChecked()]).toEqual(["12500", true]);
    await form.getByLabel("Statut").click();
    await page.getByRole("option", { name: status }).click();
    await press(page, "Enregistrer");
    await row.getByText(status).waitFor();
  }
  await row.getByText("Clôturée").waitFor();
  await page.getByLabel("Statut").click();
  await page.getByRole("option", { name: "Reçue" }).click();
  await row.waitFor({ state: "detached" });

  await page.getByRole("link", { name: "Crédits", exact: true }).first().click();
  await page.getByRole("heading", { name: "Tarifs TASMIO" }).waitFor();
  const offers = () => page.getByRole("article").allInnerTexts();
  await expect.poll(offers).toEqual([expect.stringMatching(/crédit/i)]);
});
