import { savedLetters } from "@platform/areas/documents/savedDocuments";
import { creditEntriesOf } from "@platform/areas/workspace/espaceBilling";
import { demo } from "@platform/core/demo";
import { ownedBy } from "@platform/core/own";
import type { Page } from "playwright";
import { expect, vi } from "vitest";
import { downloadPdf, drawSignature, signInToTheCafe } from "./helpers/documentSteps";
import { test } from "./helpers/journey";
import { field, follow, press } from "./helpers/steps";
import { applicationUrl, phone } from "./helpers/testSettings";

const editor = "/espace/tasmio/assistant-document";

const sign = async (page: Page) => {
  await press(page, /^Signature Image/);
  await drawSignature(page);
  await press(page, "Valider l’image");
};

/** The CV of somebody else who has used the same computer. */
const cvDraft = {
  id: "local-1",
  dataCv: { content: { prenom: "Fanja", nom: "Randria", ville: "Antsirabe" }, render: {}, layout: {} },
  dateCreation: "",
  dateModification: "",
};

test("a visitor writes and signs a letter on a phone, then signs in for its PDF", async ({ application }) => {
  const page = await application.openBrowser(phone);
  await page.addInitScript((drafts) => localStorage.setItem("rorererad_drafts", drafts), JSON.stringify([cvDraft]));
  await page.goto(`${applicationUrl}${editor}/lettre/redaction`);
  await field(page, "Titre du document").fill("Ma candidature");
  await press(page, "Section suivante");
  await field(page, "Nom complet").waitFor();
  await page.goBack();
  // The step of a letter that exists by now, not the start of a second one.
  await page.reload();
  await press(page, "Section suivante");
  expect(await field(page, "Nom complet").inputValue()).toBe("");
  await field(page, "Nom complet").fill("Voahangy Rasoa");
  await field(page, "Ville").fill("Toamasina");
  const date = page.getByLabel("Date");
  expect(await date.inputValue()).toMatch(/^\d{4}-\d\d-\d\d$/);
  await date.fill("2026-03-01");
  await press(page, "Section suivante");
  await field(page, "Entreprise").fill("Bazar Be");
  await press(page, "Section suivante");
  await page.getByText("L’assistance IA est disponible").waitFor();
  await field(page, "Introduction").fill("Vendeuse depuis cinq ans");
  await page.reload();
  await press(page, "Personnaliser et prévisualiser");

  await sign(page);
  await page.getByRole("dialog").waitFor({ state: "detached" });
  await press(page, "Afficher l’aperçu");
  await page.locator("[data-document-visible-page]").getByText("Bazar Be").click();
  await field(page, "Adresse").fill("Tanambao");
  await press(page, "Télécharger");
  await signInToTheCafe(page);
  await page.waitForURL(/\/apercu\/lettre\/\d+$/);

  const { text, hasPicture } = await downloadPdf(page);
  expect(hasPicture).toBe(true);
  expect(text).toMatch(
    /Macandidature.*VoahangyRasoa.*BazarBeTanambao.*Toamasina,le1ermars2026.*Vendeusedepuiscinqans.*VoahangyRasoa/,
  );
});

test("a job request is drafted from a CV, reworded, styled, signed and downloaded", async ({ application }) => {
  const own = ownedBy(application.platform.store, demo.cafe);
  const setAssistant = (state: string) =>
    fetch(`${application.platform.url}/assistant`, { method: "POST", body: new URLSearchParams({ state }) });
  const page = await application.openInEspace("hanta", `${editor}/demande/document?cvId=1`, {
    sousDomaine: "cafe-reseau",
  });

  await press(page, "Section suivante");
  await page.getByText("Indiquez le poste, le stage ou l’alternance").waitFor();
  await field(page, "Poste, stage ou alternance recherché").fill("Acheteuse");
  await follow(page, "Modèles");
  await press(page, "Rester");
  vi.spyOn(console, "error").mockImplementationOnce(() => {});
  await setAssistant("down");
  await press(page, "Section suivante");
  await page.getByText("L’assistance rédactionnelle est indisponible").waitFor();
  await press(page, "Section suivante");
  expect(await field(page, "Nom complet").inputValue()).toBe("Hanitra Rakotomalala");
  await setAssistant("up");
  await page.goBack();
  await application.loseNextAnswer(page, (request) => request.url().endsWith("/generate"));
  await press(page, "Rédiger la demande d’emploi avec l’IA");
  await page.getByText("la même demande ne sera pas débitée deux fois").waitFor();
  await press(page, "Rédiger la demande d’emploi avec l’IA");

  const help = page.getByRole("region", { name: "Assistance IA : Conclusion" });
  await field(page, "Conclusion").fill("Je souhaite vous rencontrer.");
  await help.getByRole("button", { name: "Proposer un texte" }).click();
  await help.getByRole("button", { name: "Appliquer cette proposition" }).click();
  await page.goBack();
  await press(page, "Rédiger la demande d’emploi avec l’IA");
  await press(page, "Annuler");
  await press(page, "Styles & mise en page");

  await press(page, /^Style Couleurs/);
  await field(page, "Taille du texte valeur").fill("14");
  await press(page, /^Modèles Templates/);
  await press(page, "Utiliser ce modèle : Exécutif");
  await press(page, "Utiliser la couleur #0f766e");
  await page.route("**/upload_photo", (route) => route.fulfill({ status: 413 }), { times: 1 });
  await sign(page);
  await page.getByText("L’import de la signature a échoué (413).").first().waitFor();
  await press(page, "Valider l’image");
  await page.getByRole("dialog").waitFor({ state: "detached" });

  const { text, hasPicture } = await downloadPdf(page);
  expect(hasPicture).toBe(true);
  expect(text).toMatch(/Acheteuse.*Responsablelogistique.*Jedésirevousrencontrer/);
  expect(own(savedLetters).where({ type: "demande" })).toMatchObject([
    { modele: "executif", apparence: { couleurPrincipale: "#0f766e", tailleTexte: 11 } },
  ]);
  const spent = creditEntriesOf(own, "ia").filter(({ entryType }) => entryType === "debit");
  expect(spent.map(({ reason }) => reason)).toEqual(["Rédaction depuis un CV", "Suggestion pour un document"]);
});
