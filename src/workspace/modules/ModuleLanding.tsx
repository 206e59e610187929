/*
 * Stacks the sections of a module's presentation, from the hero down to the call to action and two
 * links to the public pages. One configuration feeds the sections, and those with nothing to show
 * are left out. The caller decides what differs between the public site and the workspace: the
 * heading level and the address of the features page.
 */
import { WorkspaceLink } from "@/core/navigation/WorkspaceLink";
import { LandingCallToAction } from "./landing/LandingCallToAction";
import { LandingConnections } from "./landing/LandingConnections";
import { LandingFeatures } from "./landing/LandingFeatures";
import { LandingHero } from "./landing/LandingHero";
import { LandingProcess } from "./landing/LandingProcess";
import { LandingSpotlight } from "./landing/LandingSpotlight";
import { ModuleDemoVideo } from "./landing/ModuleDemoVideo";
import type { ModuleLandingConfig } from "./landing/ModuleLandingConfig";
import { ModuleMcpBlock } from "./landing/ModuleMcpBlock";

type ModuleLandingProps = {
  config: ModuleLandingConfig;
  /**
   * Passed on to the hero and the call to action, and takes away the MCP block.
   */
  maintenance?: boolean;
  /**
   * Left out, it leads to the public page, such as /modules/crm/details/features; the workspace
   * passes its own address.
   */
  featuresHref?: string;
  /** The module's name is the page's `h1`, unless a page header has one. */
  titleAs?: "h1" | "h2";
};

/** Presents a module, to visitors and to the members of a workspace. */
export const ModuleLanding = ({ config, maintenance = false, featuresHref, titleAs = "h1" }: ModuleLandingProps) => {
  const { moduleKey, screens, connections } = config;
  // Undefined when the module has no screens. The video takes its poster from this screen, so it
  // is then left out too.
  const [firstScreen] = screens;
  return (
    <div className="@container flex flex-col gap-16">
      <LandingHero config={config} maintenance={maintenance} titleAs={titleAs} />
      {!maintenance && <ModuleMcpBlock moduleCode={moduleKey} />}
      <LandingFeatures config={config} featuresHref={featuresHref ?? `/modules/${moduleKey}/details/features`} />
      <LandingSpotlight config={config} />
      {firstScreen && <ModuleDemoVideo moduleKey={moduleKey} posterId={firstScreen.id} />}
      <LandingProcess config={config} />
      {connections.length > 0 && <LandingConnections config={config} />}
      <LandingCallToAction config={config} maintenance={maintenance} />
      <nav aria-label="Explorer Brevantil" className="flex flex-wrap justify-center gap-x-2">
        <WorkspaceLink href="/#applications" className="btn-discret">
          Toutes les applications
        </WorkspaceLink>
        <WorkspaceLink href="/tarification" className="btn-discret">
          Tarification
        </WorkspaceLink>
      </nav>
    </div>
  );
};
