/*
 * Checks the password reset page in its two forms: without a token in the URL it asks for an
 * e-mail address, with `?token=t` it asks for the new password. The tests that concern a request
 * put a stub in place of the platform, then fill the fields as a person would and look at the
 * messages shown.
 */
import { refusal, stubPlatform, success } from "@tests/helpers/components/platformStub";
import { renderInEspace } from "@tests/helpers/components/renderInEspace";
import { hanta } from "@tests/helpers/components/testPerson";
import { expect, test } from "vitest";
import { page } from "vitest/browser";
import PasswordResetPage from "./PasswordResetPage";

test("what is no e-mail address is not sent", async () => {
  const requests = stubPlatform(() => success({ passwordResetRequested: true }));
  await renderInEspace(<PasswordResetPage />, { url: "/changement-mdp", utilisateur: null });
  await page.getByRole("textbox", { name: "Email" }).fill("abc");
  await page.getByRole("button", { name: "Envoyer le lien" }).click();
  await expect.element(page.getByText("Saisissez une adresse email valide.")).toBeVisible();
  // The stub would have answered with success, so an empty list shows that the form itself held
  // "abc" back.
  expect(requests).toHaveLength(0);
});

test("somebody who is signed in finds their address filled in", async () => {
  // The other tests pass `utilisateur: null` to be signed out; leaving it away here keeps somebody
  // signed in.
  await renderInEspace(<PasswordResetPage />, { url: "/changement-mdp" });
  await expect.element(page.getByRole("textbox", { name: "Email" })).toHaveValue(hanta.email);
});

test("a weak password and a wrong confirmation are told together", async () => {
  await renderInEspace(<PasswordResetPage />, { url: "/changement-mdp?token=t", utilisateur: null });
  // "court" has five characters, under the minimum of 8, and the confirmation stays empty, so one
  // submit breaks both rules.
  await page.getByPlaceholder("Nouveau mot de passe", { exact: true }).fill("court");
  await page.getByRole("button", { name: "Définir le nouveau mot de passe" }).click();
  await expect.element(page.getByText("doit contenir 8 à 128 caractères")).toBeVisible();
  await expect.element(page.getByText("La confirmation ne correspond pas")).toBeVisible();
});

test("a link that no longer works leads to a new one", async () => {
  stubPlatform(() => refusal(400, "invalidReference", "Ce lien a expiré ou a déjà servi."));
  await renderInEspace(<PasswordResetPage />, { url: "/changement-mdp?token=t", utilisateur: null });
  // The same text in each field makes password and confirmation agree, so that the form goes on to
  // the request, which the stub refuses.
  for (const field of page.getByRole("textbox").all()) await field.fill("Motdepasse!2027");
  await page.getByRole("button", { name: "Définir le nouveau mot de passe" }).click();
  await expect.element(page.getByText("Ce lien a expiré ou a déjà servi.")).toBeVisible();
  await expect.element(page.getByText("Demander un nouveau lien")).toBeVisible();
});
