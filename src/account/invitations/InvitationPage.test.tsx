/*
 * Runs the invitation page against a stubbed platform and checks both what the person sees and
 * which requests go out. The cases are an invitation meant for another address, and a refusal
 * whose answer arrives or gets lost.
 */
import { stubPlatform, success } from "@tests/helpers/components/platformStub";
import { renderInEspace } from "@tests/helpers/components/renderInEspace";
import { Route, Routes } from "react-router";
import { expect, test } from "vitest";
import { page } from "vitest/browser";
import InvitationPage from "./InvitationPage";

/**
 * Pending and far from expiry, so the buttons show. Its e-mail differs from that of the test
 * session, which the first test depends on.
 */
const invitation = {
  espaceInvitationId: 1,
  espaceId: 2,
  verified: false,
  nomEspace: "Café Réseau",
  logoUrl: null,
  email: "lova@example.test",
  role: "gerant",
  status: "pending",
  expiration: "2099-01-01T00:00:00Z",
  envoyeeAt: null,
  respondedAt: null,
  inviteParUtilisateurId: 2,
  accountExists: true,
  dateCreation: "2026-01-01T00:00:00Z",
  dateModification: "2026-01-01T00:00:00Z",
};

const open = () =>
  renderInEspace(
    <Routes>
      <Route path="/invitations/:token" element={<InvitationPage />} />
    </Routes>,
    { url: "/invitations/t" },
  );
/**
 * Without `exact`, "Accepter" would also match "Se connecter pour accepter", the button of a
 * signed-out person.
 */
const press = (name: string) => page.getByRole("button", { name, exact: true }).click();

test("somebody else’s invitation can’t be accepted", async () => {
  const requests = stubPlatform(() => success(invitation));
  await open();
  await press("Accepter");
  await expect.element(page.getByRole("alert")).toHaveTextContent("Cette invitation est destinée à lova@example.test.");
  // The single GET shows that the check of the address comes before the POST.
  expect(requests.map(({ method }) => method)).toEqual(["GET"]);
});

test.each([
  ["arrives", () => success({ rejected: true }), ["GET", "POST"]],
  ["is lost", () => Promise.reject(new TypeError("Failed to fetch")), ["GET", "POST", "GET"]],
])("a refusal shows when its answer %s", async (_case, answer, methods) => {
  let status = "pending";
  const requests = stubPlatform(({ method }) => {
    if (method === "GET") return success({ ...invitation, status });
    // The status changes before the answer is given, so in the lost case the server has recorded
    // the refusal though the page never hears of it.
    status = "rejected";
    return answer();
  });
  await open();
  await press("Refuser");
  await press("Confirmer le refus");
  await expect.element(page.getByText("Cette invitation est maintenant refusée.")).toBeVisible();
  // An answer that arrives is written to the cache, so GET and POST are enough. A lost one takes a
  // second GET, which brings back "rejected".
  expect(requests.map(({ method }) => method)).toEqual(methods);
});
