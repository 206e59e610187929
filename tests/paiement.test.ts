import { createCheckoutLink } from "@platform/areas/billing/payments/checkoutLinks";
import { payments } from "@platform/areas/billing/payments/payments";
import { creditEntriesOf } from "@platform/areas/workspace/espaceBilling";
import { demo } from "@platform/core/demo";
import { ownedBy } from "@platform/core/own";
import type { Page } from "playwright";
import { afterEach, expect, vi } from "vitest";
import type { Application } from "./helpers/application";
import { test } from "./helpers/journey";
import { button } from "./helpers/steps";
import { applicationUrl, phone } from "./helpers/testSettings";

afterEach(() => void vi.unstubAllEnvs());

const shop = ({ platform: { store } }: Application) => {
  const own = ownedBy(store, demo.epicerie);
  const offer = { espaceId: demo.epicerie, codeAbonnement: "ia25", cycleFacturation: "monthly" } as const;
  return {
    checkout: `${createCheckoutLink(store, offer).url}&return=/espace/lieux`,
    balance: () => creditEntriesOf(own, "ia").at(-1)?.soldeApresCredits ?? 0,
    references: () =>
      own(payments)
        .all()
        .map(({ referencePaiement }) => referencePaiement),
  };
};

const heading = (page: Page, name: string) => page.getByRole("heading", { name, exact: true }).waitFor();

const openForm = async (page: Page, press: () => Promise<void>) => {
  const [form] = await Promise.all([page.waitForEvent("popup"), press()]);
  await heading(form, "Paiement simulé");
  return form;
};

test("the shell only completes a free checkout; with the switch, another tab follows a payment", async ({
  application,
}) => {
  const { checkout, balance, references } = shop(application);
  const page = await application.openAs("hanta", checkout, phone);
  await page.getByText("Achat indisponible dans l’application").waitFor();

  await page.goto(applicationUrl + checkout.replace("ia25", "ia500"));
  await page.getByText("Ce lien de paiement est invalide.").waitFor();
  await page.goto(applicationUrl + checkout.replace("/espace/lieux", "//ailleurs.test"));
  await page.getByText("Le chemin de retour du paiement est invalide.").waitFor();

  await application.loseNextAnswer(
    page,
    (request) => request.method() === "POST" && request.url().endsWith("/finalize"),
  );
  await page.goto(`${applicationUrl}${checkout}&promoCode=OFFERT`);
  await button(page, "Réessayer").click();
  await page.getByText("Boutique d’Analakely").first().waitFor();
  await page.getByText("Le paiement est confirmé et votre achat est disponible.").waitFor();
  await page.goBack();
  await page.getByText("Le chemin de retour du paiement est invalide.").waitFor();
  expect(balance()).toBe(25);

  vi.stubEnv("BREVANTIL_PURCHASES", "1");
  await page.goto(applicationUrl + shop(application).checkout);
  await (await openForm(page, () => button(page, /^Payer \d/).click())).close();
  const tab = await page.context().newPage();
  await tab.goto(`${applicationUrl}/paiement/papi?reference=${references().at(-1)}`);
  const formLink = (await openForm(tab, () => button(tab, "Afficher la fenêtre PAPI").click())).url();
  // The tracking page closes its own pop-up at the first outcome.
  const form = await application.openBrowser();
  await form.goto(formLink);
  await button(form, "Mettre en contrôle").click();
  await heading(page, "Paiement en contrôle");
  await heading(tab, "Paiement en cours de contrôle");

  await page.close();
  await button(form, "Payer").click();
  await heading(tab, "Paiement confirmé");
  await button(tab, "Continuer").click();
  await tab.waitForURL("**/espace/lieux");
  expect(balance()).toBe(50);
});

test("a credit pack is bought once, whatever goes wrong on the way", async ({ application }) => {
  vi.stubEnv("BREVANTIL_PURCHASES", "1");
  const { balance, references } = shop(application);
  const page = await application.openInEspace("hanta", "/espace/facturation-credits?tab=ia", { viewport: phone });
  const shownBalance = page.locator("dt:text-is('Disponibles') + dd");
  expect(await shownBalance.textContent()).toBe("0");
  await page.getByRole("link", { name: "Voir les tarifs IA" }).click();
  await button(page.getByRole("article", { name: "25 crédits IA" }), "Acheter des crédits IA").click();
  const pay = button(page, /^Payer \d/);

  await page.getByPlaceholder("Votre code").fill(" promo-été 2025 ");
  expect(await page.getByPlaceholder("Votre code").inputValue()).toBe("PROMO-T2025");
  await button(page, "Appliquer").click();
  await page.getByText("Ce code promo n’existe pas.").waitFor();
  await page.getByPlaceholder("Votre code").fill("bienvenue");
  await pay.click();
  await button(page, /^Payer 4\s450 MGA/).waitFor();

  await page.evaluate(() => {
    const { open } = window;
    window.open = () => {
      window.open = open;
      return null;
    };
  });
  await pay.click();
  await page.getByText("La fenêtre de paiement PAPI a été bloquée par le navigateur.").waitFor();
  expect(references()).toEqual([]);

  for (const [start, outcome, title] of [
    [button(page, "Réessayer"), "Refuser", "Paiement refusé"],
    [pay, "Laisser expirer", "Paiement expiré"],
    [pay, "Annuler", "Paiement annulé"],
  ] as const) {
    const form = await openForm(page, () => start.click());
    await button(form, outcome).click();
    await heading(page, title);
    await form.close();
    await button(page, "Fermer").last().click();
  }

  // Pressed twice, the pop-up closed, the page reloaded, the connection cut: all the same fourth payment.
  await (await openForm(page, () => pay.dblclick())).close();
  await page.reload();
  await button(page, "Orange Money").click();
  await (await openForm(page, () => pay.click())).close();
  await page.context().setOffline(true);
  await button(page, "Vérifier").click();
  await button(page.getByRole("dialog"), "Réessayer").click();
  await page.context().setOffline(false);

  const form = await openForm(page, () => button(page, "Afficher PAPI").click());
  await button(form, "Payer").click();
  await page.getByText("Le paiement Orange Money est confirmé et votre achat est disponible.").waitFor();
  await button(page, "Crédits IA").click();
  expect(await shownBalance.textContent()).toBe("25");
  expect([references().length, balance()]).toEqual([4, 25]);
  expect(await page.evaluate(() => Object.keys(localStorage).filter((key) => key.startsWith("papi:")))).toEqual([]);

  await page.goBack();
  await page.getByText("Cette commande est déjà réglée.").waitFor();
});
