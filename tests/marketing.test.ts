import { readFile } from "node:fs/promises";
import { invoices } from "@platform/areas/business/commercial/invoices";
import { failingAddress } from "@platform/areas/marketing/envois/simulatedTransport";
import { templates } from "@platform/areas/marketing/modeles/templateRecords";
import { utilisateurs } from "@platform/core/accounts";
import { demo } from "@platform/core/demo";
import { ownedBy } from "@platform/core/own";
import { inDays } from "@platform/core/time";
import Papa from "papaparse";
import type { Page } from "playwright";
import { expect, vi } from "vitest";
import pages from "@/modules/marketing/pages";
import { test } from "./helpers/journey";
import { openDevice } from "./helpers/platformClient";
import { field, follow, press } from "./helpers/steps";
import { testEveryPage } from "./helpers/testEveryPage";

testEveryPage("marketing", pages, { redirects: { "/espace/marketing": "/espace/marketing/campagnes" } });

const choose = async (page: Page, label: string, option: string) => {
  await page
    .locator("form")
    .getByLabel(new RegExp(`^${label}`))
    .click();
  await page.getByRole("option", { name: option, exact: true }).click();
};

const row = (page: Page, text: string) => page.getByRole("row").filter({ hasText: text });
const nameIn = (page: Page, form: string) => page.getByRole("form", { name: form }).getByLabel(/^Nom/);

const [ana, bema] = ["ana@client.test", "bema@client.test"];
const subject = "Du neuf pour {{contact.firstName}}";
const content = "<p>Salama {{contact.firstName}} !</p><script>document.body.innerHTML = 'piraté'</script>";

test("a template reaches each contact of an audience once, at once, at its time and on an invoice", async ({
  application,
}) => {
  const { platform } = application;
  const own = ownedBy(platform.store, demo.epicerie);
  const emailsTo = (address: string) => platform.outbox.all().filter(({ to }) => to === address);
  const page = await application.openInEspace("hanta", "/espace/marketing/templates/new");

  await nameIn(page, "Modèle").fill("Nouveautés");
  await page.getByRole("textbox", { name: /^Objet/ }).fill("Du vieux");
  await field(page, "Contenu HTML").fill(content);
  await press(page, "Prévisualiser");
  await page
    .frameLocator('[title="Aperçu sur ordinateur"]')
    .getByText(/^Salama \w+ !$/)
    .waitFor();
  await page.getByText("Fermer").click();
  await press(page, "Publier");

  await follow(page, "Contacts");
  await page.getByRole("textbox", { name: /^Email/ }).fill(ana);
  await field(page, "Prénom").fill("Ana");
  await press(page, "Enregistrer");
  await row(page, ana).waitFor();
  await page.getByLabel(/^Contacts au format CSV/).fill(`email,firstName\n${bema},<i>Bema</i>`);
  await press(page, "Importer");
  await row(page, bema).waitFor();
  await press(page, "Synchroniser les partenaires");
  await row(page, "Hôtel Les Jacarandas").waitFor();
  const [download] = await Promise.all([page.waitForEvent("download"), press(page, "Exporter")]);
  const exported = Papa.parse<Record<string, string>>(await readFile(await download.path(), "utf8"), { header: true });
  const optedIn = exported.data.filter(({ consentStatus }) => consentStatus === "opt_in").map(({ email }) => email);
  expect(optedIn).toEqual(expect.arrayContaining([ana, bema, failingAddress]));

  await follow(page, "Audiences");
  await nameIn(page, "Nouvelle audience").fill("Tout le monde");
  await press(page, "Créer");
  await row(page, "Tout le monde").waitFor();

  const fillCampaign = async (name: string) => {
    await nameIn(page, "Nouvelle campagne").fill(name);
    await choose(page, "Modèle", "Nouveautés");
    await choose(page, "Audience", "Tout le monde");
  };
  await follow(page, "Campagnes");
  await fillCampaign("Rentrée");
  // What a colleague corrects in the template meanwhile is sent too.
  own(templates).change(own(templates).find({ name: "Nouveautés" })?.templateId ?? 0, { subject });
  await press(page, "Créer");
  await row(page, "Rentrée").getByRole("button", { name: "Envoyer" }).dblclick();
  await row(page, "Rentrée")
    .getByText(`${optedIn.length - 1} / ${optedIn.length}`)
    .waitFor();
  const received = platform.outbox.all().filter(({ html }) => html);
  expect([...received.map(({ to }) => to), failingAddress].sort()).toEqual(optedIn.sort());

  await follow(page, "Journal");
  await page
    .getByRole("region", { name: "Journal des envois" })
    .getByRole("row")
    .filter({ hasText: "Du neuf pour Boîte" })
    .getByText("SMTP 450")
    .waitFor();
  await page.getByRole("searchbox").fill("Du neuf");
  await press(page, "Traiter la file");
  await expect
    .poll(() => page.getByRole("region", { name: "File d’attente" }).locator("tbody tr").allTextContents())
    .toEqual([expect.stringMatching(/^echec@exemple.test.*2$/)]);

  // Bema reads the e-mail, in which no script runs, and leaves.
  const reader = await application.openBrowser();
  await reader.goto(`${platform.url}/outbox/${emailsTo(bema)[0]?.emailId}`);
  await reader.getByText("Salama <i>Bema</i> !").waitFor();
  await reader.getByRole("link", { name: "Se désabonner" }).click();
  await press(reader, "Me désabonner");
  await reader.getByText("Désabonnement enregistré").waitFor();

  // The demo’s campaigns count for 24 e-mails, 16 openings and one failure.
  await page.getByRole("link", { name: "Tableau de bord" }).last().click();
  const figures = page.locator(".operational-metrics");
  await figures.getByText(String(24 + received.length), { exact: true }).waitFor();
  expect(await figures.innerText()).toMatch(/17 ouvertures.*2 erreurs/s);
  await page.goBack();

  await follow(page, "Automatisations");
  await nameIn(page, "Nouveau scénario").fill("Après facture");
  await choose(page, "Déclencheur", "Facturation");
  await choose(page, "Modèle", "Merci pour votre achat");
  await press(page, "Activer");
  await row(page, "Après facture").getByText("Facturation").waitFor();
  const { token } = platform.sessions.create(platform.store(utilisateurs).require(demo.hanta), "Test");
  const draft = own(invoices).find({ status: "draft" });
  await openDevice(platform, token, demo.epicerie).call(`POST /api/facturation/invoices/${draft?.id}/issue`);
  await expect.poll(() => emailsTo(draft?.partnerEmail ?? "")[0]?.subject).toBe("Votre facture est prête");

  // A refused date leaves one campaign, which the retry schedules.
  await follow(page, "Campagnes");
  await fillCampaign("Rappel");
  const date = page.locator("[name=scheduledAt]");
  await date.fill("2020-01-01T09:30");
  await press(page, "Créer");
  await page.locator("form").getByText("Cette date est déjà passée").waitFor();
  await row(page, "Rappel").getByText("Brouillon").waitFor();
  const day = inDays(2).slice(0, 10);
  await date.fill(`${day}T09:30`);
  await press(page, "Créer");
  await row(page, "Rappel").getByText("Planifié").waitFor();
  expect(await row(page, "Rappel").count()).toBe(1);

  // Nor does a corrected name make a second one, after an answer that was lost.
  await fillCampaign("Relance");
  await application.loseNextAnswer(page, (request) => request.method() === "POST");
  await press(page, "Créer");
  await page.locator("form").getByText("Le serveur n’a pas répondu").waitFor();
  await nameIn(page, "Nouvelle campagne").fill("Relance bis");
  await press(page, "Créer");
  await page.locator("form").getByText("Cette campagne est déjà enregistrée").waitFor();
  await row(page, "Relance").waitFor();

  expect(emailsTo(ana)).toHaveLength(1);
  vi.useFakeTimers({ toFake: ["Date"], now: new Date(`${day}T09:30+03:00`) });
  await expect.poll(() => emailsTo(ana).length).toBe(2);
  expect(emailsTo(bema)).toHaveLength(1);
  // Who comes back to the window sees that it has left.
  await page.evaluate(() => dispatchEvent(new Event("focus")));
  await row(page, "Rappel").getByText("Envoyé").waitFor();
});
