/*
 * Picks the message for a workspace address that leads nowhere, judging by the first segment of
 * the unavailable path.
 */
import { useWorkspaceParams } from "@/core/navigation/workspaceNavigation";
import { isModuleKey } from "@/core/records/moduleKeys";
import { EmptyPage } from "@/ui/page/status/EmptyPage";
import { ModuleNotPublishedPage } from "../modules/guards/ModuleNotPublishedPage";
import { findModule } from "../modules/moduleRegistry";

/** Says why an address of the workspace shows nothing. */
const EspaceUnavailablePathPage = () => {
  const [key = ""] = useWorkspaceParams().unavailablePath ?? [];
  // A valid key without an entry in the registry means an unpublished module. A valid key with an
  // entry means that only the page within the module is missing.
  if (isModuleKey(key) && !findModule(key)) return <ModuleNotPublishedPage />;

  return (
    <EmptyPage
      titre="Page indisponible"
      text={
        isModuleKey(key)
          ? "Cette destination n’existe pas dans le module."
          : "Cette destination n’est pas disponible dans l’espace de travail."
      }
    />
  );
};

export default EspaceUnavailablePathPage;
