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
