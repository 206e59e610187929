import { MemoryRouter } from "react-router";
import { expect, test, vi } from "vitest";
import { page } from "vitest/browser";
import { render } from "vitest-browser-react";
import { ErrorPage } from "./ErrorPage";

test.each([
  [new Error(" La liste est indisponible. "), "La liste est indisponible."],
  ["panne", "L’application a reçu une erreur non conforme."],
])("%s is told in a sentence", async (error, sentence) => {
  const onRetry = vi.fn();
  await render(<ErrorPage mode="banner" error={error} onRetry={onRetry} />, { wrapper: MemoryRouter });
  await expect.element(page.getByRole("alert")).toHaveTextContent(sentence);
  await page.getByRole("button", { name: "Réessayer" }).click();
  expect(onRetry).toHaveBeenCalledOnce();
});

test("a page that failed leaves the menu beside it in use", async () => {
  const openMenu = vi.fn();
  await render(
    <MemoryRouter>
      <button type="button" onClick={openMenu}>
        Menu
      </button>
      <ErrorPage error={new Error("La page est indisponible.")} />
    </MemoryRouter>,
  );
  await page.getByRole("button", { name: "Menu" }).click();
  expect(openMenu).toHaveBeenCalledOnce();
});
