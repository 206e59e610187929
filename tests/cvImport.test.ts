import { savedCvs, savedLetters } from "@platform/areas/documents/savedDocuments";
import { demo } from "@platform/core/demo";
import { ownedBy } from "@platform/core/own";
import type { Page } from "playwright";
import { expect } from "vitest";
import { pendingApplicationTypeKey } from "@/cv/records/pendingApplicationType";
import { chooseInLibrary, downloadPdf, signInToTheCafe } from "./helpers/documentSteps";
import { printPaper } from "./helpers/files/papers";
import { holdReading } from "./helpers/holdReading";
import { test } from "./helpers/journey";
import { field, follow, loadAddress, press } from "./helpers/steps";
import { applicationUrl, phone } from "./helpers/testSettings";

const importPath = "/espace/tasmio/importation-cv";

const letter = [
  "Lova Rabe",
  "lova@exemple.mg",
  "Monsieur Andry Rakoto",
  "Sava Export",
  "Sambava, le 3 mars 2026",
  "Objet : Poste de comptable",
  "Monsieur,",
  "Je souhaite rejoindre votre équipe.",
  "Veuillez agréer mes salutations.",
];

const launch = async (page: Page, name: string, buffer: Buffer) => {
  await page.locator("input[type=file]:enabled").setInputFiles({ name, mimeType: "application/pdf", buffer });
  await press(page, "Lancez l’importation");
};

const printLines = (page: Page, lines: string[]) =>
  printPaper(page.context().browser() ?? expect.fail("No browser"), [lines]);

/** From the next load on, the realtime connection breaks just as the first result comes; later ones come twice. */
const loseFirstResult = async (page: Page) => {
  const connection = { wasLost: false };
  await page.routeWebSocket(/socket\.io/, (socket) =>
    socket.connectToServer().onMessage((message) => {
      if (!message.includes("tasmio:import:result")) return socket.send(message);
      if (connection.wasLost) return [message, message].map((copy) => socket.send(copy));
      connection.wasLost = true;
      return socket.close();
    }),
  );
  return connection;
};

test("a member imports a downloaded CV through a reload, a lost connection and a lost answer, and leaves a letter to the background", async ({
  application,
}) => {
  const own = ownedBy(application.platform.store, demo.cafe);
  const cvsBefore = own(savedCvs).all().length;
  const page = await application.openInEspace("hanta", "/kit/documents?model=moderne&sample=short", {
    sousDomaine: "cafe-reseau",
  });
  const open = (path: string) => loadAddress(page, path);
  const { bytes } = await downloadPdf(page, () => press(page, "Télécharger le PDF"));

  await open(importPath);
  await launch(page, "vide.pdf", Buffer.alloc(0));
  await page.getByRole("button", { name: "Relancer l’importation" }).waitFor();
  expect(await page.getByRole("dialog").getByRole("alert").innerText()).toBe("Ce fichier est vide.");
  await press(page, "Retour au formulaire");

  const readCv = holdReading();
  await application.loseNextAnswer(page, (request) => request.url().endsWith("/enregistrement_cv"));
  await launch(page, "cv.pdf", bytes);
  await page.getByRole("button", { name: "M’avertir quand ce sera fini" }).waitFor();
  const connection = await loseFirstResult(page);
  // A workspace that is slow to load must not be taken for none, which would give the import up.
  await page.route("**/espaces/bootstrap", (route) => setTimeout(() => route.fallback(), 2000), { times: 1 });
  await page.reload();
  await page.getByText("Assistant d’importation · reprise").waitFor();
  readCv();
  await page.getByRole("button", { name: "Réessayer la création du document" }).waitFor();
  await page.reload();
  await page.waitForURL(/assistant-cv\/infos\?id=\d+/);
  expect(connection.wasLost).toBe(true);
  await expect.poll(() => field(page, "Nom").inputValue()).toBe("Rakotomalala");
  expect(own(savedCvs).all().slice(cvsBefore)).toMatchObject([
    {
      content: {
        prenom: "Hanitra",
        email: "hanitra.r@exemple.mg",
        telephones: ["+261 34 12 345 67"],
        adresse: "Lot II M 45, Analamahitsy",
        ville: "Antananarivo",
        experiences: [{ lieu: "Épices de l’Est", finAujourdHui: true }, { titre: "Chargée des achats" }],
        diplomes: [{ titre: "Master en logistique" }, { finAnnee: "2014" }],
        centreInterets: ["Randonnée", "Chant choral"],
      },
    },
  ]);

  await open(`${importPath}?kind=lettre`);
  const readLetter = holdReading();
  await launch(page, "Lettre Rabe.pdf", await printLines(page, letter));
  await press(page, "M’avertir quand ce sera fini");
  const status = page.getByRole("button", { name: "Afficher la progression de l’importation" });
  await status.waitFor();
  readLetter();
  await status.waitFor({ state: "detached" });
  expect(own(savedLetters).where({ titre: "Lettre Rabe" })).toMatchObject([
    { contenu: { expediteurNom: "Lova Rabe", destinataireEntreprise: "Sava Export", objet: "Poste de comptable" } },
  ]);
  await open("/espace/tasmio/documents");
  await page.getByRole("button", { name: "Modifier Lettre de Lova Rabe" }).waitFor();

  const { text } = await downloadPdf(page, () => chooseInLibrary(page, "Hanitra Rakotomalala", "Télécharger"));
  expect(text).toContain("hanitra.r@exemple.mg");
  await chooseInLibrary(page, "Hanitra Rakotomalala", "Supprimer");
  await press(page, "Supprimer définitivement");
  await page.getByText("CV supprimé.").waitFor();
  expect(own(savedCvs).all().at(-1)?.id).toBe(cvsBefore);
});

test("a visitor is asked for the file again after a reload, then gets drafts that are found after sign-in too", async ({
  application,
}) => {
  const page = await application.openBrowser(phone);
  await page.goto(`${applicationUrl}${importPath}?kind=cv&nextDocumentType=lettre`);
  const cv = await printLines(page, ["Lova RABE", "lova@exemple.mg", "Compétences", "Paie, Fiscalité"]);

  await page.route(/import\/public/, (route) => route.abort(), { times: 1 });
  await launch(page, "abime.pdf", Buffer.from("%PDF-1.7"));
  await press(page, "Relancer l’importation");
  await page.getByText("Ce fichier est endommagé et n’a pas pu être lu.").waitFor();
  await press(page, "Retour au formulaire");

  const read = holdReading();
  await Promise.all([page.waitForResponse(/import\/public/), launch(page, "cv.pdf", cv)]);
  await page.getByText("Veuillez attendre la fin de l’importation.").waitFor();
  await page.reload();
  read();
  await press(page, "Relancer l’importation");
  await page.getByText("Le fichier source n’est pas conservé dans le navigateur.").waitFor();

  await launch(page, "cv.pdf", cv);
  await page.waitForURL(/assistant-cv\/infos\?localId=local-/);
  await expect.poll(() => field(page, "Prénom").inputValue()).toBe("Lova");
  expect(await page.evaluate((key) => sessionStorage.getItem(key), pendingApplicationTypeKey)).toBeNull();

  await page.goto(`${applicationUrl}${importPath}?kind=demande`);
  await launch(page, "demande.pdf", await printLines(page, letter));
  await page.waitForURL(/assistant-document\/demande\/document\?localId=local-document-/);
  await press(page, "Section suivante");
  expect(await field(page, "Nom complet").inputValue()).toBe("Lova Rabe");
  expect(await page.getByLabel("Date").inputValue()).toBe("2026-03-03");

  const titles = () => page.locator("article footer h2").allInnerTexts();
  const drafts = ["Demande de Lova Rabe", "CV de Lova RABE"];
  await page.goto(`${applicationUrl}/espace/tasmio/documents`);
  await expect.poll(titles).toEqual(drafts);
  await follow(page, "Se connecter");
  await signInToTheCafe(page);
  await page.waitForURL(/\/espace\/tasmio\/documents$/);
  await expect.poll(titles).toEqual(expect.arrayContaining(drafts));
  await press(page, /^Modifier Demande de Lova Rabe/);
  await press(page, "Oui, le déplacer");
  await page.waitForURL(/assistant-document\/demande\/document\?id=\d+$/);
  expect(ownedBy(application.platform.store, demo.cafe)(savedLetters).where({ type: "demande" })).toMatchObject([
    { titre: "demande" },
  ]);
});
