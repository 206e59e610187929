import { type PropsWithChildren, useEffect } from "react";
import { usePathname } from "@/core/navigation/routerHooks";
import { useEspaceActive } from "@/core/workspace/contextEspaceActive";
import { PageTitleScope } from "@/ui/page/header/PageTitleScope";
import { useUI } from "@/ui/theme/UIProvider";
import { SplitWorkspace } from "../split/SplitWorkspace";
import { EspaceAside } from "./EspaceAside";
import { EspaceDock } from "./EspaceDock";
import { EspaceWorkspace } from "./EspaceWorkspace";
import { isReaderRoute } from "./isReaderRoute";

/**
 * The menu of a workspace, and the page or the panes that are open. The pages are drawn there, not as children: so they
 * can go from alone to a pane and back with all that was typed in them.
 */
export const EspaceFrame = ({ children }: PropsWithChildren) => {
  const pathname = usePathname();
  const { contexte } = useEspaceActive();
  const { isMobile } = useUI();
  useEffect(() => void registerEspaceWorker(), []);

  const pageAlone = <main className="mx-auto max-w-300 p-4 sm:p-6">{children}</main>;
  if (isReaderRoute(pathname)) return pageAlone;
  const Menu = isMobile ? EspaceDock : EspaceAside;
  return (
    <PageTitleScope title="Espace">
      <EspaceWorkspace>
        {contexte ? <SplitWorkspace aside={<Menu espace={contexte.espace} />} /> : pageAlone}
      </EspaceWorkspace>
    </PageTitleScope>
  );
};

/** Lets the workspace be installed as an application, where the page says that it can be. */
const registerEspaceWorker = async () => {
  if (!("serviceWorker" in navigator) || !document.querySelector('link[rel="manifest"]')) return;
  try {
    await navigator.serviceWorker.register("/espace/service-worker", { scope: "/espace" });
  } catch (error) {
    console.error("Échec de l’enregistrement du service worker PWA.", error);
  }
};
