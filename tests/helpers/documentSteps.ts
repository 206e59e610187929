import { readFile } from "node:fs/promises";
import { demoPassword } from "@platform/areas/account/people.demo";
import type { Page } from "playwright";
import { readPdf } from "./files/pdfFaults";
import { press } from "./steps";

// The steps that the journeys of CVs and letters share.

export const drawSignature = async (page: Page) => {
  await press(page, "Signer à l’écran");
  const surface = page.getByRole("img", { name: "Zone de signature" });
  await surface.hover({ position: { x: 40, y: 40 } });
  await page.mouse.down();
  await surface.hover({ position: { x: 200, y: 80 } });
  await page.mouse.up();
  await press(page, "Utiliser cette signature");
};

/** From the sign-in form into the demo workspace that has the CV module. */
export const signInToTheCafe = async (page: Page) => {
  await page.getByLabel("Email").fill("hanta@brevantil.test");
  await page.getByLabel(/^Mot de passe/).fill(demoPassword);
  await press(page, "Se connecter");
  await page.getByText("Café Réseau").first().click();
};

/** The PDF that `ask` downloads, read back. Its text has no spaces. */
export const downloadPdf = async (page: Page, ask = () => press(page, "Télécharger")) => {
  const [file] = await Promise.all([page.waitForEvent("download", { timeout: 45_000 }), ask()]);
  const bytes = await readFile(await file.path());
  const texts = (await readPdf(bytes)).flat().map(({ text }) => text);
  return {
    name: file.suggestedFilename(),
    bytes,
    text: texts.join("").replace(/\s/g, ""),
    hasPicture: bytes.includes("/Subtype /Image"),
  };
};

/** An entry in the menu of the newest card that has this title. */
export const chooseInLibrary = async (page: Page, title: string, entry: string) => {
  await page
    .getByRole("button", { name: `Actions sur ${title}` })
    .first()
    .click();
  await page.getByRole("menuitem", { name: entry }).click();
};
