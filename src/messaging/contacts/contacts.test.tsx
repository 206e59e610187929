/*
 * Runs the search panel and the received requests in a real browser page against a stubbed
 * platform. Each test keeps its server state in local variables that the stub reads at each call,
 * so a later read sees what an earlier write changed. The steps depend on one another and must
 * stay in order.
 */
import { pathOf, stubPlatform, success } from "@tests/helpers/components/platformStub";
import { renderInEspace } from "@tests/helpers/components/renderInEspace";
import { expect, test } from "vitest";
import { page } from "vitest/browser";
import { ContactSearchPanel } from "./ContactSearchPanel";
import { IncomingContactRequestsList } from "./IncomingContactRequestsList";

const request = {
  demandeContactId: 7,
  demandeurUtilisateurId: 5,
  cibleUtilisateurId: 1,
  demandeurVerified: false,
  cibleVerified: true,
  status: "pending",
  message: null,
  dateCreation: "2026-01-01T08:00:00Z",
  respondedAt: null,
  demandeurEmail: "solo@brevantil.test",
  demandeurLabel: "Solo Ravelo",
  cibleEmail: "hanta@brevantil.test",
  cibleLabel: "Hanta Rakoto",
};

test("what is typed in one go is searched once, a person is asked once, and blanks take the people away", async () => {
  const solo = {
    contactType: "utilisateur",
    utilisateurId: 5,
    verified: false,
    nom: "Solo Ravelo",
    sousDomaine: "riz",
  };
  // Stays empty until the POST, so the first read of sent requests leaves the button in place and
  // the next one replaces it.
  const sent: (typeof request)[] = [];
  const requests = stubPlatform(({ method, url }) => {
    if (method === "POST") sent.push({ ...request, demandeurUtilisateurId: 1, cibleUtilisateurId: 5 });
    // Tested before the general reply, since a search is a GET too and would otherwise get the
    // sent requests.
    if (url.includes("/search")) return success([solo]);
    return success(method === "POST" ? sent[0] : sent);
  });
  await renderInEspace(<ContactSearchPanel />);
  await page.getByRole("searchbox").click();
  // Typed within the page: between the driver's keys, a busy machine can pause for longer than the debounce.
  for (const letter of "sol") {
    document.execCommand("insertText", false, letter);
    // Gives the page a turn between letters, so that each one is handled as its own input.
    await new Promise((resolve) => setTimeout(resolve));
  }
  await expect.element(page.getByText("@riz")).toBeVisible();
  const add = page.getByRole("button", { name: "Ajouter" });
  await add.click();
  // Looked for inside the list item, because the action's success text has the same words.
  await expect.element(page.getByRole("listitem").getByText("Demande envoyée")).toBeVisible();
  await expect.element(add).not.toBeInTheDocument();

  await page.getByRole("searchbox").fill("  ");
  await expect.element(page.getByText("@riz")).not.toBeInTheDocument();
  const searches = requests.map(pathOf).filter((path) => path.includes("/search"));
  // The exact list proves two things: "s" and "so" were not searched, and neither were the blanks.
  expect(searches).toEqual(["/api/messages/contacts/search?q=sol&limit=20"]);
});

test("a request waits until its own answer has come back, and new ones appear by themselves", async () => {
  let pending = [request];
  // The first reply contradicts the click on "Accepter", the second agrees with it.
  const answers = [
    { ...request, status: "rejected" },
    { ...request, status: "accepted" },
  ];
  stubPlatform(({ method }) => {
    if (method === "GET") return success(pending);
    // One reply left means this is the second click. The first POST finds two and keeps the
    // request pending; the second empties the list before the component reads it again.
    if (answers.length === 1) pending = [];
    return success(answers.shift());
  });
  const { receive } = await renderInEspace(<IncomingContactRequestsList />);
  const accept = page.getByRole("button", { name: "Accepter" });
  await accept.click();
  await expect.element(page.getByText("La réponse reçue ne correspond pas à la demande traitée.")).toBeVisible();
  // The row must still be there after the failed answer, with its button enabled again.
  await accept.click();
  await expect.element(page.getByText("Demande acceptée.")).toBeVisible();
  await expect.element(page.getByText("Aucune demande en attente")).toBeVisible();

  // Nothing is clicked from here on: the socket event alone has to bring in the new request.
  pending = [{ ...request, demandeContactId: 8, demandeurLabel: "Noro Razafy" }];
  receive("contact:changed");
  await expect.element(page.getByText("Noro Razafy")).toBeVisible();
});
