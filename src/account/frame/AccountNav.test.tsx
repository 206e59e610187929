/*
 * Renders the account menu on the preferences page with one module present but disabled, and sends
 * it live notification changes. It checks the order of the entries, which one gets a mark, and
 * that opening it removes the mark.
 */
import { renderInEspace } from "@tests/helpers/components/renderInEspace";
import { testModule } from "@tests/helpers/components/testModule";
import { expect, test } from "vitest";
import { page } from "vitest/browser";
import { AccountNav } from "./AccountNav";

test("the menu marks the pages where something happened, until the person goes there", async () => {
  const { receive } = await renderInEspace(<AccountNav />, {
    url: "/comptes/preferences",
    modules: [{ ...testModule({ codeModule: "rh" }), enabled: false }],
  });
  const labels = () =>
    page
      .getByRole("link")
      .elements()
      .map(({ textContent }) => textContent);
  expect(labels()).toEqual(["Sécurité", "Assistants connectés", "Préférences", "Gestion du compte", "Offres d’emploi"]);

  // The first route is the page already open, the next two match no entry, and the last one counts
  // for "Sécurité" once its query is cut off.
  const routes = ["/comptes/preferences", "/ailleurs", "//ailleurs.test", "/comptes/securite?appareil=2"];
  for (const route of routes) receive("notification:changed", { typeCode: "x", data: { route } });
  const marked = page.getByRole("link").filter({ has: page.getByRole("img", { name: "Alerte en temps réel" }) });
  await expect.element(marked).toHaveTextContent("Sécurité");

  // With Control held the current page stays, so the mark has to go through the click itself and
  // not through a change of route.
  await marked.click({ modifiers: ["Control"] });
  await expect.element(marked).not.toBeInTheDocument();
});
