import { useRef, useState } from "react";
import { useNavigate } from "react-router";
import { setAppNavigate } from "@/core/navigation/openLink";
import { createNativeBridge } from "@/core/shell/createNativeBridge";
import { setNativeBridge } from "@/core/shell/nativeBridge";
import { loadPage } from "@/routing/routeTable";

/** Hands the router of this rendering to the code outside React, and tells when a page is long to open. */
export const useRouterRegistration = (applicationOrigin: string) => {
  const navigate = useNavigate();
  const [isOpening, setOpening] = useState(false);
  const lastOpening = useRef(0);

  // The address changes once its page can be shown: until then the person stays, in every way, where they are.
  setAppNavigate(async (path, options) => {
    const opening = ++lastOpening.current;
    const slowSign = setTimeout(setOpening, 100, true);
    await loadPage(path);
    clearTimeout(slowSign);
    if (opening !== lastOpening.current) return;
    setOpening(false);
    navigate(path, options);
  });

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
