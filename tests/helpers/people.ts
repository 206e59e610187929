import { demoPassword } from "@platform/areas/account/people.demo";
import type { Page } from "playwright";
import { applicationUrl } from "./testSettings";

export const sendPassword = async (page: Page, login: string, password = demoPassword) => {
  await page.goto(`${applicationUrl}/connexion`);
  await page.getByLabel("Email").fill(`${login}@brevantil.test`);
  await page.getByLabel(/^Mot de passe/).fill(password);
  await page.getByRole("button", { name: "Se connecter" }).click();
};

/** Signs a demo person in, from the sign-in page to the first page behind it. */
export const signInByForm = async (page: Page, login: string, password?: string) => {
  await sendPassword(page, login, password);
  await page.waitForURL((url) => url.pathname !== "/connexion");
};

/** Creates a workspace with a logo, and arrives in it. */
export const createEspace = async (page: Page, nom: string, devise: string) => {
  await page.goto(`${applicationUrl}/comptes/espaces/creation`);
  await page.getByLabel(/^Nom de l’espace/).fill(nom);
  await page.getByLabel(/^Adresse de l’établissement/).fill("Lot II M 45 Analakely, Antananarivo");
  await page.getByRole("option").first().click();
  await page.getByLabel(/^Coordonnées/).fill("-18.9101, 47.5251");
  await page.getByRole("button", { name: "Confirmer la position" }).click();
  await page.getByLabel(/^Numéro de téléphone/).fill("+261341234567");
  await page.getByLabel(/^Devise/).click();
  await page.getByRole("option", { name: new RegExp(`^${devise}`) }).click();
  await page.getByLabel("Choisir logo de l’espace").setInputFiles("public/images/brevantil-hero.webp");
  await page.getByRole("button", { name: "Créer mon espace" }).dblclick();
  await page.waitForURL(`${applicationUrl}/espace**`);
};

/** Opens one of the person's workspaces from their list. */
export const openEspace = async (page: Page, nom: string) => {
  await page.goto(`${applicationUrl}/comptes/espaces`);
  await page.getByText(nom).first().click();
  await page.waitForURL((url) => url.pathname.startsWith("/espace"));
};

/** Follows a link to a page of the workspace "Épicerie Hanta", as somebody sends it in a message. */
export const followLink = (page: Page, path: string) =>
  page.evaluate((href) => {
    const link = Object.assign(document.createElement("a"), { href });
    document.body.append(link);
    link.click();
    link.remove();
  }, `https://epicerie-hanta.brevantil.test${path}`);
