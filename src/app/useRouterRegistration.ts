import { useLayoutEffect, useRef, useState } from "react";
import { useLocation, useNavigate } from "react-router";
import { setAppNavigate } from "@/core/navigation/openLink";
import { createNativeBridge } from "@/core/shell/createNativeBridge";
import { setNativeBridge } from "@/core/shell/nativeBridge";
import { loadPage } from "@/routing/routeTable";

/** The place in the history where the person is: another one after each page opened, and after each step back. */
const readHistoryIndex = (): unknown => window.history.state?.idx;

/** Hands the router of this rendering to the code outside React, and tells when a page is long to open. */
export const useRouterRegistration = (applicationOrigin: string) => {
  const location = useLocation();
  const navigate = useNavigate();
  const [isOpening, setOpening] = useState(false);
  const lastOpening = useRef(0);
  const startsAtTop = useRef(false);

  // The address changes once its page can be shown: until then the person stays, in every way, where they are.
  setAppNavigate(async (path, { scroll = true, ...options }) => {
    const opening = ++lastOpening.current;
    const index = readHistoryIndex();
    const slowSign = setTimeout(setOpening, 100, true);
    await loadPage(path);
    clearTimeout(slowSign);
    if (opening !== lastOpening.current) return;
    setOpening(false);
    // Who has gone elsewhere in the meantime isn't taken away from there.
    if (index !== readHistoryIndex()) return;
    startsAtTop.current = scroll;
    navigate(path, options);
  });

  // biome-ignore lint/correctness/useExhaustiveDependencies: with the new location its page is on the screen.
  useLayoutEffect(() => {
    if (startsAtTop.current) window.scrollTo(0, 0);
    startsAtTop.current = false;
  }, [location]);

  setNativeBridge(
    createNativeBridge({
      location: () => {
        const { pathname, search, hash } = window.location;
        return Object.assign(new URL(applicationOrigin), { pathname, search, hash });
      },
      historyState: () => window.history.state?.usr ?? null,
      writeHistory: (path, state, replace) => {
        navigate(path, { replace, state: { ...state, applicationOrigin } });
      },
    }),
  );
  return isOpening;
};
