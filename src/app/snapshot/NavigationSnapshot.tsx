import { useEffect, useLayoutEffect, useState } from "react";
import { useLocation } from "react-router";
import { type NavigationProgressStart, navigationProgressStartEvent } from "@/core/navigation/applicationNavigation";
import { LoadingBubble } from "@/ui/feedback/LoadingBubble";
import { freezePage, whenPageSettles } from "./pageSnapshot";

declare global {
  interface WindowEventMap {
    [navigationProgressStartEvent]: CustomEvent<NavigationProgressStart>;
  }
}

/** A navigation that never completes (a download, a blocked one) must not leave the page frozen. */
const maxWaitMs = 15_000;

const withoutFragment = (url: string) => url.split("#")[0];

/**
 * When a navigation loads a new page, outside the router: keeps the one that is left on the screen, still, until the
 * next one has settled.
 */
const NavigationSnapshot = () => {
  const { pathname, search } = useLocation();
  const [leftAddress, setLeftAddress] = useState<string | null>(null);
  const isLeaving = leftAddress !== null;

  useEffect(() => {
    const onStart = (event: CustomEvent<NavigationProgressStart>) => {
      const here = window.location.href;
      if (new URL(event.detail.url, here).href !== here) setLeftAddress(here);
    };
    window.addEventListener(navigationProgressStartEvent, onStart);
    return () => window.removeEventListener(navigationProgressStartEvent, onStart);
  }, []);

  useLayoutEffect(() => {
    if (!isLeaving) return;
    const end = () => setLeftAddress(null);
    const unfreeze = freezePage();
    const timer = setTimeout(end, maxWaitMs);
    document.documentElement.dataset.navigationPending = "true";
    window.addEventListener("hashchange", end);
    return () => {
      unfreeze();
      clearTimeout(timer);
      delete document.documentElement.dataset.navigationPending;
      window.removeEventListener("hashchange", end);
    };
  }, [isLeaving]);

  // biome-ignore lint/correctness/useExhaustiveDependencies: the next page is awaited from when the router shows it.
  useEffect(() => {
    if (leftAddress === null || withoutFragment(leftAddress) === withoutFragment(window.location.href)) return;
    return whenPageSettles(() => setLeftAddress(null));
  }, [leftAddress, pathname, search]);

  return isLeaving && <LoadingBubble label="Chargement de la page suivante" scope="navigation" />;
};

export default NavigationSnapshot;
