/** The site that a page is about, or null for the pages of all sites. */
export const wifiSiteOf = (pathname: string, search: URLSearchParams) => {
  const [, inPath] = /^\/espace\/wifi\/sites\/(\d+)(?:\/|$)/.exec(pathname) ?? [];
  const siteId = Number(pathname === "/espace/wifi" ? search.get("siteId") : inPath);
  return Number.isSafeInteger(siteId) && siteId > 0 ? siteId : null;
};
