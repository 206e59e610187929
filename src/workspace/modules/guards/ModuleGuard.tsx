/*
 * Mounts a module's pages once access is granted and then decides, at each change of access,
 * whether they stay. `useModuleAccess` gives the present verdict, and `useGranted` remembers the
 * rights of the last good one. Mounted pages read those remembered rights through the two
 * contexts, so their own checks don't drop a field that holds unsaved work. A closed module hides
 * its pages rather than unmounting them; when nothing is mounted, `AccessNotice` explains why or
 * redirects.
 */
import { type PropsWithChildren, useContext, useEffect, useState } from "react";
import { findUnsavedWork, MountedPageContext } from "@/core/navigation/leaving/unsavedWork";
import {
  useWorkspacePathname,
  useWorkspaceRouter,
  useWorkspaceSearchParams,
} from "@/core/navigation/workspaceNavigation";
import type { ModuleKey } from "@/core/records/moduleKeys";
import { AccessControlContext, useAccessControl } from "@/core/workspace/contextAccessControl";
import { EntitlementsContext, useEntitlements } from "@/core/workspace/contextEntitlements";
import { useEspaceActive } from "@/core/workspace/contextEspaceActive";
import { useModules } from "@/core/workspace/contextModules";
import { AppBootstrapLoader } from "@/ui/feedback/AppBootstrapLoader";
import { HideableContent } from "@/ui/modal/HideableContent";
import { ErrorPage } from "@/ui/page/status/ErrorPage";
import { ModuleMaintenance } from "./ModuleMaintenance";
import { ModuleNotPublishedPage } from "./ModuleNotPublishedPage";
import type { ModuleAccess } from "./moduleAccess";
import { RefusedPage } from "./RefusedPage";
import { useModuleAccess } from "./useModuleAccess";
import { WithdrawnPage } from "./WithdrawnPage";

/** What the pages were last shown with. */
type Granted = {
  moduleKey: ModuleKey;
  rights: ReturnType<typeof useAccessControl>;
  entitlements: ReturnType<typeof useEntitlements>;
};

/**
 * Definite answers only: loading, networkError and maintenance are passing states and never
 * unmount pages.
 */
const isRefusal = (access: ModuleAccess) => ["refused", "inactive", "notPublished"].includes(access);

/**
 * Only a right that was held and is now missing counts; gaining one is no loss.
 */
const hasLost = (former: Granted["entitlements"], { hasEspacePermission }: Granted["entitlements"]) =>
  former.espacePermissions.some(({ permissionKey, granted }) => granted && !hasEspacePermission(permissionKey));

/**
 * The rights with which the pages are mounted; null when they aren't. Once granted, they last: what is typed there must
 * survive a new check, a failed check and a maintenance, and also a right that is taken away, perhaps by mistake.
 */
const useGranted = (moduleKey: ModuleKey, access: ModuleAccess) => {
  const rights = useAccessControl();
  const entitlements = useEntitlements();
  const mountedPage = useContext(MountedPageContext);
  const [last, setLast] = useState<Granted | null>(null);

  // Rights kept for another module don't count: its pages must not lend theirs to this one.
  const former = last?.moduleKey === moduleKey ? last : null;
  // Unsaved work matters only when something was taken away, and only work of the page this guard
  // is mounted in.
  const holdsWork =
    former !== null &&
    (isRefusal(access) || hasLost(former.entitlements, entitlements)) &&
    findUnsavedWork(({ page }) => page === mountedPage).length > 0;
  const granted = isRefusal(access) && !holdsWork ? null : former;
  // Setting state during render makes React render again at once, before the children. It settles
  // because the next pass finds the same rights stored, or nothing left to clear. While work is
  // held the old rights stay, and the new ones are taken once the loss or the work is gone.
  if (access === "granted" && !holdsWork && granted?.rights !== rights) setLast({ moduleKey, rights, entitlements });
  else if (last && !granted) setLast(null);
  return granted;
};

/** Shows the pages of a module to the members of a workspace who may use it. */
export const ModuleGuard = ({ moduleKey, children }: PropsWithChildren<{ moduleKey: ModuleKey }>) => {
  const access = useModuleAccess(moduleKey);
  const granted = useGranted(moduleKey, access);
  const { getModule } = useModules();
  const isClosed = access === "maintenance" || isRefusal(access);
  // The notices sit beside the pages in places of their own, so showing one doesn't remount the
  // pages. `WithdrawnPage` is outside the kept contexts and therefore sees the present rights.
  return (
    <>
      {access === "maintenance" && <ModuleMaintenance moduleName={getModule(moduleKey)?.nomModule ?? moduleKey} />}
      {granted ? (
        <EntitlementsContext value={granted.entitlements}>
          <AccessControlContext value={granted.rights}>
            <HideableContent hidden={isClosed}>{children}</HideableContent>
          </AccessControlContext>
        </EntitlementsContext>
      ) : (
        <AccessNotice access={access} />
      )}
      {granted && isRefusal(access) && <WithdrawnPage access={access} />}
    </>
  );
};

const AccessNotice = ({ access }: { access: ModuleAccess }) => {
  if (access === "notPublished") return <ModuleNotPublishedPage />;
  if (access === "networkError") return <AccessCheckError />;
  if (access === "loading") return <AppBootstrapLoader label="Vérification des accès au module" />;
  if (access === "inactive") return <ModulesRedirect />;
  // Null is left for maintenance, which the guard announces itself, and for the granted pass that
  // React discards while the rights are being stored.
  return access === "refused" ? <RefusedPage /> : null;
};

const AccessCheckError = () => {
  const { selectionStatus, retry } = useEspaceActive();
  const { refreshModules } = useModules();
  return (
    <ErrorPage
      title="Vérification des accès impossible"
      error={new Error("Les droits du module ne peuvent pas être vérifiés.")}
      onRetry={selectionStatus === "networkError" ? retry : refreshModules}
    />
  );
};

/** Where the module can be switched on. */
const ModulesRedirect = () => {
  const router = useWorkspaceRouter();
  const search = useWorkspaceSearchParams().toString();
  // Encoded whole, so that the page's own query stays inside `redirect`:
  // `/espace/crm/7?onglet=suivi` becomes `%2Fespace%2Fcrm%2F7%3Fonglet%3Dsuivi`.
  const refusedPath = encodeURIComponent(useWorkspacePathname() + (search && `?${search}`));
  // Replacing the entry keeps the Back button from leading to the closed page and straight here
  // again.
  useEffect(() => router.replace(`/espace/modules-permissions?redirect=${refusedPath}`), [router, refusedPath]);
  return (
    <p role="status" className="p-6 text-center text-muted">
      Accès au module indisponible. Redirection vers l’espace…
    </p>
  );
};
