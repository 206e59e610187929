/*
 * Shows the workspace's identity and a tile for each of its modules. The catalogue's status
 * decides what surrounds the tiles: a network error replaces the whole page, while loading leaves
 * the header and the identity in place. The empty notice and the link to manage the applications
 * wait until the catalogue is ready. A tile then judges for itself whether its module can be
 * opened.
 */
import { Settings2 } from "lucide-react";
import { moduleEspaceHref, modulePathOf } from "@/core/navigation/hosts/moduleEspaceHref";
import { WorkspaceLink } from "@/core/navigation/WorkspaceLink";
import { useEspaceActive } from "@/core/workspace/contextEspaceActive";
import { type CatalogModule, useModules } from "@/core/workspace/contextModules";
import { useMay } from "@/core/workspace/useMay";
import { CrossHostLink } from "@/ui/buttons/CrossHostLink";
import { EmptyState } from "@/ui/feedback/EmptyState";
import { LoadingBubble } from "@/ui/feedback/LoadingBubble";
import { PageHeader } from "@/ui/page/header/PageHeader";
import { EspaceIdentity } from "../../frame/EspaceIdentity";
import { ModuleLogo } from "../ModuleLogo";
import { useEspaceModules } from "../useEspaceModules";
import { CatalogueError } from "./CatalogueError";

/** The first page of a workspace: its applications. */
const EspaceOverviewPage = () => {
  const { contexte } = useEspaceActive();
  const { status } = useModules();
  const modules = useEspaceModules();
  // Asked twice with the same permission: for the empty notice, whose text sends the member to the
  // management page, and for the link to that page.
  const may = useMay();
  // Stands after the hooks, which have to run in the same order at each render. Below it the
  // workspace can be read without a check.
  if (!contexte) throw new Error("Le plan de travail requiert un espace actif.");
  if (status === "networkError") return <CatalogueError title="Chargement des applications impossible" />;

  return (
    <PageHeader titre="Vue d’ensemble" infos="Retrouvez vos applications et choisissez l’activité à poursuivre.">
      <div className="mb-3 flex items-center justify-between gap-3">
        <EspaceIdentity espace={contexte.espace} />
        <CrossHostLink href="/comptes/espaces" className="btn-discret -mr-3 shrink-0">
          Mes espaces
        </CrossHostLink>
      </div>
      {status === "loading" && <LoadingBubble label="Chargement des applications de l’espace" />}
      {status === "ready" && modules.length === 0 && (
        <EmptyState
          isAllowed={may("espace.modules.manage")}
          titre="Aucune application active"
          text={'Activez les applications nécessaires dans "Gérer les applications".'}
        />
      )}
      <section
        aria-label="Applications actives"
        className="grid grid-cols-[repeat(auto-fill,minmax(min(15rem,100%),1fr))] gap-3"
      >
        {modules.map((module) => (
          <ModuleTile key={module.codeModule} module={module} sousDomaine={contexte.espace.sousDomaine} />
        ))}
      </section>
      {status === "ready" && may("espace.modules.manage") && (
        <WorkspaceLink href="/espace/modules-permissions" className="btn-blanc mt-4">
          <Settings2 size={20} strokeWidth={1.75} aria-hidden />
          Gérer les applications
        </WorkspaceLink>
      )}
    </PageHeader>
  );
};

/**
 * Shared by both kinds of tile; the link adds the hover colours, so a tile that opens nothing
 * doesn't react.
 */
const tileLook = "card flex items-center gap-3 font-semibold";

/** A module whose path leads out of it keeps its tile, and opens nothing. */
const ModuleTile = ({ module, sousDomaine }: { module: CatalogModule; sousDomaine: string }) => {
  // Null means that the module's path can't be used.
  const isOpenable = modulePathOf(module) !== null;
  // An unusable path outweighs maintenance: such a module reads "Indisponible" even if it is in
  // maintenance too. An openable module without maintenance gives false, and no state is shown.
  const state = isOpenable ? module.maintenance && "En maintenance" : "Indisponible";
  const content = (
    <>
      <ModuleLogo moduleKey={module.codeModule} size={40} />
      <span>
        {module.nomModule}
        <small className="block text-sm font-normal text-muted">
          {state && <strong className="font-semibold">{state} · </strong>}
          {module.descriptionModule}
        </small>
      </span>
    </>
  );
  // Returns before an address is built, so moduleEspaceHref is called for openable modules alone.
  // A module in maintenance passes and keeps its link.
  if (!isOpenable) return <div className={tileLook}>{content}</div>;
  return (
    <WorkspaceLink
      href={moduleEspaceHref(module, sousDomaine)}
      className={`${tileLook} hover:border-accent hover:bg-accent-soft`}
    >
      {content}
    </WorkspaceLink>
  );
};

export default EspaceOverviewPage;
