import { useMutation, useQueryClient } from "@tanstack/react-query";
import { navigateAcrossOrigins } from "@/core/navigation/applicationNavigation";
import { tenantUrl } from "@/core/navigation/tenantDomain";
import type { EspaceMembership } from "@/core/records/espace";
import { currentLocationUrl, getNativeBridge } from "@/core/shell/nativeBridge";
import { useEspaceActive } from "@/core/workspace/contextEspaceActive";
import { getErrorMessage } from "@/ui/toasts/getErrorMessage";
import { showToast } from "@/ui/toasts/showToast";
import { useEspaceEntrance } from "./useEspaceEntrance";

const mutationKey = ["espaceOpening"];

/** Makes one of the person's workspaces the active one, and enters it. */
export const useEspaceOpening = () => {
  const queryClient = useQueryClient();
  const { selectEspace } = useEspaceActive();
  const { enterEspace } = useEspaceEntrance();
  const { isPending, isSuccess, mutate } = useMutation({
    mutationKey,
    mutationFn: async (espaceId: number) => enterEspace((await selectEspace(espaceId)).espace),
    networkMode: "always",
    onError: (error) => showToast("error", getErrorMessage(error, "L’espace n’a pas pu être sélectionné.")),
  });

  const openEspace = ({ espaceId, sousDomaine }: EspaceMembership) => {
    const address = tenantUrl(sousDomaine, "/espace");
    // A browser keeps a session for each host, which then chooses the workspace itself.
    if (!getNativeBridge() && new URL(address).origin !== currentLocationUrl().origin)
      navigateAcrossOrigins(address, "push");
    // A second press can come before the page shows the first one.
    else if (!queryClient.isMutating({ mutationKey })) mutate(espaceId);
  };
  return { isOpening: isPending || isSuccess, openEspace };
};
