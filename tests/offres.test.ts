import { payments } from "@platform/areas/billing/payments/payments";
import { moveCredits } from "@platform/areas/workspace/espaceBilling";
import { demo } from "@platform/core/demo";
import { modules } from "@platform/core/modules";
import { ownedBy } from "@platform/core/own";
import type { Page } from "playwright";
import { afterEach, expect, vi } from "vitest";
import { test } from "./helpers/journey";
import { button } from "./helpers/steps";
import { testEveryPage } from "./helpers/testEveryPage";
import { apiUrl, applicationUrl, desk, phone } from "./helpers/testSettings";

afterEach(() => void vi.unstubAllEnvs());

const card = (page: Page, name: string) => page.getByRole("article", { name, exact: true });
const figure = (page: Page, label: string) => page.locator(`dt:text-is('${label}') + dd`).textContent();

test("a visitor compares the offers, signs in for one, and finds it again once a workspace is chosen", async ({
  application,
}) => {
  const page = await application.openBrowser(phone);
  await page.goto(`${applicationUrl}/tarification`);
  await card(page, "Pro").getByText("4,50 $US / utilisateur / mois").waitFor();
  await application.loseNextAnswer(page, (request) => request.method() === "GET" && request.url().endsWith("=annual"));
  await button(page, /^Annuel/).click();
  await page.getByText("Erreur : Le serveur des abonnements est momentanément inaccessible.").waitFor();
  await button(page, "Réessayer").click();
  await card(page, "Pro").getByText("43,20 $US facturés par utilisateur et par an.").waitFor();

  const exports = page.getByRole("row", { name: /Exports TASMIO illimités/ });
  for (const viewport of [phone, desk]) {
    await page.setViewportSize(viewport);
    const free = await exports.getByRole("img", { name: "Non inclus" }).boundingBox();
    const pro = await exports.getByRole("img", { name: "Inclus", exact: true }).boundingBox();
    expect(free?.x).toBeLessThan(pro?.x ?? 0);
    expect(pro?.x).toBeLessThan(viewport.width - 20);
  }

  application.platform.store(modules).change(1, { maintenance: true });
  await page.evaluate(() => window.dispatchEvent(new Event("module:availabilityChanged")));
  await expect.poll(() => page.getByRole("cell", { name: "En maintenance" }).count()).toBe(2);

  await button(page, "Choisir l’offre Pro").click();
  await page.waitForURL("**/connexion?redirect=%2Ftarification");

  await page.setViewportSize(phone);
  await application.signIn(page, "hanta");
  await page.goto(`${applicationUrl}/tarification`);
  await button(page, "Choisir l’offre Pro").click();
  await page.getByText("Choisissez ou créez l’espace pour lequel vous prenez une offre.").waitFor();
  await button(page, "Ouvrir l’espace").first().click();
  await button(page, "Basculer vers Pro").waitFor();
  const box = await button(page, "Basculer vers Pro").boundingBox();
  expect(box?.y).toBeLessThan(phone.height);
});

test("a member reads the billing, gets a regional price, moves to Pro and schedules Gratuit", async ({
  application,
}) => {
  vi.stubEnv("BREVANTIL_PURCHASES", "1");
  const own = ownedBy(application.platform.store, demo.epicerie);
  const gift = { referenceType: "offre", referenceId: "1", reason: "Bienvenue", idempotencyKey: "1" };
  moveCredits(own, { ...gift, entryType: "credit", quantiteCredits: 3 }, "ia");

  const page = await application.openInEspace("hanta", "/espace/facturation-credits?tab=ia");
  await page.getByText("approche de sa limite. Vous pouvez acheter un pack.").waitFor();
  await button(page, "Historique TASMIO").click();
  await page.getByRole("row", { name: /Crédits de bienvenue/ }).waitFor();
  expect([await figure(page, "Solde"), new URL(page.url()).search]).toEqual(["50 crédits", "?tab=tasmio"]);
  await button(page, "Abonnement").click();
  expect(await figure(page, "Plan")).toBe("Gratuit");

  await page.getByRole("link", { name: "Voir les tarifs" }).click();
  await card(page, "Gratuit").getByText("Plan actif").waitFor();
  await button(page, "Demander la vérification").click();
  await page.getByText("Saisissez une adresse d’au moins 5 caractères.").first().waitFor();
  await page.getByLabel("Adresse de facturation").fill("Lot II M 45, Analakely");
  await button(page, "Demander la vérification").click();
  await page.getByText("Vérification nécessaire — Madagascar").waitFor();

  const staff = await application.openBrowser();
  await staff.goto(`${apiUrl}/verifications`);
  await staff
    .locator("article", { hasText: "Pays de facturation MG" })
    .getByRole("button", { name: "Valider" })
    .click();
  await page.evaluate(() => dispatchEvent(new Event("focus")));
  await card(page, "Pro").getByText("1,50 $US / utilisateur / mois").waitFor();
  await page.reload();
  await page.getByText("Pays vérifié — Madagascar").waitFor();

  // The payment ends while the offers stand there again.
  await button(page, "Basculer vers Pro").click();
  const [leftForm] = await Promise.all([page.waitForEvent("popup"), button(page, /^Payer \d/).click()]);
  await page.goBack();
  await button(page, "Basculer vers Pro").waitFor();
  await button(leftForm, "Payer").click();
  await expect.poll(() => own(payments).find({ provisioned: true })).toBeTruthy();
  await button(page, "Basculer vers Pro").click();
  await page.getByText("Votre abonnement a changé entre-temps. Choisissez à nouveau votre offre.").waitFor();
  await card(page, "Pro").getByText("Plan actif").waitFor();

  await button(page, /^Annuel/).click();
  await card(page, "Pro").getByText("14,40 $US facturés par utilisateur et par an.").waitFor();
  await button(page, "Basculer vers Pro").click();
  const [form] = await Promise.all([page.waitForEvent("popup"), button(page, /^Payer \d/).click()]);
  await button(form, "Payer").click();
  await card(page, "Pro").getByText("Plan actif").waitFor();

  await button(page, "Programmer Gratuit sans paiement").click();
  await page.getByText("Aucun paiement n’est requis pour ce changement.").waitFor();
  const billing = await application.openInEspace("hanta", "/espace/facturation-credits");
  expect([await figure(billing, "Plan"), await figure(billing, "Montant mensuel")]).toEqual([
    "Pro",
    expect.stringMatching(/^4,80\s\$US$/),
  ]);
});

// The workspace's own addresses are opened by everyPage.test.ts.
testEveryPage("billing", [
  "/espace/facturation-credits?tab=ia",
  "/espace/facturation-credits?tab=tasmio",
  "/tarification",
]);
