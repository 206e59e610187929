import type { Page } from "playwright";

/** Buttons and menu entries that open a form or a menu. The others would change the demo data, or lead away. */
const openerNames =
  /^(Actions|Modifier(?! les accès)|Mettre à jour|Ouvrir les filtres|Examiner|Rejeter|Configuration$|Numérotation$|(Nouve(au|l|lle) (?!version)|Ajouter |Enregistrer un |Demander |Inviter |Prévoir |Démarrer ).*)/;

const selectors = {
  field:
    ":is(input:not([type=checkbox], [type=radio], [type=range], [type=color], [type=file]), textarea, [contenteditable=true]):not(:disabled, :read-only, [aria-hidden=true])",
  opener: "main button:not(:disabled, [type=submit], [role=combobox], [aria-haspopup=menu]:not([aria-label^=Actions]))",
  entry: "[role=menuitem]:not([data-disabled])",
  /** Tabs and sections: what they say they would show. */
  closedPart: "[aria-selected=false], [aria-expanded=false]:not([aria-haspopup])",
};

/** What stands in place of a page or a part of it that failed. */
export const errorScreen = ".app-error, .not-found-page";

/**
 * Types into each text field of the page that is open, and into those of the tabs, sections and dialogs that open there,
 * key by key as a person does. Returns what broke the page, or null. `typed` keeps the fields from one page to the next:
 * a form that several buttons open is typed into once.
 */
export const typeEverywhere = async (page: Page, typed: string[], reopen: () => Promise<void>) => {
  const pressed: string[] = [];
  let fault = await typeInFields(page, typed);
  while (!fault) {
    const button = await focusNext(page, "opener", pressed);
    if (!button) return null;
    let opened = await pressFocused(page);
    const entry = button === "Actions" ? await focusNext(page, "entry", pressed) : null;
    if (entry) opened = await pressFocused(page);
    pressed.push(entry ?? button);

    if (opened === "nowhere") fault = `“${entry ?? button}” opens nothing`;
    else if (opened === "elsewhere") await reopen();
    else fault = await typeInFields(page, typed);
    await closeWhatIsOpen(page);
    // What has closed gives the focus back to its button a moment later.
    await page.evaluate(() => new Promise((resolve) => setTimeout(resolve)));
  }
  return fault;
};

const typeInFields = async (page: Page, typed: string[]) => {
  for (let field = await focusNext(page, "field", typed); field; field = await focusNext(page, "field", typed)) {
    typed.push(field);
    // A number, a figure deleted, nothing, a sign, half a word.
    await page.keyboard.type("12");
    await page.keyboard.press("Backspace");
    await page.keyboard.press("Backspace");
    await page.keyboard.type("-");
    await page.keyboard.press("Backspace");
    await page.keyboard.type("Ra");
    await leaveAndReturn(page);
    await page.keyboard.press("Backspace");
  }
  const error = await page.locator(errorScreen).allInnerTexts();
  return error.length > 0 ? `after ${typed.at(-1)}: ${error}` : null;
};

declare global {
  interface Window {
    /** The control in use, and what the page was like before it was pressed. */
    current?: { control: HTMLElement; path: string; fieldCount: number };
  }
}

/** Focuses the next control of its kind that isn't done yet, and returns its name; null after the last one, or an error. */
const focusNext = (page: Page, kind: "field" | "opener" | "entry", done: string[]) =>
  page.evaluate(
    ({ kind, done, selectors, openerNames, errorScreen }) => {
      const nameField = (control: HTMLElement) => {
        const { ariaLabel, labels, placeholder } = control as HTMLInputElement;
        // The lines of a table count once, and so do “Nouveau dépôt” and “Modifier le dépôt”.
        const name = (ariaLabel ?? labels?.[0]?.textContent ?? placeholder).replace(/\d+/g, "");
        return `“${name}” of ${control.closest("form")?.ariaLabel?.match(/[^ ’]+$/)?.[0] ?? location.pathname}`;
      };
      const nameOpener = (control: HTMLElement) => {
        const name = control.ariaLabel ?? control.textContent;
        return control.matches(selectors.closedPart) ? name : name.match(openerNames)?.[0];
      };
      if (document.querySelector(errorScreen)) return null;
      const scope = [...document.querySelectorAll("[role=dialog]")].at(-1) ?? document;
      for (const control of scope.querySelectorAll<HTMLElement>(selectors[kind])) {
        if (!control.checkVisibility({ visibilityProperty: true })) continue;
        const name = kind === "field" ? nameField(control) : nameOpener(control);
        if (!name || done.includes(name)) continue;
        const fieldCount = document.querySelectorAll(selectors.field).length;
        window.current = { control, path: location.pathname, fieldCount };
        control.focus();
        if (kind === "field") document.execCommand("selectAll");
        return name;
      }
      return null;
    },
    { kind, done, selectors, openerNames, errorScreen },
  );

/** What is typed next takes the place of what stands there. */
const leaveAndReturn = (page: Page) =>
  page.evaluate(() => {
    window.current?.control.blur();
    window.current?.control.focus();
    document.execCommand("selectAll");
  });

/** Presses the focused control, and tells what comes: a form or a menu “here”, or a page “elsewhere”. */
const pressFocused = async (page: Page) => {
  await page.keyboard.press("Enter");
  const opened = page.waitForFunction(({ field }) => {
    if (!window.current || location.pathname !== window.current.path) return "elsewhere";
    const { control, fieldCount } = window.current;
    const hasOpened =
      document.querySelector("[role=dialog]") ||
      document.querySelectorAll(field).length > fieldCount ||
      control.matches("[aria-selected=true], [aria-expanded=true]");
    return hasOpened && !document.querySelector("[aria-busy=true]") && "here";
  }, selectors);
  return opened.then(
    (place) => place.jsonValue(),
    () => "nowhere",
  );
};

/** Escape closes menus and questions, but no form. */
const closeWhatIsOpen = async (page: Page) => {
  await page.keyboard.press("Escape");
  const dialog = page.getByRole("dialog");
  if ((await dialog.count()) === 0) return;
  await dialog.getByRole("button", { name: "Fermer" }).first().press("Enter");
  // A record that was changed is asked about first.
  const question = page.getByRole("dialog", { name: "Quitter sans enregistrer ?" });
  await page.waitForFunction(() => document.querySelectorAll("[role=dialog]").length !== 1);
  if ((await question.count()) > 0) await question.getByRole("button", { name: "Quitter" }).press("Enter");
  await dialog.waitFor({ state: "detached" });
};
