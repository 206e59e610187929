/*
 * Draws one published module, either as its landing page or as the overview of its features. The
 * texts come from the landing configuration found by the module's code; the record itself gives
 * that code and the maintenance state. Both variants get the same configuration, with its
 * connections cut down to published modules.
 */
import { ArrowLeft } from "lucide-react";
import { Link } from "@/core/navigation/Link";
import type { PublicModuleRecord } from "@/core/records/publicModules";
import { useDocumentTitle } from "@/ui/page/header/useDocumentTitle";
import { getModuleLandingConfig } from "@/workspace/modules/getModuleLandingConfig";
import { ModuleFeatureOverview } from "@/workspace/modules/ModuleFeatureOverview";
import { ModuleLanding } from "@/workspace/modules/ModuleLanding";

type PublishedModuleProps = {
  module: PublicModuleRecord;
  /** All published modules: the page links to no other. */
  modules: PublicModuleRecord[];
  variant: "landing" | "features";
};

export const PublishedModule = ({ module, modules, variant }: PublishedModuleProps) => {
  const { codeModule, maintenance } = module;
  const landing = getModuleLandingConfig(codeModule);
  useDocumentTitle(landing.seoTitle, true);
  // With only "ventes" and "facturation" published, a connection to "inventaire" is dropped, so no
  // link leads to a 404 screen.
  const connections = landing.connections.filter(({ moduleKey }) =>
    modules.some((published) => published.codeModule === moduleKey),
  );
  // A new object, which leaves the one from getModuleLandingConfig as it was.
  const config = { ...landing, connections };

  return (
    <div className="mx-auto max-w-300 px-4 py-6 sm:px-6">
      {variant === "landing" && <ModuleLanding config={config} maintenance={maintenance} />}
      {variant === "features" && (
        <>
          <Link href={`/modules/${codeModule}/details`} className="btn-discret mb-4 -ml-3">
            <ArrowLeft size={20} strokeWidth={1.75} aria-hidden />
            {landing.title}
          </Link>
          <ModuleFeatureOverview config={config} maintenance={maintenance} />
        </>
      )}
    </div>
  );
};
