import { savedCvs } from "@platform/areas/documents/savedDocuments";
import { demo } from "@platform/core/demo";
import { ownedBy } from "@platform/core/own";
import type { Page } from "playwright";
import { expect } from "vitest";
import pages from "@/cv/pages";
import { downloadPdf, drawSignature, signInToTheCafe } from "./helpers/documentSteps";
import { test } from "./helpers/journey";
import { button, field, loadAddress, press } from "./helpers/steps";
import { testEveryPage } from "./helpers/testEveryPage";
import { apiUrl, applicationUrl, phone } from "./helpers/testSettings";

const sousDomaine = "cafe-reseau";

testEveryPage("tasmio", pages, {
  sousDomaine,
  examples: {
    "/espace/tasmio/apercu/:documentType/:id": "/espace/tasmio/apercu/cv/1",
    "/espace/tasmio/assistant-cv/:step": "/espace/tasmio/assistant-cv/infos?id=1",
    "/espace/tasmio/assistant-document/:type/:step": "/espace/tasmio/assistant-document/lettre/redaction?id=1",
    "/espace/tasmio/models/:modelId/apercu": "/espace/tasmio/models/moderne/apercu",
    "/espace/tasmio/postuler/:id": "/espace/tasmio/postuler/2",
  },
});

const sheets = (page: Page) => page.locator("[data-document-visible-page]");

/** The heavy editors whose code the page has requested so far. */
const loadedEditors = async (page: Page) => {
  const files = await page.evaluate(() => performance.getEntriesByType("resource").map(({ name }) => name));
  return ["ModalEditionPhoto", "CvRichTextEditor", "SignatureStudio"].filter((name) => files.join().includes(name));
};

const askForPdf = async (page: Page) => {
  await press(page, "Télécharger");
  await press(page, "Télécharger tel quel");
};

const download = (page: Page) => downloadPdf(page, () => askForPdf(page));

test("a visitor writes a CV on a phone, signs in for its PDF, and loses nothing", async ({ application }) => {
  const page = await application.openBrowser(phone);
  await page.goto(`${applicationUrl}/espace/tasmio/assistant-cv/infos`);
  // With the space that a phone's keyboard leaves.
  await field(page, "Nom").fill("Rasoa ");
  await page.waitForURL(/localId=/);
  await page.keyboard.type("Be ");
  await field(page, "Prénom").fill("Voahangy");
  expect(await loadedEditors(page)).toEqual([]);
  await page.locator("input[type=file]").setInputFiles({
    name: "portrait.png",
    mimeType: "image/png",
    buffer: await page.screenshot(),
  });
  await press(page, "Valider l’image");
  await page.locator("img[src^='data:image/jpeg']").waitFor();
  await press(page, "+ Date de naissance");
  const birthDate = page.getByLabel("Date de naissance", { exact: true });
  // "90" for the year.
  await birthDate.fill("0090-05-17");
  await press(page, "Suivant");
  await page.getByText("quatre chiffres").waitFor();
  await birthDate.fill("1990-05-17");
  await press(page, "Suivant");
  await press(page, "Créer mon profil");
  await field(page, "Profil").pressSequentially("Vendeuse souriante");
  expect(await loadedEditors(page)).toEqual(["ModalEditionPhoto", "CvRichTextEditor"]);
  await press(page, "Suivant");
  await press(page, "Je n’ai pas de diplôme à ajouter");
  await press(page, "Ajouter une expérience");
  await field(page, "Poste").fill("Caissière");
  await press(page, "Suivant");
  await press(page, "Je n’ai pas de formation à ajouter");
  await press(page, "Compléter plus tard");
  await press(page, "Ne pas préciser");
  await press(page, "Personnalisation et aperçu");

  await press(page, "Afficher l’aperçu");
  await sheets(page).getByText("Caissière").click();
  await field(page, "Employeur").fill("Bazar ");
  // The phone is turned while one types.
  await page.setViewportSize({ width: phone.height, height: phone.width });
  await page.getByRole("group", { name: "Zoom aperçu CV" }).waitFor();
  await page.keyboard.type("Be");
  await page.setViewportSize(phone);
  await askForPdf(page);

  await signInToTheCafe(page);
  await page.waitForURL(/\/espace\/tasmio\/apercu\/cv\/\d+$/);
  expect(await page.evaluate(() => localStorage.getItem("rorererad_drafts"))).not.toContain("Voahangy");

  // The tools are on screen, so the download must bring up the pages itself.
  await page.getByRole("meter", { name: "Score CV" }).waitFor();
  const { name, text, hasPicture } = await download(page);
  expect({ name, hasPicture }).toEqual({ name: "Cv de Rasoa Be.pdf", hasPicture: true });
  for (const words of [/Voahangy/i, /Vendeusesouriante/, /Caissière/i, /BazarBe/]) expect(text).toMatch(words);
});

test("a saved CV is signed, styled and corrected on a desk, then downloaded", async ({ application }) => {
  const page = await application.openInEspace("hanta", "/espace/tasmio/assistant-cv/infos?id=1", { sousDomaine });
  await press(page, "Bas de page et signature");
  await field(page, "Texte du bas de page").waitFor();
  expect(await loadedEditors(page)).not.toContain("SignatureStudio");
  await drawSignature(page);
  expect(await loadedEditors(page)).toContain("SignatureStudio");
  await page.getByRole("dialog").waitFor({ state: "detached" });
  await press(page, "Styles & mise en page");
  await sheets(page).getByAltText("Signature").waitFor();

  await page.getByRole("article").filter({ hasText: "Moderne" }).getByText("Utiliser ce modèle").click();
  await press(page, "Appliquer");
  await press(page, "Utiliser la couleur #A52348");
  await press(page, /^Style Couleurs/);
  await page.getByRole("region", { name: "Police des paragraphes" }).getByTitle("Nunito").click();
  await field(page, "Interligne valeur").fill("1,5");
  await page.keyboard.press("Enter");
  await press(page, /^Formats/);
  await page
    .getByTitle(/^Sélectionner \d+\/\d+\/\d{4}$/)
    .first()
    .click();
  await press(page, /^Organisation/);
  await page
    .locator("[data-section-key=profil]")
    .getByRole("button", { name: /^Déplacer la section/ })
    .hover();
  const { x = 0, y = 0, height = 0 } = (await page.locator("[data-section-key=experiences]").boundingBox()) ?? {};
  await page.mouse.down();
  await page.mouse.move(x + 40, y + height / 2, { steps: 8 });
  await page.mouse.up();

  const jobs = page.locator("[data-section-key=experiences] [data-dnd-role=child-item]").getByRole("button");
  await jobs.first().press("Space");
  await page.getByText(/^Déplacement de « /).waitFor({ state: "attached" });
  await page.keyboard.press("ArrowDown");
  await page.getByText(/^Sur « /).waitFor({ state: "attached" });
  await page.keyboard.press("Space");
  await expect.poll(() => jobs.nth(1).evaluate((handle) => handle.matches(":focus"))).toBe(true);

  await sheets(page).getByText("Chargée des achats").click();
  await field(page, "Poste").fill("Acheteuse principale");
  await sheets(page).locator(".document-section-item[data-section=profil]").click();
  await press(page, "Générer avec l’IA");
  await page
    .getByRole("button", { name: /Utiliser ce profil/ })
    .first()
    .click();
  const profile = await field(page, "Profil").innerText();
  await press(page, "Retour");

  // The CV has no "Qualités" section yet: the check must switch it on.
  const score = async () => Number(await page.getByRole("meter", { name: "Score CV" }).getAttribute("aria-valuenow"));
  const scoreBefore = await score();
  const check = page.getByRole("button", { name: /Ajouter deux qualités/ });
  await expect.poll(async () => (await check.isVisible()) || press(page, "Conseil suivant")).toBe(true);
  await check.click();
  await field(page, "Qualité 1").fill("Ponctualité");
  await press(page, "Retour");
  await expect.poll(score).toBeGreaterThan(scoreBefore);

  // Once the item on show is removed the others are listed: the next one in its place would seem to be the same.
  await sheets(page).getByText("Licence en gestion").click();
  await press(page, "Supprimer Diplôme 2");
  await button(page, "Diplôme 1").waitFor();

  // A pane has room for the tools or for the pages, and the download brings up the pages itself.
  await press(page, "Vue scindée");
  await press(page, "Afficher l’aperçu");

  // A CV that can't be saved is not downloaded, and the next try has it all.
  const saves = `${apiUrl}/api/tasmio/modification_cv/1`;
  await page.route(saves, (route) => route.fulfill({ status: 500 }));
  await sheets(page).getByText("Négociation", { exact: true }).click();
  await field(page, "Compétence 3").fill("Achats groupés");
  await askForPdf(page);
  await page.getByText(/^Le CV n’a pas été téléchargé/).waitFor();
  await page.unroute(saves);

  await application.loseNextAnswer(page, (request) => request.url().includes("/telechargement/pdf/"));
  const { text } = await download(page);
  for (const words of ["Acheteuseprincipale", "Ponctualité", "Achatsgroupés", "03/2021"]) expect(text).toContain(words);
  expect(text.indexOf(profile.replace(/\s/g, ""))).toBeGreaterThan(text.indexOf("Acheteuseprincipale"));
  expect(ownedBy(application.platform.store, demo.cafe)(savedCvs).require(1)).toMatchObject({
    modelCv: "moderne",
    content: { signatureImage: expect.stringMatching(/^tasmio\//), qualites: ["Ponctualité"] },
    render: {
      couleurCv: "#A52348",
      typography: { fontFamily: expect.stringContaining("Nunito") },
      spacing: { lineHeight: 1.5 },
    },
  });
});

test("a new CV survives a lost answer, then is edited in two panes at once", async ({ application }) => {
  const cvs = ownedBy(application.platform.store, demo.cafe)(savedCvs);
  const countBefore = cvs.all().length;
  const editor = "/espace/tasmio/assistant-cv";
  const page = await application.openInEspace("hanta", `${editor}/infos`, { sousDomaine });
  await application.loseNextAnswer(page, (request) => request.url().endsWith("/enregistrement_cv"));
  await field(page, "Nom").fill("Ra");
  await page
    .getByText(/^Modifications non enregistrées/)
    .first()
    .waitFor();
  await page.keyboard.type("be");
  await page.waitForURL(/\?id=/);
  await expect.poll(() => cvs.all().slice(countBefore)).toMatchObject([{ content: { nom: "Rabe" } }]);

  const id = new URL(page.url()).searchParams.get("id");
  const panes = { split: "3", "split-left": `${editor}/infos?id=${id}`, "split-right": `${editor}/profil?id=${id}` };
  await loadAddress(page, `?${new URLSearchParams(panes)}`);
  await field(page, "Prénom").fill("Soa");
  await field(page, "Profil").pressSequentially("Vendeuse");
  await expect
    .poll(() => cvs.require(id).content)
    .toMatchObject({ nom: "Rabe", prenom: "Soa", profil: "<p>Vendeuse</p>" });
});
