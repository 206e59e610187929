import { moduleEspaceHref } from "@/core/navigation/moduleEspaceHref";
import { WorkspaceLink } from "@/core/navigation/WorkspaceLink";
import { useEspaceActive } from "@/core/workspace/contextEspaceActive";
import { useModules } from "@/core/workspace/contextModules";
import { EmptyState } from "@/ui/feedback/EmptyState";
import { LoadingBubble } from "@/ui/feedback/LoadingBubble";
import { PageHeader } from "@/ui/page/header/PageHeader";
import { ModuleLogo } from "../ModuleLogo";
import { useEspaceModules } from "../useEspaceModules";
import { CatalogueError } from "./CatalogueError";

/** The first page of a workspace: its applications. */
const EspaceOverviewPage = () => {
  const { contexte } = useEspaceActive();
  const { status } = useModules();
  const modules = useEspaceModules();
  if (!contexte) throw new Error("Le plan de travail requiert un espace actif.");
  if (status === "networkError") return <CatalogueError title="Chargement des applications impossible" />;

  return (
    <PageHeader titre="Vue d’ensemble" infos="Retrouvez vos applications et choisissez l’activité à poursuivre.">
      {status === "loading" && <LoadingBubble label="Chargement des applications de l’espace" />}
      {status === "ready" && modules.length === 0 && (
        <EmptyState
          titre="Aucune application active"
          text={'Activez les applications nécessaires dans "Gérer les applications".'}
        />
      )}
      <section
        aria-label="Applications actives"
        className="grid grid-cols-[repeat(auto-fill,minmax(min(15rem,100%),1fr))] gap-3"
      >
        {modules.map((module) => (
          <WorkspaceLink
            key={module.codeModule}
            href={moduleEspaceHref(module, contexte.espace.sousDomaine)}
            className="card flex items-center gap-3 font-semibold hover:border-accent hover:bg-accent-soft"
          >
            <ModuleLogo moduleKey={module.codeModule} size={40} />
            <span>
              {module.nomModule}
              {module.maintenance && <small className="block text-sm font-normal text-muted">En maintenance</small>}
            </span>
          </WorkspaceLink>
        ))}
      </section>
    </PageHeader>
  );
};

export default EspaceOverviewPage;
