import { useEffectEvent, useLayoutEffect, useRef } from "react";
import { type Location, useLocation } from "react-router";
import { isPlainObject } from "../../values/isPlainObject";
import { canonicalOrigin } from "../hosts/tenantDomain";
import { dropLeavingQuestion, leavePages } from "./leavePages";
import { anyPage, findUnsavedWork, type UnsavedWork } from "./unsavedWork";

const locationAt = (path: string, state: unknown): Location => {
  const { pathname, search, hash } = new URL(path, window.location.href);
  return { pathname, search, hash, state, key: "next", mask: undefined };
};

/** The position of an entry in the browser's history, as the router numbers them. */
const positionOf = (state: unknown) => (isPlainObject(state) && typeof state.idx === "number" ? state.idx : null);

/**
 * Asks before the browser's Back, a reload or the window's end loses unsaved work. Returns what every other change of
 * the location goes through, with the state of its entry in the history.
 */
export const useLeavingGuard = (applicationOrigin: string) => {
  const location = useLocation();
  /** The entry of the history that the application shows, and what asks once the browser has been sent back to it. */
  const shown = useRef<{ position: number; ask: (() => void) | null }>({ position: 0, ask: null }).current;

  // biome-ignore lint/correctness/useExhaustiveDependencies: each location can be another entry of the history.
  useLayoutEffect(() => {
    const { state } = window.history;
    const position = positionOf(state);
    // A plain "#" link makes an entry without a position.
    if (position === null) window.history.replaceState({ ...state, idx: shown.position + 1 }, "");
    shown.position = position ?? shown.position + 1;
  }, [location]);

  const lostAt = (next: Location, isReturn = false) => {
    const isOtherHost = (next.state?.applicationOrigin ?? canonicalOrigin().origin) !== applicationOrigin;
    return ({ page }: UnsavedWork) =>
      page !== anyPage && (isOtherHost || !(page ? page.staysAt(next, isReturn) : next.pathname === location.pathname));
  };

  const followHistory = useEffectEvent((event: PopStateEvent) => {
    const steps = (positionOf(event.state) ?? shown.position) - shown.position;
    const isLost = lostAt(locationAt(window.location.href, event.state?.usr ?? null), true);
    if (!shown.ask && (steps === 0 || findUnsavedWork(isLost).length === 0)) {
      shown.position += steps;
      dropLeavingQuestion();
      return;
    }
    // The browser has already moved: it is sent back before the question, and the router hears of neither.
    event.stopImmediatePropagation();
    if (steps === 0) {
      shown.ask?.();
      shown.ask = null;
      return;
    }
    window.history.go(-steps);
    shown.ask ??= () =>
      leavePages(isLost, () => {
        shown.position += steps;
        window.history.go(steps);
      });
  });

  // A layout effect, like the router's own around it, which is run later: this listener is called first.
  useLayoutEffect(() => {
    const listening = new AbortController();
    const { signal } = listening;
    window.addEventListener("popstate", (event) => followHistory(event), { signal });
    window.addEventListener(
      "beforeunload",
      (event) => findUnsavedWork(() => true).length > 0 && event.preventDefault(),
      { signal },
    );
    return () => listening.abort();
  }, []);

  return (path: string, state: unknown, leave: () => void) => leavePages(lostAt(locationAt(path, state)), leave);
};
