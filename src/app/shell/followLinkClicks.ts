import { openLink } from "@/core/navigation/openLink";

/** Opens the page's plain links inside the application, where the web view would load them as new pages. */
export const followLinkClicks = () => {
  document.addEventListener("click", openClickedLink);
  return () => document.removeEventListener("click", openClickedLink);
};

const openClickedLink = (event: MouseEvent) => {
  if (event.defaultPrevented || event.button !== 0 || event.ctrlKey || event.metaKey) return;
  const anchor = event.target instanceof Element && event.target.closest("a");
  if (!anchor || anchor.hasAttribute("download")) return;
  const href = anchor.getAttribute("href");
  if (href === null || href.startsWith("#")) return;
  event.preventDefault();
  openLink(href, false);
};
