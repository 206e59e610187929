/*
 * Drives the administration pages in real browsers, with two people often signed in side by side
 * so that one page shows what the other's action changed. Tests take their pages from the
 * application fixture and reach a section through the settings menu. Apart from clicking, they
 * read the platform's outbox for invitation links, and its stores to prepare sessions and audit
 * entries. Most checks wait for visible text; bare counts of zero come after something on the page
 * has proved that it has loaded.
 */
import { utilisateurs } from "@platform/core/accounts";
import { auditEntries } from "@platform/core/audit";
import { demo } from "@platform/core/demo";
import { ownedBy } from "@platform/core/own";
import type { Page } from "playwright";
import { expect } from "vitest";
import { emptyLieuForm } from "@/workspace/administration/places/lieuForm";
import type { Application } from "./helpers/application";
import { test } from "./helpers/journey";
import { openDevice } from "./helpers/platformClient";
import { apiUrl, applicationUrl } from "./helpers/testSettings";

/** Opens a page of the workspace from its menu. */
const open = async (page: Page, name: string) => {
  // The item is matched exactly, so a longer menu entry that contains the same words cannot be
  // taken for it.
  await page.getByRole("button", { name: "Paramètres de l’espace" }).click();
  await page.getByRole("menuitem", { name, exact: true }).click();
};
/**
 * Options are looked up on the whole page, not inside the field, so just one list may be open at a
 * time. A string matches part of a label in any case; pass an anchored expression where several
 * labels share words.
 */
const choose = async (page: Page, field: string | RegExp, option: string | RegExp) => {
  await page.getByLabel(field).click();
  await page.getByRole("option", { name: option }).click();
};

// The role is changed while the invited person's page stays open: no reload happens between the
// two checks, so the new right has to reach that page by itself.
test("an invited person joins, and may do at once what a new role allows", async ({ application }) => {
  const owner = await application.openInEspace("hanta", "/espace");
  await open(owner, "Membres");
  await owner.getByRole("button", { name: "Inviter un membre" }).click();
  await owner.getByLabel(/^Adresse email du membre/).fill("solo@brevantil.test");
  await choose(owner, /^Rôle du membre/, "Caissier");
  await owner.getByRole("button", { name: "Envoyer l'invitation" }).click();
  // The confirmation has to show before the outbox is read, otherwise the mail may not have been
  // written yet.
  await owner.getByText("Invitation créée.").waitFor();

  // A browser of their own keeps the guest's session apart from the owner's, as both are used in
  // turn below.
  const invited = await application.openBrowser();
  await application.signIn(invited, "solo");
  // Takes the path from "/invitations/" up to the next space and drops the host, because the test
  // puts its own application address before it. Without a mail the value is undefined, and the
  // journey stops at the button "Accepter".
  const link = application.platform.outbox.lastTo("solo@brevantil.test")?.text.match(/\/invitations\/\S+/)?.[0];
  await invited.goto(applicationUrl + link);
  await invited.getByRole("button", { name: "Accepter", exact: false }).click();
  await invited.getByRole("button", { name: "Ouvrir l’espace" }).click();
  await invited.waitForURL("**/espace");
  await open(invited, "Sites et emplacements");
  // count() answers at once without waiting. The list must be there first, or the zero below would
  // also hold for a page still loading.
  await invited.getByText("Boutique d’Analakely").waitFor();
  expect(await invited.getByRole("button", { name: "Ajouter un lieu" }).count()).toBe(0);

  await choose(owner, "Rôle de Solo Ravelo", "Administrateur");
  await invited.getByRole("button", { name: "Ajouter un lieu" }).waitFor();
});

test("a new place becomes the address of the workspace; a currency in use is refused and the form stays", async ({
  application,
}) => {
  const owner = await application.openInEspace("hanta", "/espace");
  const colleague = await application.openInEspace("tiana", "/espace");
  // The colleague is on the profile before the place exists, so the address awaited there later
  // can come only from an update of an open page.
  await open(colleague, "Profil");
  await open(owner, "Sites et emplacements");
  await owner.getByRole("button", { name: "Ajouter un lieu" }).click();
  await owner.getByLabel(/^Nom\*/).fill("Agence d’Ivandry");
  await owner.getByRole("combobox", { name: "Adresse" }).fill("Ivandry");
  await owner.getByRole("option", { name: /Ivandry/ }).click();
  await owner.getByRole("button", { name: "Confirmer la position" }).click();
  await owner.getByLabel("Faire de ce lieu l’adresse principale").check();
  await owner.getByRole("button", { name: "Ajouter le lieu" }).click();
  // One expression for the whole row ties the mark to this place; two separate searches could be
  // satisfied by different rows.
  await owner.getByRole("row", { name: /Agence d’Ivandry.*Adresse principale/ }).waitFor();
  await colleague.getByText("Lot II K 20").waitFor();

  await open(owner, "Profil");
  await owner.getByRole("button", { name: "Modifier le profil" }).click();
  await owner.getByLabel(/^Nom\*/).fill("Épicerie Soa");
  await choose(owner, /^Devise de l’espace/, /^EUR/);
  await owner.getByRole("button", { name: "Enregistrer" }).click();
  // The message may stand in more than one spot, and a locator that matches several elements fails
  // when waited for, hence the first.
  await owner
    .getByText(/^La devise ne peut plus changer/)
    .first()
    .waitFor();
  // The refusal concerns the currency alone, yet the name typed in the same form must survive it,
  // so that the user can correct and send again.
  expect(await owner.getByLabel(/^Nom\*/).inputValue()).toBe("Épicerie Soa");
  await owner.getByRole("dialog").getByRole("button", { name: "Fermer" }).click();
});

test("a module that is switched off leaves every open page, and comes back", async ({ application }) => {
  const owner = await application.openInEspace("hanta", "/espace");
  const colleague = await application.openInEspace("tiana", "/espace");
  // A locator is searched anew at each use, so this one constant serves to see the link present,
  // gone and back.
  const link = colleague.getByRole("navigation", { name: "Applications" }).getByRole("link", { name: "Comptabilité" });
  await link.waitFor();
  await owner.getByRole("main").getByRole("link", { name: "Gérer les applications" }).click();
  const moduleSwitch = owner.getByRole("group", { name: "Activation du module Comptabilité" }).locator("label");
  await moduleSwitch.click();
  // Switching off asks for a confirmation, whereas switching on further down takes effect with the
  // click alone.
  await owner.getByRole("button", { name: "Désactiver", exact: true }).click();
  await link.waitFor({ state: "detached" });
  // The owner's own page must drop the module too. Polling is needed because a single count could
  // run before the page has changed.
  await expect.poll(() => owner.getByRole("button", { name: "Comptabilité", exact: true }).count()).toBe(0);
  await moduleSwitch.click();
  await link.waitFor();
});

test("a workspace sends its papers and is verified", async ({ application }) => {
  const page = await application.openInEspace("hanta", "/espace", { sousDomaine: "cafe-reseau" });
  await open(page, "Profil");
  await page.getByRole("link", { name: "Faire vérifier l’espace" }).click();
  await page.getByLabel(/NIF/).fill("3000123456");
  await page.getByLabel(/STAT/).fill("47111 11 2019 0 10234");
  await choose(page, /^Type de justificatif/, "Carte fiscale");
  // The path is relative to the directory the tests are started from.
  await page.locator("input[type=file]").setInputFiles("public/images/brevantil-hero.webp");
  await page.getByRole("button", { name: "Envoyer ma demande" }).click();
  await page.getByText("En cours", { exact: true }).waitFor();

  const staff = await application.openBrowser();
  // The request is approved on the platform's own address, not in the application, while the
  // workspace page stays open and has to show the new state without a reload.
  await staff.goto(`${application.platform.url}/verifications`);
  await staff.getByRole("button", { name: "Valider" }).click();
  await page.getByText("Validée", { exact: true }).waitFor();
  await open(page, "Profil");
  await page.getByLabel("Espace vérifié").first().waitFor();
});

test("an owner hands the workspace over, and with it the right to do so", async ({ application }) => {
  const owner = await application.openInEspace("hanta", "/espace");
  const successor = await application.openInEspace("noro", "/espace");
  // Both stand on the members page before the transfer, so the button has to appear for one and
  // vanish for the other on pages already open.
  await open(successor, "Membres");
  await open(owner, "Membres");
  await owner.getByRole("button", { name: "Transférer la propriété" }).click();
  await choose(owner, /^Membre qui devient propriétaire/, /Noro/);
  // This gives up ownership, which is why the button leaves the owner's page at the end. The
  // history helper below makes the opposite choice and keeps it.
  await owner.getByLabel("Quitter la propriété").check();
  await owner.getByRole("button", { name: "Lancez la procédure de transfert" }).click();
  await successor.getByRole("button", { name: "Transférer la propriété" }).waitFor();
  await owner.getByRole("button", { name: "Transférer la propriété" }).waitFor({ state: "detached" });
});

/** Solo joins, is promoted and gets the workspace, which gains a place and loses a module. */
const makeHistory = async ({ platform }: Application) => {
  // Writes a session straight into the platform, which spares the sign-in pages, and binds the
  // device to the grocery workspace. An unknown user fails the test here rather than in a later
  // call.
  const deviceOf = (utilisateurId: number) => {
    const { token } = platform.sessions.create(
      platform.store(utilisateurs).get(utilisateurId) ?? expect.fail(),
      "Test",
    );
    return openDevice(platform, token, demo.epicerie);
  };
  const owner = deviceOf(demo.hanta);
  await owner.call("POST /espaces/invitations", { email: "solo@brevantil.test", role: "caissier" });
  const link = platform.outbox.lastTo("solo@brevantil.test")?.text.match(/\/invitations\/\S+/)?.[0];
  await deviceOf(demo.solo).call(`POST ${link}/accept`, {});
  // Relies on the member list ending with the person who joined last.
  const solo = (await owner.call("GET /espaces/membres")).at(-1);
  await owner.call(`PATCH /espaces/membres/${solo.espaceMembreId}`, { role: "admin" });
  // The name comes after the spread so that it replaces the one of the empty form.
  await owner.call("POST /espaces/lieux", { ...emptyLieuForm, nom: "Agence" });
  await owner.call("PATCH /espaces/modules/comptabilite", { active: false });
  await owner.call("POST /espaces/propriete/transfert", {
    nouveauProprietaireUtilisateurId: demo.solo,
    conserverPropriete: true,
  });
};

test("the history tells what was done here, page by page, and finds it again", async ({ application }) => {
  await makeHistory(application);
  const owner = await application.openInEspace("hanta", "/espace");
  // Limits the audit store to this workspace, so entries of others are neither counted nor copied.
  const history = ownedBy(application.platform.store, demo.epicerie)(auditEntries);
  const [oldest, ...others] = history.all();
  if (!oldest) throw new Error("Nothing was written into the history");
  // The identifier is taken out so that the copies do not repeat it.
  const { espaceAuditEntryId: _, ...entry } = oldest;
  // Fills the history to 101 entries, one more than a page holds. Counting starts at the present
  // total and includes 100: with 6 entries it runs from 6 to 100, adds 95 and ends at 101.
  for (let count = others.length + 1; count <= 100; count++) history.add({ ...entry, action: "Ancienne" });

  await open(owner, "Audit");
  await owner.getByText("Actions 1 à 100").waitFor();
  await owner.getByRole("button", { name: "Suivant" }).click();
  await owner.getByText("Actions 101 à 101").waitFor();
  for (const action of [
    "Invitation acceptée",
    "Membre modifié",
    "Lieu ajouté",
    "Module désactivé",
    "Propriété transférée",
  ]) {
    // The searches begin on the second page, where a single entry stands, so they must look
    // through the whole history. Each fill replaces the previous words.
    await owner.getByRole("searchbox").fill(action);
    await owner.locator("td", { hasText: action }).first().waitFor();
  }
});

test("a module whose path leads out of it is opened from nowhere, and the others stay", async ({ application }) => {
  const page = await application.openInEspace("hanta", "/espace");
  // Only the answer to the browser is altered: the real list is fetched from the platform, and its
  // status and headers are kept.
  await page.route(`${apiUrl}/modules`, async (route) => {
    const response = await route.fetch({ url: `${application.platform.url}/modules` });
    // The pattern stays within one quoted value and, having no global flag, changes just the first
    // path that ends in "crm".
    const body = (await response.text()).replace(/"pathModule":"[^"]*crm"/, '"pathModule":"/comptes/profil"');
    await route.fulfill({ response, body });
  });
  // The first load happened before the route was in place, so the altered list is seen only after
  // this.
  await page.reload();
  const tiles = page.getByRole("region", { name: "Applications actives" });
  await tiles.getByText("Indisponible").waitFor();
  await tiles.getByRole("link", { name: "Inventaire" }).waitFor();
  expect(await page.getByRole("link", { name: "CRM" }).count()).toBe(0);
});
