/*
 * Checks that the verification page follows a decision made while it is open. The stub reads
 * `verification` at each request, so assigning to that variable changes the next answer, and the
 * received event has to make the page ask again.
 */
import { stubPlatform, success } from "@tests/helpers/components/platformStub";
import { renderInEspace } from "@tests/helpers/components/renderInEspace";
import { expect, test } from "vitest";
import { page } from "vitest/browser";
import type { UtilisateurVerification } from "@/core/records/account";
import PersonalVerificationPage from "./PersonalVerificationPage";

const pending: UtilisateurVerification = {
  utilisateurVerificationId: 1,
  utilisateurId: 1,
  status: "pending",
  documents: [],
  motifRejet: null,
  soumisAt: "2026-01-01T08:00:00Z",
  decideAt: null,
  decideParUtilisateurId: null,
};

test("who waits for the decision on this page sees it come", async () => {
  let verification = pending;
  stubPlatform(() => success(verification));
  const { receive } = await renderInEspace(<PersonalVerificationPage />, { url: "/comptes/profil/verifications" });
  await expect.element(page.getByText("En cours d’examen")).toBeVisible();

  // The answer is changed before the event, as a page that asked at once would otherwise still be
  // told "pending".
  verification = { ...pending, status: "rejected", motifRejet: "Photo illisible" };
  receive("compte:verification:rejected");
  await expect.element(page.getByText("Photo illisible")).toBeVisible();
});
