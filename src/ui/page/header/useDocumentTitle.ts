import { useEffect } from "react";
import { usePageTitleHierarchy } from "./PageTitleScope";

/** Names the browser's document after the page and what encloses it, the page first. */
export const useDocumentTitle = (title: string, isManaged: boolean) => {
  const enclosing = usePageTitleHierarchy().filter((enclosingTitle) => enclosingTitle !== title);
  const documentTitle = [title, ...enclosing].join(" · ");
  useEffect(() => {
    if (isManaged) document.title = documentTitle;
  }, [documentTitle, isManaged]);
};
