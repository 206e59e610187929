import { type MouseEvent, useEffect, useEffectEvent, useRef } from "react";
import { type Location, useNavigationType } from "react-router";
import { findTitle, findVisible, moveFocusTo } from "@/ui/page/titleFocus";

/** The first stop of the keyboard: jumps over the header and the side menu. */
export const SkipLink = () => {
  const skip = (event: MouseEvent) => {
    event.preventDefault();
    const target = findTitle() ?? findVisible("main");
    if (target) moveFocusTo(target);
  };
  return (
    // biome-ignore lint/a11y/useValidAnchor: a link within the page, but a hash would add an entry to the history.
    <a
      href="#contenu"
      onClick={skip}
      className="btn-principal fixed top-2 left-2 z-30 not-focus:-translate-y-20 print:hidden"
    >
      Aller au contenu
    </a>
  );
};

/**
 * After a navigation, moves the focus to the new page's title, so that the keyboard and screen readers start there. A new
 * query is another page only where it has taken away what had the focus.
 */
export const useTitleFocus = ({ pathname, search }: Location) => {
  const previous = useRef({ pathname, search });
  const navigationType = useNavigationType();
  // A link doesn’t scroll by itself, so the focus brings a new page’s title into view; going back keeps the position.
  const focusOptions = useEffectEvent(() => ({ preventScroll: navigationType !== "PUSH" }));
  useEffect(() => {
    const isSamePathname = previous.current.pathname === pathname;
    if (isSamePathname && previous.current.search === search) return;
    previous.current = { pathname, search };

    let focusedTitle: HTMLElement | undefined;
    const focusTitle = () => {
      // A page that loads may still put a title of its own in the place of this one.
      if (focusedTitle?.isConnected) return;
      const title = findTitle();
      // A later navigation is already in the URL: this title would make its pane the active one again.
      if (!title || window.location.pathname !== pathname) return;
      // A field or a popup that took the focus, or a list that stays across the navigation, keeps it.
      const focused = document.activeElement;
      const keepers = isSamePathname ? "body *" : "main, [role=dialog], [role=listbox], [role=menu]";
      if (focused?.closest(keepers) && focused.checkVisibility()) return stop();
      focusedTitle = title;
      moveFocusTo(title, focusOptions());
    };
    // The title can come later than the URL, behind a guard or a loader.
    const observer = new MutationObserver(focusTitle);
    observer.observe(document.body, { childList: true, subtree: true });
    // In the next frame: reading visibility now would force an extra layout.
    const frame = requestAnimationFrame(focusTitle);
    const listening = new AbortController();
    const stop = () => {
      observer.disconnect();
      cancelAnimationFrame(frame);
      listening.abort();
    };
    // Someone who has gone on before the title came keeps the focus.
    for (const event of ["keydown", "pointerdown"])
      window.addEventListener(event, stop, { capture: true, signal: listening.signal });
    return stop;
  }, [pathname, search]);
};
