import { ChevronLeft } from "lucide-react";
import { type PropsWithChildren, Suspense } from "react";
import { isPublicCvCatalogPath, isPublicCvPath } from "@/core/navigation/appPaths";
import { useTenantSubdomain } from "@/core/navigation/hosts/useTenantSubdomain";
import { useReturnHref } from "@/core/navigation/useReturnHref";
import { WorkspaceLink } from "@/core/navigation/WorkspaceLink";
import {
  useWorkspaceParams,
  useWorkspacePathname,
  useWorkspaceSearchParams,
} from "@/core/navigation/workspaceNavigation";
import { LoadingBubble } from "@/ui/feedback/LoadingBubble";
import { PageHeaderDefaultsProvider } from "@/ui/page/header/PageHeaderDefaultsProvider";
import ModuleLayout from "@/workspace/modules/ModuleLayout";
import { ModuleShell } from "@/workspace/modules/ModuleShell";
import { CvProvider } from "./editing/contextCv";
import { TasmioNavigationProvider } from "./editing/contextTasmioNavigation";
import { tasmioEnterpriseModuleConfig, tasmioModuleConfig } from "./tasmioMenus";

/** On the platform's host, visitors write their documents without belonging to a workspace. */
const TasmioLayout = ({ children }: PropsWithChildren) => {
  const isInEspace = useTenantSubdomain() !== null;
  const pathname = useWorkspacePathname();
  const returnHref = useReturnHref();
  if (!isInEspace && isPublicCvCatalogPath(pathname))
    return <ModuleShell {...tasmioModuleConfig}>{children}</ModuleShell>;

  const offerHref = returnHref?.startsWith("/espace/tasmio/postuler/") && returnHref;
  const Frame = !isInEspace && isPublicCvPath(pathname) ? ModuleShell : ModuleLayout;
  return (
    <Frame {...(isInEspace ? tasmioEnterpriseModuleConfig : tasmioModuleConfig)}>
      <TasmioNavigationProvider>
        <AddressedCvProvider>
          <PageHeaderDefaultsProvider navigation={offerHref && <OfferLink href={offerHref} />}>
            <Suspense fallback={<LoadingBubble label="Chargement de Tasmio" />}>{children}</Suspense>
          </PageHeaderDefaultsProvider>
        </AddressedCvProvider>
      </TasmioNavigationProvider>
    </Frame>
  );
};

/** Who writes a document for a job offer finds it again from each page of the editor. */
const OfferLink = ({ href }: { href: string }) => (
  <WorkspaceLink href={href} className="flex min-h-11 w-fit items-center gap-1 font-semibold text-accent">
    <ChevronLeft size={20} strokeWidth={1.75} aria-hidden />
    Retour à l’offre d’emploi
  </WorkspaceLink>
);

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
