import { navigateAcrossOrigins } from "@/core/navigation/applicationNavigation";
import { tenantUrl } from "@/core/navigation/hosts/tenantDomain";
import { untilPageIsLeft } from "@/core/navigation/leaving/leavePages";
import type { EspaceMembership } from "@/core/records/espace";
import { currentLocationUrl, getNativeBridge } from "@/core/shell/nativeBridge";
import { useEspaceActive } from "@/core/workspace/contextEspaceActive";
import { useAction } from "@/ui/data/useAction";
import { useEspaceEntrance } from "./useEspaceEntrance";

/** Makes one of the person's workspaces the active one, and enters it. */
export const useEspaceOpening = () => {
  const { selectEspace } = useEspaceActive();
  const { enterEspace } = useEspaceEntrance();
  const select = useAction(
    async (espaceId: number) => {
      await enterEspace((await selectEspace(espaceId)).espace);
      await untilPageIsLeft();
    },
    { failure: "L’espace n’a pas pu être sélectionné." },
  );

  const openEspace = ({ espaceId, sousDomaine }: EspaceMembership) => {
    const address = tenantUrl(sousDomaine, "/espace");
    // A browser keeps a session for each host, which then chooses the workspace itself.
    if (!getNativeBridge() && new URL(address).origin !== currentLocationUrl().origin)
      navigateAcrossOrigins(address, "push");
    else select.run(espaceId);
  };
  return { isOpening: select.isPending, openEspace };
};
