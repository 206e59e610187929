/*
 * Runs the guard inside the real AuthProvider, with only the platform's answers stubbed, so that
 * the session check itself leads to each outcome: a redirect for a visitor, an error page with a
 * retry when the check fails, the page once a person is known.
 */
import { pathOf, refusal, stubPlatform, success } from "@tests/helpers/components/platformStub";
import { stubBridge } from "@tests/helpers/components/stubBridge";
import { hanta } from "@tests/helpers/components/testPerson";
import { MemoryRouter } from "react-router";
import { expect, test, vi } from "vitest";
import { page } from "vitest/browser";
import { render } from "vitest-browser-react";
import { setAppNavigate, setInAppRoutePatterns } from "@/core/navigation/openLink";
import { AuthProvider } from "@/core/session/contextAuthentification";
import { AccountSessionGuard } from "./AccountSessionGuard";

const navigate = vi.fn();
setAppNavigate(navigate);
setInAppRoutePatterns(["/connexion"]);
stubBridge();

const open = () =>
  render(
    <MemoryRouter initialEntries={["/comptes/espaces?vue=2"]}>
      <AuthProvider>
        <AccountSessionGuard>Mes espaces</AccountSessionGuard>
      </AuthProvider>
    </MemoryRouter>,
  );

test("a visitor signs in first, and the way back is kept", async () => {
  // The guard takes the query from window.location, which MemoryRouter leaves alone, so the real
  // address needs it too.
  window.history.replaceState(null, "", "?vue=2");
  stubPlatform(() => refusal(401, "authenticationRequired"));
  await open();
  // The redirect comes from an effect that runs once the refusal has arrived, hence the wait.
  await vi.waitFor(() => expect(navigate).toHaveBeenCalledTimes(1));
  const target = "/connexion?redirect=%2Fcomptes%2Fespaces%3Fvue%3D2";
  expect(navigate).toHaveBeenCalledWith(target, expect.objectContaining({ replace: true }));
  expect(page.getByText("Mes espaces").query()).toBeNull();
});

test("a session that can't be checked is checked again on demand", async () => {
  // The stub reads this at each request, so one stub serves both the failures and the recovery.
  let isReachable = false;
  stubPlatform((request) => {
    if (!isReachable) throw new TypeError("unreachable");
    return success(pathOf(request) === "/auth/me" ? hanta : null);
  });
  await open();
  const retry = page.getByRole("button", { name: "Réessayer" });
  // This retry fails as well, and must leave the same error page with its button.
  await retry.click();
  await expect.element(page.getByText("La session ne peut pas être vérifiée pour le moment.")).toBeVisible();
  isReachable = true;
  await retry.click();
  await expect.element(page.getByText("Mes espaces")).toBeVisible();
});
