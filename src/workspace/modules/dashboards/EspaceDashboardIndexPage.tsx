/*
 * Picks a dashboard and replaces the address with its own. The choice waits for the module
 * catalogue; until then, or if it can't be loaded, the page shows that state instead.
 */
import { useEffect } from "react";
import { useWorkspaceRouter } from "@/core/navigation/workspaceNavigation";
import { useModules } from "@/core/workspace/contextModules";
import { EmptyState } from "@/ui/feedback/EmptyState";
import { LoadingBubble } from "@/ui/feedback/LoadingBubble";
import { PageHeader } from "@/ui/page/header/PageHeader";
import { CatalogueError } from "./CatalogueError";
import { useEspaceDashboards } from "./useEspaceDashboards";

/** Leads to the first dashboard that the member may see. */
const EspaceDashboardIndexPage = () => {
  const router = useWorkspaceRouter();
  const { status, hasModule } = useModules();
  const dashboards = useEspaceDashboards();
  // A dashboard whose module the workspace has goes first, even if it isn't first in the list.
  // Failing that, the first one is opened, and an empty list leaves nothing.
  const target = dashboards.find(({ codeModule }) => hasModule(codeModule)) ?? dashboards[0];
  const href = status === "ready" && target ? `/espace/dashboard/${target.codeModule}` : null;
  useEffect(() => {
    // Replaces the entry in the history, or going back would land here and be sent forward again.
    if (href) router.replace(href);
  }, [router, href]);

  if (status === "loading") return <LoadingBubble label="Chargement du tableau de bord de l’espace" />;
  if (status === "networkError") return <CatalogueError title="Chargement des tableaux de bord impossible" />;
  // Covers the moment between this render and the change of address.
  if (href) return <LoadingBubble label="Ouverture du tableau de bord" />;
  return (
    <PageHeader titre="Tableau de bord">
      <EmptyState
        titre="Aucun tableau de bord disponible"
        text="Aucun module actif ne publie actuellement de tableau de bord."
      />
    </PageHeader>
  );
};

export default EspaceDashboardIndexPage;
