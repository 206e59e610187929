import type { PropsWithChildren } from "react";
import { isPublicCvPath } from "@/core/navigation/appPaths";
import { useTenantSubdomain } from "@/core/navigation/hosts/useTenantSubdomain";
import { useWorkspacePathname } from "@/core/navigation/workspaceNavigation";
import { useAuth } from "@/core/session/contextAuthentification";
import { useEspaceActive } from "@/core/workspace/contextEspaceActive";
import { AppBootstrapLoader } from "@/ui/feedback/AppBootstrapLoader";
import { AccountingCurrencyProvider } from "@/ui/money/AccountingCurrencyProvider";
import { isPublicPagePath, isSystemAccountPath } from "./publicPaths";
import { useContextRecovery } from "./useContextRecovery";
import { WorkspaceContextError } from "./WorkspaceContextError";

/** Holds pages back until it is known who is signed in and in which workspace, or says that it can't be known. */
export const WorkspaceContextGate = ({ children }: PropsWithChildren) => {
  const pathname = useWorkspacePathname();
  const tenantSubdomain = useTenantSubdomain();
  const auth = useAuth();
  const espaceActive = useEspaceActive();
  const recovery = useContextRecovery();

  // One element with and without a workspace: a page that is open when the first one comes keeps what was typed in it.
  const page = (
    <AccountingCurrencyProvider currency={espaceActive.contexte?.parametres.devise ?? null}>
      {children}
    </AccountingCurrencyProvider>
  );
  const isVisitor = auth.authStatus !== "authenticated";
  if (isPublicPagePath(pathname) || (isVisitor && tenantSubdomain === null && isPublicCvPath(pathname))) return page;
  if (auth.authStatus === "anonymous" || isSystemAccountPath(pathname) || espaceActive.contexte) return page;

  if (auth.authStatus === "networkError") {
    return <WorkspaceContextError status={auth.errorStatus} recovery={recovery} />;
  }
  if (espaceActive.selectionStatus === "networkError") {
    const { errorStatus, isStranger, espaces } = espaceActive;
    const isSuspended = espaces.some(
      ({ sousDomaine, memberStatus }) => sousDomaine === tenantSubdomain && memberStatus === "suspended",
    );
    const exclusion = isSuspended ? "suspended" : "stranger";
    return (
      <WorkspaceContextError status={errorStatus} exclusion={isStranger ? exclusion : undefined} recovery={recovery} />
    );
  }
  // The account's pages let the person choose a workspace, or create the first one.
  if (espaceActive.selectionStatus === "selectionRequired" || espaceActive.selectionStatus === "empty") return page;
  return <AppBootstrapLoader label="Initialisation du contexte espace" />;
};
