import { useLocation } from "react-router";
import { registrationBasePath, signInPath } from "@/account/registration/registrationPaths";
import { readRedirect } from "@/account/signIn/readRedirect";
import { isPublicCvPath } from "@/core/navigation/appPaths";
import { Link } from "@/core/navigation/Link";
import { dynamic } from "@/core/navigation/routes/dynamic";
import { useAuth } from "@/core/session/contextAuthentification";
import { useModules } from "@/core/workspace/contextModules";
import { useActiveModuleHeader } from "@/ui/page/header/ModuleHeaderProvider";
import { useUI } from "@/ui/theme/UIProvider";
import { BurgerMenu } from "./burger/BurgerMenu";
import { HeaderIdentity } from "./HeaderIdentity";
import { HeaderNavLinks } from "./HeaderNavLinks";

const HeaderControls = dynamic(() => import("./HeaderControls"));
const Menu = dynamic(async () => (await import("@/ui/menu/Menu")).Menu);

/** The bar at the top of every page outside the workspaces. On a phone, those who are signed in have the dock instead. */
export const AppHeader = () => {
  const { isMobile, isEmbed } = useUI();
  const { utilisateur, authStatus } = useAuth();
  const { getModule } = useModules();
  const moduleHeader = useActiveModuleHeader();
  if (isEmbed || (utilisateur && isMobile)) return null;

  const module = !isMobile && moduleHeader && getModule(moduleHeader.moduleKey) ? moduleHeader : null;
  // On a phone only visitors have it: until it is known who is there, it keeps its place unseen.
  const isUnsettled = isMobile && authStatus === "checking";
  return (
    <header
      className={`header-brevantil border-b border-line bg-surface pt-[env(safe-area-inset-top)] ${isUnsettled ? "invisible" : ""}`}
    >
      <div className="mx-auto flex h-16 max-w-300 items-center gap-2 px-4 max-[22rem]:px-2 sm:px-6">
        <div className="header-logo flex shrink-0 items-center gap-1">
          <HeaderIdentity module={module} />
          <BurgerMenu />
        </div>
        <div className={`header-center min-w-0 flex-1 ${module ? "header-center--module" : ""}`}>
          {module ? <Menu tabs={module.tabs} position="droite" embedded /> : <HeaderNavLinks />}
        </div>
        {utilisateur && <HeaderControls utilisateur={utilisateur} />}
        {!utilisateur && authStatus !== "checking" && <VisitorLinks />}
      </div>
    </header>
  );
};

const VisitorLinks = () => {
  const { pathname, search } = useLocation();
  const path = pathname + search;
  // The way back: to the CVs, or to where the sign-in or registration on this page leads. A document on this device may be
  // somebody else's: it stands in the library, which asks before it moves into a workspace.
  const cvPath = path.includes("local-") ? "/espace/tasmio/documents" : path;
  const redirect = isPublicCvPath(pathname) ? cvPath : readRedirect(new URLSearchParams(search));
  return (
    <div className="flex shrink-0 items-center gap-1 max-sm:*:px-2 min-[22rem]:max-sm:*:px-3 sm:gap-2">
      <Link href={signInPath(redirect)} className="btn-discret">
        Se connecter
      </Link>
      <Link href={registrationBasePath(null, redirect)} className="btn-principal">
        S’inscrire
      </Link>
    </div>
  );
};
