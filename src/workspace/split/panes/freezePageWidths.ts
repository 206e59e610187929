/**
 * Freezes the pages’ widths while the resize bar is dragged: laying out long lists at each move would make it stutter.
 * Returns the function that releases them.
 */
export const freezePageWidths = (panes: HTMLElement) => {
  const pages = [...panes.querySelectorAll<HTMLElement>("[data-pane-page]")];
  const widths = new Map(pages.map((page) => [page, page.offsetWidth]));
  for (const [page, width] of widths) page.style.width = `${width}px`;
  return () => {
    for (const page of pages) page.style.width = "";
  };
};
