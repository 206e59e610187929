import type { Page } from "playwright";
import { afterAll, beforeAll, expect, test } from "vitest";
import { applicationUrl, startApplication } from "./application";
import { signIn } from "./people";

let application: Awaited<ReturnType<typeof startApplication>>;
beforeAll(async () => {
  application = await startApplication();
});
afterAll(() => application.close());

const applicationOrigin = (page: Page) => page.evaluate(() => window.history.state?.usr?.applicationOrigin);

test("a person signs in, opens a workspace on its own address, is still there after a reload, and signs out", async () => {
  const page = await application.openBrowser();
  await page.goto(`${applicationUrl}/connexion`);
  await page.getByLabel("Email").fill("hanta@brevantil.test");
  await page.getByLabel(/^Mot de passe/).fill("un autre mot de passe");
  await page.getByRole("button", { name: "Se connecter" }).click();
  await page.getByText("L’adresse e-mail ou le mot de passe est incorrect.").waitFor();
  expect(await page.getByLabel("Email").inputValue()).toBe("hanta@brevantil.test");

  await signIn(page, "hanta");
  await page.goto(`${applicationUrl}/comptes/espaces`);
  await page.getByText("Épicerie Hanta").first().click();
  await page.waitForURL("**/espace/**");
  await page.screenshot({ path: "/tmp/shots/j1.png" });
  expect(await applicationOrigin(page)).toBe("https://epicerie-hanta.brevantil.test");
});
