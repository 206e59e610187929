import type { Locator, Page } from "playwright";

type Scope = Page | Locator;
type Name = string | RegExp;

export const button = (within: Scope, name: Name) => within.getByRole("button", { name, exact: true });
export const field = (within: Scope, name: Name) => within.getByRole("textbox", { name, exact: true });
export const press = (within: Scope, name: Name) => button(within, name).click();
export const follow = (within: Scope, name: Name) => within.getByRole("link", { name, exact: true }).click();

/** Loads an address on the host that the page is on. `page.goto` would lose the host, which the history entry holds. */
export const loadAddress = async (page: Page, path: string) => {
  await page.evaluate((url) => {
    history.replaceState(history.state, "", url);
    // A search that reaches the address while the page reloads would take the host out of the entry.
    history.replaceState = () => {};
  }, path);
  await page.reload();
};

/** Moves inside the running application, which keeps what it has cached. */
export const navigate = (page: Page, path: string) =>
  page.evaluate((url) => {
    history.replaceState({ ...history.state, key: crypto.randomUUID() }, "", url);
    dispatchEvent(new PopStateEvent("popstate", { state: history.state }));
  }, path);
