import { getActiveEspaceId } from "../api/activeEspace";

/** The query that each list had in the URL when it was last shown, by workspace and path. */
const lastQueries = new Map<string, string>();

const keyOf = (pathname: string) => `${getActiveEspaceId()} ${pathname}`;

export const rememberQuery = (pathname: string, query: string) => lastQueries.set(keyOf(pathname), query);

/** For the next person on the device. */
export const forgetQueries = () => lastQueries.clear();

/** The way back to a list: with the search, the filters and the page that it was left with. */
export const withLastQuery = (href: string) => {
  const query = lastQueries.get(keyOf(href));
  return query ? `${href}?${query}` : href;
};
