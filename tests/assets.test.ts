/*
 * Follows one asset through its life in the browser, from registration and repairs to transfer,
 * override, scan and sale, and checks that the fleet's totals move with it. A second test reads
 * the register in a role without writing rights, and a shared helper visits the module's pages.
 * The camera is fed from a film file in a temporary folder: it must exist before the browser
 * starts, and is overwritten with the asset's QR code just before the scanner is opened.
 */
import { mkdtempSync, readFileSync, rmSync, writeFileSync } from "node:fs";
import { tmpdir } from "node:os";
import { join } from "node:path";
import type { Locator, Page } from "playwright";
import { afterAll, beforeAll, expect } from "vitest";
import pages from "@/modules/assets/pages";
import { clipOfPicture, clipSize } from "./helpers/files/drawCodeClip";
import { test } from "./helpers/journey";
import { button, field, loadAddress, press } from "./helpers/steps";
import { testEveryPage } from "./helpers/testEveryPage";
import { phone } from "./helpers/testSettings";

/**
 * A fresh folder for each run keeps parallel runs from overwriting each other's film.
 */
const folder = mkdtempSync(join(tmpdir(), "brevantil-camera-"));
const clip = join(folder, "label.y4m");

// The camera needs a film when the browser starts, and reads it again each time it is opened.
beforeAll(() => writeFileSync(clip, clipOfPicture(Buffer.alloc(clipSize.width * clipSize.height))));
// Runs after the tests, since the browser reads the film again whenever the camera opens.
afterAll(() => rmSync(folder, { recursive: true }));

// The flags replace the camera with a simulated one, grant access without a prompt and name the
// film it plays. They are launch options, so they hold for the browsers of this file's tests and
// cannot change during one; only the film's content can.
test.override({
  chromium: {
    args: [
      "--use-fake-device-for-media-stream",
      "--use-fake-ui-for-media-stream",
      `--use-file-for-fake-video-capture=${clip}`,
    ],
  },
});

// Gives each page pattern an address that exists by putting the asset "vitrine" in place of ":id";
// a pattern without it stands for itself.
testEveryPage("assets", pages, {
  examples: Object.fromEntries(Object.keys(pages).map((pattern) => [pattern, pattern.replace(":id", "vitrine")])),
});

/**
 * Draws the picture in the middle of a white frame of the film's size, reduces it to one grey byte
 * per pixel and writes the film anew. Call it before the scanner opens, because the camera picks
 * up the file at that moment.
 */
const holdBeforeCamera = async (picture: Locator) => {
  // This function runs in the browser and cannot see variables of the test, so the size is handed
  // over as an argument.
  const greys = await picture.evaluate(async (image: HTMLImageElement, { width, height }) => {
    await image.decode();
    const context = new OffscreenCanvas(width, height).getContext("2d");
    if (!context) throw new Error("No canvas.");
    // A new canvas is transparent and its pixels read as black; the white gives the code the light
    // border a reader needs.
    context.fillStyle = "white";
    context.fillRect(0, 0, width, height);
    // Centres a square of 300 pixels: in a frame 640 wide, 170 would remain on either side.
    context.drawImage(image, (width - 300) / 2, (height - 300) / 2, 300, 300);
    // Pixels come as four bytes, red first. In a black and white picture the red equals the grey,
    // so bytes 0, 4, 8 and so on are enough.
    const reds = context.getImageData(0, 0, width, height).data.filter((_, index) => index % 4 === 0);
    // The bytes travel back as base64 text. Each is at most 255, which btoa requires of its
    // characters.
    return btoa(Array.from(reds, (grey) => String.fromCharCode(grey)).join(""));
  }, clipSize);
  writeFileSync(clip, clipOfPicture(Buffer.from(greys, "base64")));
};

const choose = async (page: Page, select: RegExp, option: string | RegExp) => {
  await page.getByRole("combobox", { name: select }).click();
  await page.getByRole("option", { name: option }).click();
};

const openTab = (page: Page, name: string) =>
  page.getByRole("navigation", { name: "Détail de l’asset" }).getByRole("link", { name }).click();

/** As a hand-held scanner does, which ends each code with Enter. */
const scanInto = async (input: Locator, code: string) => {
  await input.fill(code);
  await input.press("Enter");
};

/** Submits the open dialog, and waits until it has closed. */
const submit = async (page: Page, name: string) => {
  await page.getByRole("dialog").getByRole("button", { name, exact: true }).click();
  await page.getByRole("dialog").waitFor({ state: "detached" });
};

/** The amount that stands under a label. */
const amountOf = async (page: Page, label: string) => {
  // Accepts both layouts in which the pages show figures, and matches the label in full so that a
  // longer one is not taken.
  const figure = page.locator("dl > div, .metric-card").filter({ has: page.getByText(label, { exact: true }) });
  // Keeps digits alone, so "2 000 000" with any kind of space gives 2000000. A minus sign or
  // decimal comma is lost as well, which limits this to whole, positive amounts; text without
  // digits gives 0.
  return Number((await figure.locator("dd, strong").first().innerText()).replace(/\D/g, ""));
};

/**
 * Reads again until the amount fits, since figures may arrive after the page. The label is the
 * message, to tell which figure failed.
 */
const expectAmount = (page: Page, label: string, amount: number) =>
  expect.poll(() => amountOf(page, label), { message: label }).toBe(amount);

test("an asset is registered, lives its life, and is found again by its QR code", async ({ application }) => {
  const page = await application.openInEspace("hanta", "/espace/assets/dashboard", { viewport: phone });
  const dialog = page.getByRole("dialog");
  // The fleet already has a value, so the later checks compare with this starting figure instead
  // of a fixed sum.
  const fleetValue = await amountOf(page, "Valeur actuelle");

  await loadAddress(page, "/espace/assets/reparations");
  const fleetRepairs = await amountOf(page, "Coût total");

  await loadAddress(page, "/espace/assets");
  await press(page, "Enregistrer un asset");
  await page.getByLabel("Nom asset").fill("Machine à glaçons");
  await choose(page, /^Type/, /froid/i);
  await page.getByLabel("Date d’achat").fill("2024-03-05");
  await page.getByLabel(/Prix d’achat/).fill("2000000");
  // The Enter of the scanner must not send the form, as the brand is still to be filled in.
  await scanInto(field(page, "Numéro série"), "MG-2201");
  await page.getByLabel("Marque").fill("Froid Sud");
  await submit(page, "Créer l’asset");
  await expectAmount(page, "TCO", 2_000_000);

  await press(page, "Réparer");
  await press(page, "Nouvelle réparation");
  await dialog.getByLabel("Panne").fill("Pompe bloquée");
  await dialog.getByLabel("Coût").fill("30000");
  await dialog.getByRole("button", { name: "Fermer" }).click();
  await dialog.waitFor({ state: "detached" });
  // The dialog has kept what was typed.
  await press(page, "Nouvelle réparation");
  await dialog.getByLabel("Pièce", { exact: true }).fill("Pompe");
  await scanInto(field(page, "Nouvelle série"), "PO-77");
  await dialog.getByLabel("Prix pièce").fill("70000");
  await submit(page, "Enregistrer");
  // The thousands may be parted by a non-breaking space, which \s matches and a typed space would
  // not.
  await page.getByText(/^Pompe · PO-77 · 70\s000/).waitFor();
  await press(page, "Nouvel upgrade");
  await dialog.getByLabel(/^Titre/).fill("Filtre à eau");
  await dialog.getByLabel("Coût upgrade").fill("200000");
  await submit(page, "Capitaliser");
  await page
    .locator("[data-label='Montant capitalisé']")
    .getByText(/200\s000/)
    .waitFor();

  await press(page, "Transférer");
  await press(page, "Nouveau transfert");
  await choose(page, /^Nouveau propriétaire/, "Mamy Andria");
  await choose(page, /^Nouvel emplacement/, /Entrepôt/);
  await submit(page, "Transférer");
  await page.getByRole("cell", { name: /Entrepôt/ }).waitFor();
  await press(page, "Nouveau transfert");
  // The dialog names the new owner, which shows that the first transfer took effect; it is closed
  // without sending a second.
  await dialog.getByText("Propriétaire actuel : Mamy Andria. Pour reprendre le bien").waitFor();
  await dialog.getByRole("button", { name: "Fermer" }).click();

  await openTab(page, "Files");
  // The screenshot serves as a genuine PNG whose bytes are known, to be compared after the
  // download.
  const photo = await page.screenshot();
  await press(page, "Envoyer");
  const file = dialog.getByLabel("Fichier", { exact: true });
  // Name and type both claim a PNG while the content is SVG text, so the refusal has to come from
  // looking at the bytes.
  await file.setInputFiles({
    name: "piege.png",
    mimeType: "image/png",
    buffer: Buffer.from("<svg onload='alert(1)'/>"),
  });
  await dialog.getByRole("button", { name: "Envoyer", exact: true }).click();
  await dialog.getByText("Choisissez un fichier dont le format est accepté.").waitFor();
  await file.setInputFiles({ name: "face.png", mimeType: "image/png", buffer: photo });
  await submit(page, "Envoyer");
  // In the shell, a preview saves the file.
  const [saved] = await Promise.all([page.waitForEvent("download"), press(page, "Aperçu face.png")]);
  expect(readFileSync(await saved.path()).equals(photo)).toBe(true);

  await openTab(page, "Timeline");
  for (const name of ["Pompe bloquée", "Filtre à eau", /^Transfert vers Entrepôt/])
    await page.getByRole("heading", { name }).waitFor();
  await press(page, "Ajouter");
  await dialog.getByLabel(/^Titre/).fill("Détartrage");
  await dialog.getByLabel("Date").fill("2025-01-01");
  await dialog.getByLabel("Coût").fill("40000");
  await submit(page, "Ajouter");
  await page.getByText("1 janv. · Maintenance").waitFor();

  await openTab(page, "Settings");
  await press(page, "Modifier");
  await page.getByLabel("Override valeur actuelle").fill("1500000");
  await press(page, "Sauvegarder");
  // A value set by hand is refused without a reason. The form stays open, and the remaining fields
  // are filled in after the refusal.
  await page.getByText("La raison est obligatoire pour un override de valeur.").waitFor();
  await page.getByLabel("Raison override").fill("Expertise");
  await page.getByLabel("Valeur résiduelle (%)").fill("41.67");
  await choose(page, /^Propriétaire/, "Aucun propriétaire");
  await submit(page, "Sauvegarder");
  await page.getByText(/41,67\s%/).waitFor();

  await openTab(page, "Financial");
  await press(page, "Recalculer");
  await page.getByText("Recalcul financier").waitFor();
  await page.getByText("Override audité").waitFor();
  await expectAmount(page, "Maintenances", 40_000);
  // The fault's 30,000 and the part's 70,000 together.
  await expectAmount(page, "Réparations", 100_000);
  for (const tab of ["Financial", "Overview"]) {
    await openTab(page, tab);
    // Both tabs show the same labels, so without waiting for the current one the amounts could
    // still be read from the tab being left.
    await page.getByRole("link", { name: tab }).and(page.locator("[aria-current=page]")).waitFor();
    // The value set by hand outlasts the recalculation. The TCO adds up the purchase, repairs,
    // upgrade and maintenance: 2,000,000 + 100,000 + 200,000 + 40,000 = 2,340,000.
    await expectAmount(page, "Valeur actuelle", 1_500_000);
    await expectAmount(page, "TCO", 2_340_000);
  }

  await holdBeforeCamera(page.getByRole("button", { name: /^Agrandir QR/ }).locator("img"));
  await press(page, /^Retour vers/);
  await press(page, "Scanner un asset");
  const found = () => page.getByRole("article").getByRole("heading").allInnerTexts();
  // The scanned code lands in the search box. Waiting for it first matters, because the unfiltered
  // list would be a different result.
  await expect.poll(() => page.getByRole("searchbox").inputValue()).not.toBe("");
  await expect.poll(found).toEqual(["Machine à glaçons"]);

  await loadAddress(page, "/espace/assets/dashboard");
  await expectAmount(page, "Valeur actuelle", fleetValue + 1_500_000);

  await loadAddress(page, "/espace/assets/reparations");
  await expectAmount(page, "Coût total", fleetRepairs + 100_000);
  await loadAddress(page, "/espace/assets/transferts");
  await button(page, "Ouvrir Machine à glaçons").first().click();
  await page.getByRole("heading", { name: "Déplacements du bien" }).waitFor();
  // Handed over, then taken back.
  await expect.poll(() => page.getByText("mamy@brevantil.test").count()).toBe(2);
  await page.getByRole("cell", { name: /Entrepôt/ }).waitFor();

  await press(page, "Vendre");
  await dialog.getByLabel("Prix de vente hors taxe").fill("1000000");
  await submit(page, "Ajouter");
  await page.getByText("Vendu", { exact: true }).waitFor();
  // The s flag lets the dots cross line breaks, as the message may span several.
  await page.getByText(/^Sa sortie ne s’inscrit pas d’elle-même.*281 pour .*1\s000\s000.*218 pour /s).waitFor();
  await loadAddress(page, "/espace/assets/dashboard");
  // Once sold, the asset no longer counts, and the fleet is back at the figure read at the start.
  await expectAmount(page, "Valeur actuelle", fleetValue);
});

test("the accountant reads the register, and is offered no write", async ({ application }) => {
  const page = await application.openInEspace("tiana", "/espace/assets/vitrine/repairs");
  // Covers the beginnings of the writing buttons, "Nouve" standing for "Nouvelle réparation",
  // "Nouvel upgrade" and "Nouveau transfert" alike. It is searched again on each page, after a
  // text there has shown that the content is loaded.
  const writes = page.getByRole("button", { name: /^(Nouve|Ajouter|Réparer|Transférer|Enregistrer|Actions type)/ });
  await page.getByText("Compresseur grillé").waitFor();
  expect(await writes.count()).toBe(0);
  await openTab(page, "Transfers");
  await page.getByText("Fin des travaux").waitFor();
  expect(await writes.count()).toBe(0);
  await loadAddress(page, "/espace/assets/natures");
  await page.getByText("Type système").waitFor();
  expect(await writes.count()).toBe(0);
});
