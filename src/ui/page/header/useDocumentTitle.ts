import { useEffect } from "react";
import { usePageTitleHierarchy } from "./PageTitleScope";

/** Sets `document.title` to the page's title, followed by those of the enclosing scopes. */
export const useDocumentTitle = (title: string, isManaged: boolean) => {
  const enclosing = usePageTitleHierarchy().filter((enclosingTitle) => enclosingTitle !== title);
  useExactDocumentTitle(isManaged ? [title, ...enclosing].join(" · ") : null);
};

const productName = "Brevantil";

/** For a public page, which is found by a title of its own. */
export const useExactDocumentTitle = (title: string | null) => {
  useEffect(() => {
    if (!title) return;
    document.title = title;
    // Sign-in and error pages have no title of their own, and must not keep that of the page before.
    return () => {
      if (document.title === title) document.title = productName;
    };
  }, [title]);
};
