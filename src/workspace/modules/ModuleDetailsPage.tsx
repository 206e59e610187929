/*
 * Draws a module's landing below the workspace's page header, which already has the page's h1, so
 * the landing's title becomes an h2 and its features link stays under /espace.
 */
import type { ModuleKey } from "@/core/records/moduleKeys";
import { PageHeader } from "@/ui/page/header/PageHeader";
import { getModuleLandingConfig } from "./getModuleLandingConfig";
import { ModuleLanding } from "./ModuleLanding";

/** Presents a module to the members of a workspace. */
const ModuleDetailsPage = ({ moduleKey }: { moduleKey: ModuleKey }) => {
  const landing = getModuleLandingConfig(moduleKey);
  return (
    <PageHeader {...landing.page}>
      <ModuleLanding config={landing} featuresHref={`/espace/${moduleKey}/details/features`} titleAs="h2" />
    </PageHeader>
  );
};

export default ModuleDetailsPage;
