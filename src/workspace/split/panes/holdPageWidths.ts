/**
 * Keeps the pages as wide as they are while the bar beside them is pulled: laying out long lists anew at each move would
 * make it stick. Gives back how to let them go.
 */
export const holdPageWidths = (panes: HTMLElement) => {
  const pages = [...panes.querySelectorAll<HTMLElement>("[data-pane-page]")];
  const widths = new Map(pages.map((page) => [page, page.offsetWidth]));
  for (const [page, width] of widths) page.style.width = `${width}px`;
  return () => {
    for (const page of pages) page.style.width = "";
  };
};
