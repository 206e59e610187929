/*
 * Takes the module from the address and narrows down step by step what can be shown for it. The
 * key has to be known, the module registered, the catalogue loaded and the module active in this
 * workspace; each failure returns a page of its own. What remains is the dashboard, behind the
 * module's guard, or a notice that there is none yet. The order matters, since each step relies on
 * what those before it have settled.
 */
import { useWorkspaceParams } from "@/core/navigation/workspaceNavigation";
import { isModuleKey } from "@/core/records/moduleKeys";
import { useModules } from "@/core/workspace/contextModules";
import { useMay } from "@/core/workspace/useMay";
import { EmptyState } from "@/ui/feedback/EmptyState";
import { LoadingBubble } from "@/ui/feedback/LoadingBubble";
import { PageHeader } from "@/ui/page/header/PageHeader";
import { PageHeaderDefaultsProvider } from "@/ui/page/header/PageHeaderDefaultsProvider";
import { ModuleGuard } from "../guards/ModuleGuard";
import { ModuleNotPublishedPage } from "../guards/ModuleNotPublishedPage";
import { findModule } from "../moduleRegistry";
import { CatalogueError } from "./CatalogueError";
import { getModuleDashboard, hasFigures } from "./getModuleDashboard";
import { ModuleDashboardTabs } from "./ModuleDashboardTabs";

/** Shows the dashboard of one module among those of the workspace. */
const ModuleDashboardHostPage = () => {
  // Without the parameter the key is empty, and the check below turns it away like any unknown
  // one.
  const { module: moduleKey = "" } = useWorkspaceParams();
  const { status, getModule } = useModules();
  const may = useMay();
  // Also narrows the text to a ModuleKey, which the lookups below take.
  if (!isModuleKey(moduleKey)) {
    return (
      <PageHeader titre="Tableau de bord">
        <EmptyState titre="Page indisponible" text="Cette destination n’est pas disponible dans l’espace de travail." />
      </PageHeader>
    );
  }
  // Needs no catalogue, so a module that isn't registered is answered without waiting.
  if (!findModule(moduleKey)) return <ModuleNotPublishedPage />;
  if (status === "loading") return <LoadingBubble label="Chargement du tableau de bord" />;
  if (status === "networkError") return <CatalogueError title="Chargement du tableau de bord impossible" />;

  // Read once the catalogue is there, so a missing module is really missing and not just late.
  const module = getModule(moduleKey);
  // A module that the catalogue doesn't have and one that is switched off end here alike; just the
  // first goes without its name, as "Ce module".
  if (!module?.enabled) {
    const subject = module ? `Le module ${module.nomModule}` : "Ce module";
    // Beside the header, which hides its children at an address that the member may not open.
    return (
      <>
        <PageHeader titre="Tableau de bord" />
        <EmptyState titre="Tableau de bord indisponible" text={`${subject} n’est pas actif dans cet espace.`} />
      </>
    );
  }
  // May be empty for an active module. The tabs stay in either case, so the member can move on to
  // another dashboard. Where there is one, a role that may see none of its figures gets a notice
  // in its place.
  const Dashboard = getModuleDashboard(moduleKey);
  return (
    <PageHeaderDefaultsProvider navigation={<ModuleDashboardTabs />}>
      {Dashboard ? (
        <ModuleGuard moduleKey={moduleKey}>
          {hasFigures(moduleKey, may) ? (
            <Dashboard />
          ) : (
            <PageHeader titre={module.nomModule}>
              <EmptyState
                isAllowed={false}
                titre="Tableau de bord indisponible"
                text="Votre rôle ne donne accès à aucun de ses indicateurs."
              />
            </PageHeader>
          )}
        </ModuleGuard>
      ) : (
        <PageHeader
          titre={module.nomModule}
          infos="Le tableau de bord de cette application n’est pas encore disponible."
        >
          <EmptyState
            titre="Tableau de bord indisponible"
            text={`${module.nomModule} ne publie pas encore de tableau de bord.`}
          />
        </PageHeader>
      )}
    </PageHeaderDefaultsProvider>
  );
};

export default ModuleDashboardHostPage;
