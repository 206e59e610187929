import type { Page } from "playwright";
import { expect } from "vitest";
import { test } from "./helpers/journey";
import { button, field, follow, loadAddress, press } from "./helpers/steps";
import { desk, phone } from "./helpers/testSettings";

test("a new site gets its router and its networks", async ({ application }) => {
  const page = await application.openInEspace("hanta", "/espace/wifi/sites", { sousDomaine: "cafe-reseau" });
  const choose = async (label: RegExp, option: string | RegExp) => {
    await page.getByRole("dialog").getByLabel(label).first().click();
    await page.getByRole("option", { name: option }).click();
  };
  const pick = async (menu: string, item: string) => {
    await press(page, menu);
    await page.getByRole("menuitem", { name: item }).click();
  };
  const row = (text: string) => page.locator("tbody tr").filter({ hasText: text });
  const logs: string[] = [];
  page.on("console", (message) => logs.push(message.text()));

  await press(page, "Ajouter un site");
  await page.getByLabel(/^Nom du site/).fill("Annexe");
  await choose(/^Lieu physique/, /Salle/i);
  await choose(/^Statut du site/, /^Actif/);
  await press(page, "Créer le site");
  await page.getByRole("heading", { name: "Wi‑Fi et cybercafé" }).waitFor();
  await pick("Configuration", "Routeurs");
  await page.getByText("Aucun équipement Wi‑Fi").waitFor();

  // The onboarding. Its command reaches the clipboard, and never the page.
  await button(page, "Nouveau routeur").first().click();
  await page.evaluate(() => {
    const writeText = async (text: string) => void Object.assign(window, { copied: text });
    Object.defineProperty(navigator, "clipboard", { value: { writeText } });
  });
  await page.getByLabel("RouterOS 7").check();
  await press(page, "Continuer");
  await page.getByText("Donnez un nom au routeur.", { exact: true }).first().waitFor();
  await page.getByLabel(/^Nom du routeur/).fill("Routeur de l’annexe");
  // The simulated tunnel doesn’t wait for the copy: the page hears of it only afterwards.
  let onCopied = () => {};
  const copied = new Promise<void>((resolve) => {
    onCopied = resolve;
  });
  await page.route("**/router-provisioning/current", (route) => copied.then(() => route.continue()));
  await button(page, "Continuer").dblclick();
  await page.getByText("Commande RouterOS").waitFor();
  const accessPage = await page.content();
  await press(page, "Copier");
  onCopied();
  await page.unrouteAll({ behavior: "wait" });
  const password =
    String(await page.evaluate("window.copied")).match(/password=(\w+)/)?.[1] ?? expect.fail("Not copied");
  expect(accessPage).not.toContain(password);
  expect(page.url()).not.toContain("fresh");
  await page.getByText("Un service RouterOS non chiffré est encore actif : telnet.").waitFor();
  await press(page, "Adopter sans écraser");
  await follow(page, "Voir les équipements");

  const menu = "Actions sur le routeur Routeur de l’annexe";
  await row("Routeur de l’annexe").getByText("En ligne").waitFor();
  await pick(menu, "Tester l’accès");
  await page.getByText("Test de l’accès terminée.").waitFor();
  await row("Routeur de l’annexe").getByText("En ligne").waitFor();
  await pick(menu, "Forcer la synchronisation");
  await page.getByText("Synchronisation du routeur terminée.").waitFor();

  await follow(page, "Routeur de l’annexe");
  await page.getByText("1 SSID en diffusion.").waitFor();
  await page.getByRole("region", { name: "État temps réel du routeur" }).getByText("Mis à jour").waitFor();
  // The four tabs stay in their row on the narrowest phone.
  await page.setViewportSize({ ...phone, width: 360 });
  await press(page, "Découverte");
  await page.getByText("telnet : 23 — désactivé").waitFor();
  await press(page, "Exploitation");
  await page.getByText("Bureau — actif · observé uniquement · Aucun contrôle Brevantil").waitFor();
  expect(new URL(page.url()).search).toBe("?tab=operations");
  await page.setViewportSize(desk);

  await pick("Configuration", "Réseaux");
  await pick("Actions sur le réseau Bureau", "Prendre en charge");
  await row("Bureau").getByText("Aucun contrôle Brevantil").waitFor();
  const passphrase = "vanille-de-sambava";
  await press(page, "Nouveau réseau");
  await choose(/^Routeur/, "Routeur de l’annexe · En ligne");
  await choose(/^Radio/, "wifi2 · 2,4 GHz");
  await field(page, /^SSID/).fill("Invités");
  await page.getByLabel(/^Mot de passe Wi-Fi/).fill(passphrase);
  await choose(/^Gestion des accès/, "Tickets / vouchers");
  await press(page, "Créer sur le routeur");
  await row("Invités").getByText("Tickets / vouchers").waitFor();

  // A passphrase that is typed, then erased, is not "left empty".
  await pick("Actions sur le réseau Invités", "Gérer");
  await page.getByLabel(/^Nouveau mot de passe/).fill("a");
  await page.getByLabel(/^Nouveau mot de passe/).clear();
  await press(page, "Appliquer au routeur");
  await page.getByText("doit contenir entre 8 et 63 caractères").first().waitFor();
  await choose(/^Sécurité Wi-Fi/, "Ouvert");
  await press(page, "Appliquer au routeur");
  await row("Invités").getByText("Ouvert").waitFor();

  const kept = await page.evaluate(() => JSON.stringify([localStorage, sessionStorage, history.state]));
  for (const secret of [password, passphrase]) expect(kept + logs.join()).not.toContain(secret);

  await runStationSession(page);
  await visitWireguardConsole(page, logs);
});

const runStationSession = async (page: Page) => {
  await loadAddress(page, "/espace/wifi/sites/1/stations");
  const card = page.getByRole("article").filter({ hasText: "Poste 2" });
  await press(card, "Démarrer une session");
  await page.getByText("Durée : 60 min.").waitFor();
  await press(page, "Déverrouiller le poste");
  await card.getByText("Session en cours").waitFor();
  await press(card, "Actions sur le poste Poste 2");
  await page.getByRole("menuitem", { name: "Protection enfants" }).click();
  await page.getByText("La configuration a été appliquée sur le poste.").waitFor();
  await press(card, "Terminer la session");
  await press(page.getByRole("dialog"), "Terminer la session");
  await page.locator("tbody tr").first().getByText("Terminée").waitFor();
  await card.getByText("Connecté", { exact: true }).waitFor();
};

const visitWireguardConsole = async (page: Page, logs: string[]) => {
  await loadAddress(page, "/comptes/wireguard");
  await page.getByLabel("Nom du client").fill("tablette");
  await press(page, "Générer");
  const configuration = await page.getByLabel("Configuration du client").inputValue();
  const privateKey = /PrivateKey = (\S+)/.exec(configuration)?.[1] ?? expect.fail("No private key");

  const publicKey = `a/b+${"c".repeat(39)}=`;
  await page.getByLabel("Clé publique du peer").fill(publicKey);
  await page.getByLabel("Allowed IPs").fill(" 10.77.0.9/32, ,10.9.0.0/24 ");
  await page.getByLabel("Nom / commentaire").fill("agence");
  await press(page, "Ajouter");
  const peer = page.locator("tbody tr").filter({ hasText: "10.77.0.9/32, 10.9.0.0/24" });
  await press(peer, "Supprimer");
  await press(page.getByRole("dialog"), "Supprimer");
  await page.getByRole("link", { name: "Peers (4)" }).waitFor();

  await page.getByRole("link", { name: "État en direct" }).click();
  const status = await page.getByText("interface: wg0").innerText();
  expect([status.includes("allowed ips: 10.77.0.5/32"), status.includes(publicKey)]).toEqual([true, false]);
  const stored = await page.context().storageState({ indexedDB: true });
  const kept = await page.evaluate(() => JSON.stringify([sessionStorage, history.state]));
  expect(JSON.stringify(stored) + kept + logs.join() + status).not.toContain(privateKey);
};
