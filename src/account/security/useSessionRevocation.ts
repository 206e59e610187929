import { useIsMutating, useMutation, useQueryClient } from "@tanstack/react-query";
import type { RefreshSessionEntry } from "@/core/records/account";
import { getErrorMessage } from "@/ui/toasts/getErrorMessage";
import { showToast } from "@/ui/toasts/showToast";
import { securityApi } from "./securityApi";
import { securityQueryKey } from "./securityQueryKey";
import { useReturnToSignIn } from "./useReturnToSignIn";

const mutationKey = ["sessionRevocation"];

/** Signs a device out of the account: another one, or the one in use. */
export const useSessionRevocation = (ownSessionId: string) => {
  const queryClient = useQueryClient();
  const returnToSignIn = useReturnToSignIn();
  const { mutate } = useMutation({
    mutationKey,
    mutationFn: ({ refreshSessionId }: Pick<RefreshSessionEntry, "refreshSessionId" | "sessionId">) =>
      securityApi.revokeSession(refreshSessionId),
    onSuccess: async (_data, { sessionId }) => {
      if (sessionId === ownSessionId) return returnToSignIn();
      await queryClient.invalidateQueries({ queryKey: securityQueryKey(ownSessionId) });
      showToast("success", "La session a été révoquée.");
    },
    onError: (error) => showToast("error", getErrorMessage(error, "La session n’a pas pu être révoquée.")),
    networkMode: "always",
  });
  return { revoke: mutate, isRevoking: useIsMutating({ mutationKey }) > 0 };
};
