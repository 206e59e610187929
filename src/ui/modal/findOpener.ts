/** What gets the focus back when a dialog closes: what had it, or the button of the menu where the dialog was chosen. */
export const findOpener = () => {
  const focused = document.activeElement;
  const menu = focused?.closest("[role=menu]");
  const opener = menu ? document.getElementById(menu.getAttribute("aria-labelledby") ?? "") : focused;
  return opener instanceof HTMLElement ? opener : null;
};
