/*
 * Checks, in a browser, what the children of the workspace provider keep and lose when a check of
 * the session ends. The session and workspace providers are the real ones, with a new query client
 * for each rendering and a stubbed platform behind them. One test changes the person through a
 * reload of the session; the other holds back the answer to the first check.
 */
import { QueryClientProvider, useQuery } from "@tanstack/react-query";
import { heldAnswer } from "@tests/helpers/components/heldAnswer";
import { pathOf, refusal, stubPlatform, success } from "@tests/helpers/components/platformStub";
import { stubBridge } from "@tests/helpers/components/stubBridge";
import { hanta } from "@tests/helpers/components/testPerson";
import type { ReactNode } from "react";
import { MemoryRouter } from "react-router";
import { expect, test } from "vitest";
import { page } from "vitest/browser";
import { render } from "vitest-browser-react";
import { createQueryClient } from "../api/queryClient";
import { rememberQuery, withLastQuery } from "../navigation/lastQueries";
import { SocketProvider } from "../realtime/contextSocket";
import { AuthProvider, useAuth } from "../session/contextAuthentification";
import { EspaceActiveProvider } from "./contextEspaceActive";

stubBridge();

const show = (children: ReactNode) =>
  render(
    <MemoryRouter>
      <QueryClientProvider client={createQueryClient()}>
        <AuthProvider>
          <EspaceActiveProvider>{children}</EspaceActiveProvider>
        </AuthProvider>
      </QueryClientProvider>
    </MemoryRouter>,
  );

test("who signs in after another person never sees that person's data", async () => {
  // Each request to "/auth/me" takes the next person from the list: the first check signs in one,
  // and the click on the button brings the other, under another id.
  const people = [hanta, { ...hanta, utilisateurId: 2, email: "tiana@brevantil.test" }];
  stubPlatform((request) => success(pathOf(request) === "/auth/me" ? people.shift() : []));
  const shown = new Set<string>();

  // The query key names no person and the data stays fresh for a minute, so only an emptied cache
  // makes the second person's query run anew.
  const Notifications = () => {
    const { utilisateur, reloadSession } = useAuth();
    const email = utilisateur?.email ?? "personne";
    const { data } = useQuery({
      queryKey: ["notificationCounts"],
      queryFn: () => email,
      enabled: utilisateur !== null,
      staleTime: 60_000,
    });
    // Collected during rendering, since another person's data might show for one render only,
    // which a look at the final page would miss.
    if (data) shown.add(`${email} voit ${data}`);
    return (
      <button type="button" onClick={reloadSession}>
        Compte de {data}
      </button>
    );
  };
  await show(<Notifications />);
  rememberQuery("/espace/crm", "q=rabe");
  await page.getByText("Compte de hanta@").click();
  await expect.element(page.getByText("Compte de tiana@")).toBeVisible();
  expect([...shown].filter((line) => line.startsWith("tiana"))).toEqual([
    "tiana@brevantil.test voit tiana@brevantil.test",
  ]);
  // The search remembered before the change of person must be gone as well.
  expect(withLastQuery("/espace/crm")).toBe("/espace/crm");
});

test("what a visitor types while the first check is under way stays when it ends", async () => {
  // The refusal waits for `release`, so the field is filled while the session is still being
  // checked.
  const check = heldAnswer(refusal(401, "authenticationRequired"));
  stubPlatform(check.answer);
  const Status = () => <p>{useAuth().authStatus}</p>;
  await show(
    <SocketProvider>
      <input aria-label="Adresse e-mail" />
      <Status />
    </SocketProvider>,
  );
  await page.getByLabelText("Adresse e-mail").fill("hanta@");
  check.release();
  await expect.element(page.getByText("anonymous")).toBeVisible();
  // The input is uncontrolled, so its text lives only in the DOM: a remount would have left it
  // empty.
  await expect.element(page.getByLabelText("Adresse e-mail")).toHaveValue("hanta@");
});
