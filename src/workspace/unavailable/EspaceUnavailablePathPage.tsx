import { useWorkspaceParams, useWorkspacePathname } from "@/core/navigation/workspaceNavigation";
import { isModuleKey } from "@/core/records/moduleKeys";
import { EmptyState } from "@/ui/feedback/EmptyState";
import { ModuleNotPublishedPage } from "../modules/ModuleNotPublishedPage";
import { findModule } from "../modules/moduleRegistry";

/** Pages of the modules that only other applications of the platform show. */
const pagesElsewhere = ["/espace/mediatheques/logiciels"];

/** Says why an address of the workspace shows nothing. */
const EspaceUnavailablePathPage = () => {
  const pathname = useWorkspacePathname();
  const [key = ""] = useWorkspaceParams().unavailablePath ?? [];
  if (isModuleKey(key) && !findModule(key)) return <ModuleNotPublishedPage />;

  const isMissingInModule = isModuleKey(key) && !pagesElsewhere.includes(pathname);
  return (
    <EmptyState
      titre="Page indisponible"
      text={
        isMissingInModule
          ? "Cette destination n’existe pas dans le module."
          : "Cette destination n’est pas disponible dans l’espace de travail."
      }
    />
  );
};

export default EspaceUnavailablePathPage;
