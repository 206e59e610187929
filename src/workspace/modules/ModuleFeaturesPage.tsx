import type { ModuleKey } from "@/core/records/moduleKeys";
import { PageHeader } from "@/ui/page/header/PageHeader";
import { featuresHeading } from "./featuresHeading";
import { getModuleLandingConfig } from "./getModuleLandingConfig";
import { ModuleFeatureOverview } from "./ModuleFeatureOverview";

/** Lists all that a module can do, for the members of a workspace. */
const ModuleFeaturesPage = ({ moduleKey }: { moduleKey: ModuleKey }) => {
  const landing = getModuleLandingConfig(moduleKey);
  return (
    <PageHeader titre={featuresHeading(landing.title)}>
      <ModuleFeatureOverview config={landing} titleAs="h2" />
    </PageHeader>
  );
};

export default ModuleFeaturesPage;
