import { type PropsWithChildren, Suspense } from "react";
import { isPublicCvCatalogPath, isPublicCvPath } from "@/core/navigation/appPaths";
import { useTenantSubdomain } from "@/core/navigation/hosts/useTenantSubdomain";
import {
  useWorkspaceParams,
  useWorkspacePathname,
  useWorkspaceSearchParams,
} from "@/core/navigation/workspaceNavigation";
import { LoadingBubble } from "@/ui/feedback/LoadingBubble";
import ModuleLayout from "@/workspace/modules/ModuleLayout";
import { ModuleShell } from "@/workspace/modules/ModuleShell";
import { CvProvider } from "./editing/contextCv";
import { TasmioNavigationProvider } from "./editing/contextTasmioNavigation";
import { tasmioEnterpriseModuleConfig, tasmioModuleConfig } from "./tasmioMenus";

/** On the platform's host, visitors write their documents without belonging to a workspace. */
const TasmioLayout = ({ children }: PropsWithChildren) => {
  const isInEspace = useTenantSubdomain() !== null;
  const pathname = useWorkspacePathname();
  if (!isInEspace && isPublicCvCatalogPath(pathname))
    return <ModuleShell {...tasmioModuleConfig}>{children}</ModuleShell>;

  const Frame = !isInEspace && isPublicCvPath(pathname) ? ModuleShell : ModuleLayout;
  return (
    <Frame {...(isInEspace ? tasmioEnterpriseModuleConfig : tasmioModuleConfig)}>
      <TasmioNavigationProvider>
        <AddressedCvProvider>
          <Suspense fallback={<LoadingBubble label="Chargement de Tasmio" />}>{children}</Suspense>
        </AddressedCvProvider>
      </TasmioNavigationProvider>
    </Frame>
  );
};

/** Provides the CV that the address names. On the other pages `id` and `localId` name something else, such as a letter. */
const AddressedCvProvider = ({ children }: PropsWithChildren) => {
  const isEditor = useWorkspacePathname().includes("/assistant-cv/");
  const { documentType, id } = useWorkspaceParams();
  const query = useWorkspaceSearchParams();
  // Its own key: a CV that is created just after its editor was left must not come back as the next new one.
  if (!isEditor && documentType !== "cv")
    return (
      <CvProvider key="none" previewOnly>
        {children}
      </CvProvider>
    );
  return (
    <CvProvider cvId={isEditor ? query.get("localId") || query.get("id") : id} model={query.get("model")}>
      {children}
    </CvProvider>
  );
};

export default TasmioLayout;
