/*
 * Renders the registration flow in a browser against a stubbed platform and submits its last step
 * twice. It checks that a single account is requested and that the session status in the answer
 * decides the next address.
 */
import { pathOf, stubPlatform, success } from "@tests/helpers/components/platformStub";
import { renderInEspace } from "@tests/helpers/components/renderInEspace";
import { hanta } from "@tests/helpers/components/testPerson";
import { expect, test, vi } from "vitest";
import { page } from "vitest/browser";
import { setAppNavigate, setInAppRoutePatterns } from "@/core/navigation/openLink";
import { RegistrationFlow } from "./RegistrationFlow";

/**
 * Takes two fields out of the test person; the rest serves as the session in the answer.
 */
const { profilIncomplet, verified, ...session } = hanta;
/**
 * A verified address and a filled profile put the flow straight at its password step.
 */
const draft = {
  registrationDraftId: "d1",
  email: hanta.email,
  expiration: "2099-01-01T00:00:00Z",
  emailVerifie: true,
  profil: { nom: "Rakoto", prenom: "Hanta", telephone: "+261341200011" },
};

test.each([
  ["active", session, "/inscriptions/resume?redirect=%2Ftarification"],
  ["activationFailed", null, "/connexion?registration=sessionActivationFailed&redirect=%2Ftarification"],
])("two presses make one account, and lead on when its session is %s", async (sessionStatus, opened, nextPage) => {
  const navigate = vi.fn();
  setAppNavigate(navigate);
  setInAppRoutePatterns(["/connexion", "/inscriptions/resume"]);
  // The only GET expected is the reading of the draft; other methods get the answer of a created
  // account.
  const requests = stubPlatform((request) =>
    success(
      request.method === "GET"
        ? draft
        : { utilisateurId: 1, sessionStatus, registrationDraftCleanupStatus: "deleted", session: opened },
    ),
  );
  await renderInEspace(<RegistrationFlow invitationToken={null} />, {
    url: "/inscriptions?registrationDraftId=d1&redirect=%2Ftarification",
    utilisateur: null,
  });

  // This password meets all five rules: nine characters, with é counting as the symbol.
  await page.getByPlaceholder("Mot de passe", { exact: true }).fill("Abcdefg1é");
  await page.getByPlaceholder("Confirmez le mot de passe").fill("Abcdefg1é");
  const form = document.querySelector("form");
  // Both submits happen in the same tick, before a disabled button could stop the second.
  form?.requestSubmit();
  form?.requestSubmit();
  await vi.waitFor(() => expect(navigate).toHaveBeenCalledWith(nextPage, expect.anything()));
  // The exact list proves that the second press sent nothing.
  expect(requests.map(pathOf)).toEqual(["/auth/registration-drafts/d1", "/auth/register"]);
  await expect.element(page.getByRole("button", { name: "Création du compte…" })).toBeDisabled();
});
