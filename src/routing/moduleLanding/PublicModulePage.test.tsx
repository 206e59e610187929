/*
 * Runs the module page in a browser against a stubbed platform, under a memory router whose
 * pattern supplies `moduleKey`. It covers a catalogue that fails and then loads, and keys that
 * lead to no page.
 */
import { QueryClientProvider } from "@tanstack/react-query";
import { json, pathOf, stubPlatform, success } from "@tests/helpers/components/platformStub";
import { testModule } from "@tests/helpers/components/testModule";
import { MemoryRouter, Route, Routes } from "react-router";
import { expect, test } from "vitest";
import { page } from "vitest/browser";
import { render } from "vitest-browser-react";
import { createQueryClient } from "@/core/api/queryClient";
import PublicModulePage from "./PublicModulePage";

/**
 * Each call creates a query client of its own, so a catalogue cached by one test doesn't reach the
 * next.
 */
const open = (moduleKey: string) =>
  render(
    <MemoryRouter initialEntries={[`/modules/${moduleKey}/details`]}>
      <QueryClientProvider client={createQueryClient()}>
        <Routes>
          <Route path="/modules/:moduleKey/details" element={<PublicModulePage />} />
        </Routes>
      </QueryClientProvider>
    </MemoryRouter>,
  );

const heading = (name: string) => page.getByRole("heading", { name, exact: true });

test("a module's page comes after a new try, and names no module that isn't published", async () => {
  // The answers are used up in order: the 503 first, then the list. An automatic retry would take
  // the second one, and the error screen awaited below would not stay.
  const answers = [json(503, {}), success([testModule({}), testModule({ codeModule: "facturation" })])];
  stubPlatform((request) => (pathOf(request) === "/modules" && answers.shift()) || json(404, {}));
  await open("ventes");
  await expect.element(heading("Cette application ne peut pas être chargée.")).toBeVisible();
  await page.getByRole("button", { name: "Réessayer" }).click();
  await expect.element(heading("Ventes")).toBeInTheDocument();
  await expect.element(heading("Facturation")).toBeInTheDocument();
  // Comes last because the headings above prove that the page is drawn: the absence isn't that of
  // a page still loading.
  await expect.element(heading("Inventaire")).not.toBeInTheDocument();
});

// "VENTES" differs in case only, "crm" isn't in the stubbed catalogue, and "marketplaces" is
// published there but has no key in the registry.
test.each(["VENTES", "crm", "marketplaces"])("there is no page for %s", async (moduleKey) => {
  stubPlatform(() => success([testModule({}), testModule({ codeModule: "marketplaces" })]));
  await open(moduleKey);
  await expect.element(heading("Cette application n’est pas disponible.")).toBeVisible();
});
