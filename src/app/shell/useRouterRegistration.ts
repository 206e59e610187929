import { useLayoutEffect, useRef, useState } from "react";
import { useLocation, useNavigate } from "react-router";
import { getActiveEspaceId } from "@/core/api/activeEspace";
import { useLeavingGuard } from "@/core/navigation/leaving/useLeavingGuard";
import { type AppNavigateOptions, setAppNavigate } from "@/core/navigation/openLink";
import { createNativeBridge } from "@/core/shell/createNativeBridge";
import { setNativeBridge } from "@/core/shell/nativeBridge";
import { loadPage } from "@/routing/routeTable";

type Navigation = AppNavigateOptions & { path: string };

/** The position in the history: it changes with every push and every step back. */
const readHistoryIndex = (): unknown => window.history.state?.idx;

/** Hands the router to the code outside React. True while a navigation has been waiting a while for its page's code. */
export const useRouterRegistration = (applicationOrigin: string) => {
  const location = useLocation();
  const navigate = useNavigate();
  const leaveFor = useLeavingGuard(applicationOrigin);
  const [isSlow, setSlow] = useState(false);
  /** The navigations that wait for their code, oldest first, and the history entry from which they start. */
  const queue = useRef<{ pending: Navigation[]; historyIndex?: unknown }>({ pending: [] }).current;
  const scrollsToTop = useRef(false);

  /** Who has gone elsewhere in the meantime isn't taken away from there. */
  const dropIfMoved = () => {
    if (queue.historyIndex !== readHistoryIndex()) queue.pending = [];
    queue.historyIndex = readHistoryIndex();
  };

  // The URL changes only once its page can be rendered: until then the current page stays as it is.
  const openPage = async (path: string, options: AppNavigateOptions) => {
    const navigation = { path, ...options };
    const { state } = options;
    dropIfMoved();
    // A second press on a slow link must not open its page twice.
    const previous = queue.pending.at(-1);
    if (previous?.path === path && previous.state.applicationOrigin === state.applicationOrigin) return;
    queue.pending.push(navigation);

    const opensOtherPage = new URL(path, applicationOrigin).pathname !== window.location.pathname;
    const prefetchesData = opensOtherPage && state.applicationOrigin === applicationOrigin;
    const slowTimer = setTimeout(() => setSlow(queue.pending.length > 0), 100);
    await loadPage(path, prefetchesData ? getActiveEspaceId() : null);
    clearTimeout(slowTimer);

    dropIfMoved();
    // Older navigations go first, with or without their code: only the last one is rendered.
    for (const due of queue.pending.splice(0, queue.pending.indexOf(navigation) + 1)) {
      scrollsToTop.current ||= due.scroll === true;
      navigate(due.path, { replace: due.replace, state: due.state });
    }
    queue.historyIndex = readHistoryIndex();
    if (queue.pending.length === 0) setSlow(false);
  };
  setAppNavigate((path, options) => leaveFor(path, options.state, () => openPage(path, options)));

  // biome-ignore lint/correctness/useExhaustiveDependencies: runs when the page of a new location is rendered.
  useLayoutEffect(() => {
    if (scrollsToTop.current) window.scrollTo(0, 0);
    scrollsToTop.current = false;
  }, [location]);

  setNativeBridge(
    createNativeBridge({
      location: () => {
        const { pathname, search, hash } = window.location;
        return Object.assign(new URL(applicationOrigin), { pathname, search, hash });
      },
      historyState: () => window.history.state?.usr ?? null,
      writeHistory: (path, state, replace) => {
        const entryState = { ...state, applicationOrigin };
        leaveFor(path, entryState, () => navigate(path, { replace, state: entryState }));
      },
    }),
  );
  return isSlow;
};
