/** The page itself, not a copy of it. */
const findPage = () =>
  [...document.querySelectorAll<HTMLElement>("[data-page-root]")].find(
    (page) => !page.closest("[data-navigation-snapshot]"),
  );

/** Covers the window with a static copy of the page. Returns the function that removes it. */
export const freezePage = () => {
  const page = findPage();
  if (!page) return () => {};

  const { top, left, width, height } = page.getBoundingClientRect();
  const picture = document.createElement("div");
  picture.inert = true;
  picture.className = "absolute bg-canvas caret-transparent";
  Object.assign(picture.style, { top: `${top}px`, left: `${left}px`, width: `${width}px`, minHeight: `${height}px` });
  picture.append(page.cloneNode(true));

  const layer = document.createElement("div");
  layer.dataset.navigationSnapshot = "true";
  layer.ariaHidden = "true";
  layer.className =
    "fixed inset-0 z-30 cursor-progress overflow-hidden **:transition-none! **:[animation-play-state:paused]! **:data-app-bootstrap-loader:hidden! **:data-loading-bubble:hidden!";
  layer.append(picture);

  const wasInert = page.inert;
  const { overflow } = document.body.style;
  page.inert = true;
  document.body.style.overflow = "hidden";
  document.body.append(layer);
  return () => {
    layer.remove();
    page.inert = wasInert;
    document.body.style.overflow = overflow;
  };
};

const loadingIndicators = '[data-loading-bubble="content"], [data-app-bootstrap-loader="true"]';

const hasSettled = () => {
  const page = findPage();
  if (!page || !(page.childElementCount > 0 || page.textContent?.trim())) return false;
  return [...page.querySelectorAll(loadingIndicators)].every((indicator) => indicator.getClientRects().length === 0);
};

/** Calls back once the page has content and its DOM has stopped changing. Returns the function that cancels. */
export const whenPageSettles = (onSettled: () => void) => {
  let timer: ReturnType<typeof setTimeout>;
  const waitForCalm = () => {
    clearTimeout(timer);
    timer = setTimeout(() => {
      if (hasSettled()) onSettled();
    }, 120);
  };
  const observer = new MutationObserver(waitForCalm);
  observer.observe(document.body, { childList: true, subtree: true });
  waitForCalm();
  return () => {
    observer.disconnect();
    clearTimeout(timer);
  };
};
