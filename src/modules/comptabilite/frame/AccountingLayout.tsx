import { ToggleLeft } from "lucide-react";
import { type PropsWithChildren, useMemo } from "react";
import { WorkspaceLink } from "@/core/navigation/WorkspaceLink";
import { useWorkspacePathname, useWorkspaceSearchParams } from "@/core/navigation/workspaceNavigation";
import { useEspaceActive } from "@/core/workspace/contextEspaceActive";
import { useMay } from "@/core/workspace/useMay";
import { EmptyState } from "@/ui/feedback/EmptyState";
import { LoadingBubble } from "@/ui/feedback/LoadingBubble";
import { PageHeader } from "@/ui/page/header/PageHeader";
import { ErrorPage } from "@/ui/page/status/ErrorPage";
import { ModuleGuard } from "@/workspace/modules/guards/ModuleGuard";
import { PathGuard } from "@/workspace/modules/guards/PathGuard";
import { ModuleShell } from "@/workspace/modules/ModuleShell";
import { useAccountingInitialization, useAccountingSettings } from "../accountingQueries";
import {
  accountingMenu,
  accountingMenuForCapabilities,
  comptabiliteModuleConfig,
  isAccountingPathAllowed,
} from "./comptabiliteConfig";
import { StoppedPage } from "./StoppedPage";

/** Keyed by the workspace, so that an entry typed in one is never saved in another. */
const AccountingLayout = ({ children }: PropsWithChildren) => {
  const espaceId = useEspaceActive().contexte?.espace.espaceId;
  return (
    <ModuleGuard moduleKey="comptabilite">
      <AccountingFrame key={espaceId}>
        <PathGuard moduleKey="comptabilite">{children}</PathGuard>
      </AccountingFrame>
    </ModuleGuard>
  );
};

export default AccountingLayout;

/** Shows the page once the books are initialised and their settings loaded, under a menu of the enabled features. */
export const AccountingFrame = ({ children }: PropsWithChildren) => {
  const pathname = useWorkspacePathname();
  const search = useWorkspaceSearchParams().toString();
  const initialization = useAccountingInitialization();
  const settings = useAccountingSettings(initialization.data === true);
  const enabled = settings.data?.enabledCapabilities;
  const tabs = useMemo(() => (enabled ? accountingMenuForCapabilities(enabled) : accountingMenu), [enabled]);

  if (initialization.isLoadingError)
    return <Failure mode="fullscreen" title="Initialisation de la comptabilité impossible" of={initialization} />;
  if (settings.isLoadingError)
    return <Failure mode="fullscreen" title="Chargement de la configuration comptable impossible" of={settings} />;

  return (
    <ModuleShell {...comptabiliteModuleConfig} tabs={tabs}>
      {enabled ? (
        <>
          {(initialization.isFetching || settings.isFetching) && (
            <LoadingBubble label="Actualisation de la comptabilité" />
          )}
          <Failure mode="banner" title="Actualisation de la comptabilité impossible" of={initialization} />
          <Failure mode="banner" title="Actualisation de la configuration impossible" of={settings} />
          <StoppedPage url={`${pathname}?${search}`}>
            {isAccountingPathAllowed(pathname, enabled) ? children : <FeatureOff />}
          </StoppedPage>
        </>
      ) : (
        <LoadingBubble label="Initialisation de la comptabilité" />
      )}
    </ModuleShell>
  );
};

/** At the address of a page that the menu no longer offers. */
const FeatureOff = () => {
  const may = useMay();
  return (
    <PageHeader titre="Comptabilité">
      <EmptyState
        icon={ToggleLeft}
        isAllowed={may("comptabilite.settings.manage")}
        titre="Fonctionnalité désactivée"
        text="Cette fonctionnalité comptable n’est pas activée pour l’espace."
        action={
          may("comptabilite.settings.manage") && (
            <WorkspaceLink href="/espace/comptabilite/settings" className="btn-blanc">
              Ouvrir les paramètres
            </WorkspaceLink>
          )
        }
      />
    </PageHeader>
  );
};

type FailureProps = { mode: "fullscreen" | "banner"; title: string; of: { error: unknown; refetch: () => unknown } };

const Failure = ({ mode, title, of: { error, refetch } }: FailureProps) =>
  Boolean(error) && (
    <div className="mb-4">
      <ErrorPage mode={mode} title={title} error={error} onRetry={() => refetch()} />
    </div>
  );
