import { createContext, type PropsWithChildren, useContext, useMemo } from "react";

const PageTitleContext = createContext<readonly string[]>([]);

/** The titles of the enclosing scopes, innermost first. */
export const usePageTitleHierarchy = () => useContext(PageTitleContext);

/** Adds a title to the document title of the pages inside it. */
export const PageTitleScope = ({ title, children }: PropsWithChildren<{ title: string }>) => {
  const enclosing = usePageTitleHierarchy();
  const ownTitle = title.trim();
  if (!ownTitle) throw new Error("La hiérarchie du titre de page requiert un titre non vide.");
  const titles = useMemo(() => [ownTitle, ...enclosing], [ownTitle, enclosing]);
  return <PageTitleContext value={titles}>{children}</PageTitleContext>;
};
