/*
 * These lines play a whole recruitment with two browser sessions: an employer who publishes an
 * offer and decides, and a candidate who applies from another workspace. The offer's id, taken
 * from the employer's address, leads the candidate to the application form. From then on each
 * side's steps wait for what the other has done, up to the hiring and the closing of the offer.
 * The candidate's session has to end on the application's status page, because it is reloaded
 * there later.
 */
import { addTestCandidate } from "@platform/areas/rh/candidatures/addTestCandidate";
import type { Page } from "playwright";
import { expect } from "vitest";
import { test } from "./helpers/journey";
import { button, follow, navigate, press } from "./helpers/steps";
import { phone } from "./helpers/testSettings";

/**
 * The option's name may be just a part of the full text, in any case, but it must match one option
 * only.
 */
const choose = async (page: Page, label: RegExp, name: string) => {
  await page.getByRole("combobox", { name: label }).click();
  await page.getByRole("option", { name }).click();
};

/**
 * The decisions are pressed in order, so a second name can answer a confirmation. The note must be
 * new each time: the wait looks for it in the list, and an old one would end it too early.
 */
const decide = async (page: Page, note: string, ...decision: string[]) => {
  await page.getByLabel(/^Motif de la décision/).fill(note);
  for (const name of decision) await press(page, name);
  await page.getByRole("listitem").filter({ hasText: note }).waitFor();
};

/** A CV that was written before there was an account. */
const cvDraft = {
  id: "local-1",
  dataCv: { modelCv: "ats", content: { prenom: "Solo", nom: "Ravelo" }, render: {}, layout: {} },
  dateCreation: "",
  dateModification: "",
};

/** Publishes an offer with a poster, and returns its id. */
const publishOffer = async (page: Page) => {
  await follow(page, "Créer une offre");
  await page.getByLabel(/^Intitulé du poste/).fill("Vendeuse ou vendeur");
  await page.getByLabel(/^Lieu ou organisation/).fill("Sur site");
  await choose(page, /^Contrat proposé/, "CDD");
  await choose(page, /^Type d’emploi/, "Temps partiel");
  await page.getByLabel(/^Missions du poste/).fill("Accueillir les clients.");
  await page.locator("input[type=file]").setInputFiles("public/images/brevantil-hero.webp");
  const poster = page.getByRole("img", { name: "Affiche de l’offre : Vendeuse ou vendeur" });
  await poster.waitFor();
  await press(page, "Enregistrer le brouillon");
  await press(page, "Publier");
  // This button appears once the offer is published. Waiting for it also makes sure that the
  // address read below is the saved offer's.
  await button(page, "Suspendre").waitFor();
  // After saving, the poster must come from the platform's image address and no longer from the
  // local file.
  expect(await poster.getAttribute("src")).toContain("/image/rh/");
  return page.url().split("/").at(-1);
};

test("an offer is published, a candidate applies from another workspace, and is hired", async ({ application }) => {
  addTestCandidate(application.platform.store);
  const page = await application.openInEspace("hanta", "/espace/rh/offres");
  const offerPath = `/espace/rh/offres/${await publishOffer(page)}`;
  await navigate(page, "/espace/rh/candidatures");
  await page.getByText("Mialy Rakotondrabe").waitFor();

  // The link leads on to the form once a workspace is chosen.
  const candidate = await application.openAs("solo", offerPath.replace("rh/offres", "tasmio/postuler"), phone);
  // The function runs in the browser and can't see this file's variables, so the draft is passed
  // to it as a JSON string. It must be stored before the documents are opened, where the move is
  // offered.
  await candidate.evaluate((drafts) => localStorage.setItem("rorererad_drafts", drafts), JSON.stringify([cvDraft]));
  await candidate.getByText("Atelier Solo").first().click();
  await follow(candidate, "Mes documents");
  await press(candidate, "Modifier CV de Solo Ravelo");
  await press(candidate, "Oui, le déplacer");
  await press(candidate, /^Retour vers/);
  // The first choice proves that the moved CV is now on offer; the second replaces it with the one
  // that is sent.
  await choose(candidate, /^CV personnel/, "· Solo Ravelo");
  await choose(candidate, /^CV personnel/, "Responsable logistique");
  await candidate.getByLabel(/^Nom complet/).fill("Solo Ravelo");
  await candidate.getByLabel(/^Email/).fill("solo@exemple.mg");
  // The form waits while the documents are written.
  await follow(candidate, "Adapter le CV sélectionné");
  await press(candidate, "Section suivante");
  await candidate.waitForURL("**/assistant-cv/profil?**");
  await press(candidate, "Styles & mise en page");
  await candidate.waitForURL("**/apercu/cv/**");
  // The trip through the CV editor leaves the application form and comes back to it. The name and
  // email are not typed again, so they must survive.
  await follow(candidate, "Retour à l’offre d’emploi");
  await choose(candidate, /^Lettre de motivation/, "Candidature au poste de directrice logistique");
  await candidate.getByRole("checkbox").check();
  await press(candidate, "Envoyer ma candidature");
  await candidate.getByText("Reçue", { exact: true }).waitFor();
  // Going back must not offer the form a second time. Going forward returns to the status page for
  // the later reload.
  await candidate.goBack();
  await candidate.getByText("Candidature déjà envoyée").waitFor();
  await candidate.goForward();

  // The employer's list has been open since before the application, and the new name must appear
  // without a reload.
  await follow(page, "Solo Ravelo");
  // The tags must be visible as characters. Were they taken as markup, the text would be the bare
  // name and this would not match.
  await page.getByText("<b>Ravelo</b>", { exact: true }).waitFor();
  await page.getByRole("img", { name: "Image transmise" }).waitFor();
  await page.getByText("Lettre transmise").click();
  await page.getByText("Candidature au poste de directrice logistique").waitFor();

  await decide(page, "Bon profil", "Présélectionner");
  await page.getByLabel(/^Date et heure/).fill("2030-01-14T09:30");
  await page.getByLabel(/^Lieu ou lien/).fill("Bureau");
  await press(page, "Enregistrer l’entretien");
  // The line ends with the shortlisting note, although no note was typed for the interview.
  await page.getByText("14 janv. 2030, 09:30 · Bureau · Bon profil").waitFor();
  await decide(page, "Essai réussi", "Retenir", "Retenir la candidature");
  // "Refuser" now stands where "Retenir" was, as that stood where "Présélectionner" was: a second press only asks.
  await press(page, "Refuser");
  await page.getByRole("dialog", { name: "Refuser cette candidature ?" }).waitFor();
  // Cancelling must leave the candidate retained, since the hiring form is filled in next.
  await press(page, "Annuler");
  await page.getByLabel(/^Poste/).fill("Vendeur");
  await page.getByLabel(/^Service/).fill("Boutique");
  await page.getByLabel(/^Début d’emploi/).fill("2030-02-01");
  await page.getByRole("checkbox", { name: /^Reprendre/ }).check();
  await press(page, "Confirmer l’embauche");
  await page.waitForURL("**/espace/rh/employes/*");

  await candidate.reload();
  await candidate.getByText("Embauchée", { exact: true }).waitFor();

  await navigate(page, offerPath);
  await press(page, "Suspendre");
  await button(page, "Republier").waitFor();
  await press(page, "Clôturer");
  await page.getByText("Clôturée", { exact: true }).waitFor();
  // Checked after the closed state is shown: an offer that is closed can no longer be edited.
  expect(await button(page, "Modifier l’offre").count()).toBe(0);
});
