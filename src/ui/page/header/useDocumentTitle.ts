import { useEffect } from "react";
import { usePageTitleHierarchy } from "./PageTitleScope";

/** Sets `document.title` to the page's title, followed by those of the enclosing scopes. */
export const useDocumentTitle = (title: string, isManaged: boolean) => {
  const enclosing = usePageTitleHierarchy().filter((enclosingTitle) => enclosingTitle !== title);
  const documentTitle = [title, ...enclosing].join(" · ");
  useEffect(() => {
    if (isManaged) document.title = documentTitle;
  }, [documentTitle, isManaged]);
};
