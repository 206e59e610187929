import type { Page } from "playwright";
import { expect } from "vitest";
import { test } from "./helpers/journey";
import { createEspace } from "./helpers/people";
import { button, field, follow, navigate, press } from "./helpers/steps";

const choose = async (page: Page, label: string | RegExp, option: string | RegExp) => {
  await page.getByRole("combobox", { name: label }).click();
  await page.getByRole("option", { name: option }).first().click();
};

const activate = async (page: Page, module: string) => {
  const activation = page.getByRole("group", { name: `Activation du module ${module}` });
  await activation.getByText("Désactivé").click();
  await activation.getByText("Activé", { exact: true }).waitFor();
};

const receiveProduct = async (page: Page) => {
  const dialog = page.getByRole("dialog");
  await navigate(page, "/espace/inventaire/depots");
  await button(page, "Nouveau dépôt").first().click();
  await field(dialog, "Nom").fill("Réserve");
  await choose(page, "Lieu physique du dépôt", /./);
  await press(dialog, "Enregistrer");
  await page.getByText("Réserve").first().waitFor();

  await navigate(page, "/espace/produits/nouveau?module=inventaire");
  await dialog.getByLabel(/^Nom du produit/).fill("Lampe en raphia");
  await dialog.getByLabel(/^Référence interne/).fill("LAMPE-1");
  await press(dialog, "Prix");
  await field(dialog, "Prix de vente").fill("50");
  await press(dialog, "Enregistrer");
  await page.getByRole("row", { name: /LAMPE-1/ }).waitFor();

  await navigate(page, "/espace/inventaire/receptions");
  await field(page, "Recherche produit").fill("LAMPE-1");
  await page.getByRole("combobox", { name: "Produit" }).getByText("Lampe en raphia").waitFor();
  await choose(page, "Dépôt de réception", /Réserve/);
  await page.getByLabel("Quantité reçue").fill("10");
  await press(page, "Enregistrer la réception");
  await page.getByText("Réception de stock enregistrée.").waitFor();
};

const winDeal = async (page: Page) => {
  const dialog = page.getByRole("dialog");
  await navigate(page, "/espace/crm/nouveau");
  await field(page, "Nom / Raison sociale").fill("Hôtel Zanahary");
  await press(page, "Enregistrer le contact");
  await page.getByText("Prospect · Nouveau").waitFor();

  await follow(page, "Pipeline");
  await button(page, "Nouvelle opportunité").first().click();
  await dialog.getByRole("combobox", { name: /^Client ou prospect/ }).fill("Zanahary");
  await page.getByRole("option", { name: /^Hôtel Zanahary/ }).click();
  await field(dialog, "Nom de l’opportunité").fill("Lampes du hall");
  await dialog.getByLabel(/^Valeur estimée/).fill("90.7");
  await choose(page, "Étape de vente", "Gagnée");
  await dialog.getByLabel(/^Motif de clôture/).fill("Commande annoncée");
  await press(dialog, "Créer l’opportunité");
};

const sell = async (page: Page) => {
  await follow(page, "Préparer un devis");
  const product = page.getByRole("combobox", { name: "Produit ou service" }).last();
  await product.fill("lampe en raphia");
  await product.press("Tab");
  await page.getByText(/· réf\./).waitFor();
  await page.getByRole("textbox", { name: "Qté" }).fill("2");
  await field(page, "Prix unitaire").fill("45,35");
  // One letter too many, and back.
  await product.press("End");
  await page.keyboard.type("s");
  await page.getByText(/· réf\./).waitFor({ state: "detached" });
  await page.keyboard.press("Backspace");

  await press(page, "Ajouter une ligne");
  await product.fill("Lampe");
  await button(page, "Confirmer le devis").first().click();
  await page.getByText("Choisissez dans la liste").first().waitFor();
  await button(page, "Retirer la ligne").last().click();
  await button(page, "Confirmer le devis").first().click();
  await page.getByText("Devis confirmé.").waitFor();

  const act = async (action: string) => {
    await button(page, /^Actions sur/).click();
    await page.getByRole("menuitem", { name: action, exact: true }).click();
  };
  await follow(page, "Commandes");
  await act("Facturer");
  await page.waitForURL(/\/espace\/facturation\/factures\/\d+\?returnTo=/);
  await follow(page, "Factures");
  await act("Émettre");
  await page.getByText("Validée", { exact: true }).waitFor();
  await act("Encaisser");
  await press(page, "Enregistrer le paiement");
  await page.getByText("Payée", { exact: true }).waitFor();
};

/** The figures of a module's dashboard, by their labels. */
const readDashboard = async (page: Page, module: string, ...labels: string[]) => {
  await navigate(page, `/espace/dashboard/${module}`);
  const figure = async (label: string) => {
    const value = page.getByRole("article").filter({ hasText: label }).getByRole("strong").first();
    return (await value.innerText()).replace(/\s/g, " ");
  };
  return Promise.all(labels.map(figure));
};

test("on its first day a business receives, sells and is paid, and every module counts the same", async ({
  application,
}) => {
  const page = await application.openAs("solo");
  await createEspace(page, "Atelier Lova", "EUR");
  await navigate(page, "/espace/modules-permissions");
  await activate(page, "CRM");
  await activate(page, "Comptabilité");

  await receiveProduct(page);
  await winDeal(page);
  await sell(page);

  const price = "90,70 €";
  expect(await readDashboard(page, "inventaire", "Stock disponible")).toEqual(["8"]);
  expect(await readDashboard(page, "ventes", "Portefeuille")).toEqual([price]);
  expect(await readDashboard(page, "facturation", "Montant encaissé", "Reste à encaisser")).toEqual([price, "0,00 €"]);
  expect(await readDashboard(page, "comptabilite", "Chiffre d’affaires", "Trésorerie")).toEqual([price, price]);
  expect(await readDashboard(page, "crm", "Affaires gagnées")).toEqual([price]);

  await navigate(page, "/espace/crm");
  await follow(page, "Hôtel Zanahary");
  await page.getByText("Client · Actif").waitFor();
  await press(page, "Afficher les factures");
  await page.getByText(price).first().waitFor();
});
