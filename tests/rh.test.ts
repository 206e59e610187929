/*
 * After a check of the module's pages, one long test follows an employee through hiring, leave,
 * contract, evaluation and pay. A manager works on a wide screen while the employee watches on a
 * phone, and neither page is reloaded to see the other's changes. The store is used directly to
 * prepare the data, to act as a colleague and to count the staff at the end. Each stage needs the
 * employee record made at the start, and the payroll stages build on one another's amounts.
 */
import { employees } from "@platform/areas/rh/employes/employees";
import { closePayroll, payrolls } from "@platform/areas/rh/paie/payrolls";
import { todayOf } from "@platform/core/calendar/todayOf";
import { demo } from "@platform/core/demo";
import { ownedBy } from "@platform/core/own";
import type { Page } from "playwright";
import { expect } from "vitest";
import pages from "@/modules/rh/pages";
import { test } from "./helpers/journey";
import { button, follow, navigate, press } from "./helpers/steps";
import { testEveryPage } from "./helpers/testEveryPage";
import { phone } from "./helpers/testSettings";

testEveryPage("rh", pages);

const choose = async (page: Page, label: RegExp, option: string) => {
  await page.getByRole("combobox", { name: label }).click();
  await page.getByRole("option", { name: option }).click();
};

/**
 * Labels match by their beginning, and the fields are filled in the order given. A key must
 * therefore begin one label only on the current page: "Date de fin" would also find "Date de fin
 * retenue" if both were shown.
 */
const fill = async (page: Page, values: Record<string, string>) => {
  for (const [label, value] of Object.entries(values)) await page.getByLabel(new RegExp(`^${label}`)).fill(value);
};

test("an employee is recorded, takes leave, gets a contract and an evaluation, and is paid", async ({
  application,
}) => {
  const own = ownedBy(application.platform.store, demo.epicerie);
  // Frees the member from any employee record already linked, so that the new one can take the
  // link. Ending the old record also keeps it out of the headcount compared at the end.
  for (const { id } of own(employees).where({ utilisateurId: demo.mamy }))
    own(employees).change(id, { utilisateurId: null, endedOn: "2020-01-01" });
  const hanta = await application.openInEspace("hanta", "/espace/rh/employes");
  const mamy = await application.openInEspace("mamy", "/espace/rh", { viewport: phone });

  await follow(hanta, "Créer un employé");
  await fill(hanta, { "Nom complet": "Mamy A.", Poste: "Chef de rayon", Service: "Boutique" });
  await fill(hanta, { "Début d’emploi": "2020-01-06" });
  // This link ties the phone's login to the new record; the leave asked there then appears under
  // this employee's name.
  await choose(hanta, /^Membre Brevantil lié/, "Mamy Andria");
  await press(hanta, "Enregistrer");
  await hanta.getByRole("heading", { level: 1, name: "Mamy A." }).waitFor();

  // Leave: asked on a phone, granted for fewer days, and shown there at once.
  await press(mamy, "Gérer les congés");
  await button(mamy, "Demander un congé").first().click();
  // The end is one day before the start, so the request is refused. Correcting the end alone is
  // enough, as the other fields are kept.
  await fill(mamy, { "Date de début": "2090-03-10", "Date de fin": "2090-03-09", "Motif de la demande": "Repos" });
  await press(mamy, "Envoyer ma demande");
  await mamy.getByText("La date de fin ne peut pas précéder").waitFor();
  await fill(mamy, { "Date de fin": "2090-03-14" });
  await press(mamy, "Envoyer ma demande");
  await mamy.getByText("Demandée", { exact: true }).waitFor();
  // The one who asks for leave must not be offered the means to decide on it.
  expect(await button(mamy, "Examiner").count()).toBe(0);

  await navigate(hanta, "/espace/rh/conges");
  await press(hanta.getByRole("row", { name: "Mamy A." }), "Examiner");
  // No reason has been typed yet, and a refusal needs one.
  expect(await button(hanta, "Refuser").isDisabled()).toBe(true);
  // The request runs to 14 March, but only the days up to the 12th are granted.
  await fill(hanta, { "Motif de la décision": "Accordé", "Date de fin retenue": "2090-03-12" });
  // Looking at another request takes nothing of it away.
  await press(hanta.getByRole("row", { name: "Noro Razafy" }).filter({ hasText: "Demandée" }), "Examiner");
  await hanta.getByRole("heading", { name: "Décision : Noro Razafy" }).waitFor();
  await press(hanta.getByRole("row", { name: "Mamy A." }), "Examiner");
  await press(hanta, "Approuver et enregistrer");
  await mamy.getByText("Approuvée", { exact: true }).waitFor();
  // The shorter end date was typed before the other request was opened, so seeing it here shows
  // that it was kept.
  await mamy.getByText("12 mars 2090").waitFor();

  await navigate(hanta, "/espace/rh/contrats");
  await press(hanta, "Enregistrer un contrat");
  // Saving the empty form first checks that an employee is required.
  await press(hanta, "Enregistrer");
  await hanta.getByText("Choisissez un employé.").waitFor();
  await choose(hanta, /^Employé/, "Mamy A.");
  // The point groups thousands: 450.000 is stored and shown as 450 000.
  await fill(hanta, { Intitulé: "CDI", Début: "2020-01-06", Rémunération: "450.000", Périodicité: "Mensuel" });
  await press(hanta, "Enregistrer");
  await hanta.getByRole("row", { name: /Mamy A\..*450\s000 Ar/ }).waitFor();

  await navigate(hanta, "/espace/rh/evaluations");
  await press(hanta, "Réaliser une évaluation");
  await choose(hanta, /^Employé/, "Mamy A.");
  await fill(hanta, { "Période ou contexte": "Mars", Évaluation: "Très bien", "Objectifs convenus": "Continuer" });
  await press(hanta, "Enregistrer mon évaluation");
  await hanta.getByText("Mamy A. · Mars").waitFor();

  // Pay: a draft can’t be closed over corrections that are not saved.
  await navigate(hanta, "/espace/rh/paie");
  await press(hanta, "Préparer une paie");
  // The day comes from the platform's own calendar, not from the machine running the test, whose
  // date could differ.
  const today = todayOf(own);
  await fill(hanta, { "Début de période": today, "Fin de période": today });
  await choose(hanta, /^Employé/, "Mamy A.");
  await fill(hanta, { Libellé: "Salaire", Montant: "100000" });
  await press(hanta, "Ajouter l’élément");
  await hanta.getByText("Mamy A. · Salaire").waitFor();
  await press(hanta, "Enregistrer le brouillon");
  await hanta.getByText(/Brouillon · Net 100\s000\sAr/).waitFor();
  // What is added next belongs to that draft: a second one would pay the month twice.
  await fill(hanta, { Libellé: "Panier", Montant: "5000" });
  await press(hanta, "Enregistrer le brouillon");
  await hanta.getByText(/Brouillon · Net 105\s000\sAr/).click();
  // 100 000 + 5 000 gives 105 000. With the old total gone, the draft was changed and no second
  // one was made beside it.
  expect(await hanta.getByText(/Net 100\s000\sAr/).count()).toBe(0);
  await press(hanta, "Modifier");
  // An element that was typed but not added is one too: saving adds it, once it’s complete.
  await fill(hanta, { Libellé: "Prime", Montant: "25000" });
  await press(hanta, "Clôturer");
  await hanta.getByText("Enregistrez d’abord").waitFor();
  await press(hanta, "Enregistrer le brouillon");
  await hanta.getByText("Choisissez un employé.").waitFor();
  await choose(hanta, /^Employé/, "Mamy A.");
  await press(hanta, "Enregistrer le brouillon");
  // 105 000 + 25 000 = 130 000, so the bonus was added once despite the refused attempt.
  await hanta.getByText(/Brouillon · Net 130\s000\sAr/).waitFor();
  await press(hanta, "Clôturer");
  await press(hanta, "Confirmer la clôture");
  await hanta.getByText(/Clôturée · Net 130\s000\sAr/).waitFor();
  await hanta.getByRole("row", { name: /Prime.*25\s000/ }).waitFor();
  await hanta.getByText("débitez le 421").waitFor();
  expect(await button(hanta, "Modifier").count()).toBe(0);

  // A colleague closes the draft that is being corrected: the next payroll doesn’t begin with it.
  await hanta.getByText(/Brouillon · Net/).click();
  await press(hanta, "Modifier");
  await choose(hanta, /^Employé/, "Mamy A.");
  await fill(hanta, { Libellé: "Prime", Montant: "25000" });
  // Closes the draft in the store while the page is still editing it. The failure call never
  // returns, so closePayroll always receives a payroll.
  closePayroll(own, own(payrolls).find({ status: "draft" }) ?? expect.fail("No draft"));
  await press(hanta, "Enregistrer le brouillon");
  await hanta.getByText("ne peut plus être modifiée").waitFor();
  // Several buttons may be called "Fermer"; the expanded state picks the one that belongs to the
  // open payroll.
  await hanta.getByRole("button", { name: "Fermer", expanded: true }).click();
  await press(hanta, "Préparer une paie");
  // The heading shows that a new payroll begins, without the correction that could not be saved.
  await hanta.getByRole("heading", { name: "Préparer une paie" }).waitFor();

  await navigate(hanta, "/espace/dashboard/rh");
  const employed = own(employees).where({ endedOn: null }).length;
  const figure = hanta.getByRole("article").filter({ hasText: "Employés en poste" });
  // The expected number is counted from the store, so it follows the demo data. The exact match
  // keeps a figure such as 12 from passing for 1 or 2.
  await figure.getByText(String(employed), { exact: true }).waitFor();
});
