/*
 * Holds the latest creation operation in the query cache, filled by a load and then by socket
 * events under the same key. A failed operation or load becomes an error toast. A completed one
 * clears the draft and refreshes the list, and is then set to null so that it is not handled
 * twice.
 */
import { useQueryClient } from "@tanstack/react-query";
import { useEffect, useEffectEvent } from "react";
import { useSocketContext } from "@/core/realtime/contextSocket";
import { useSocketEvent } from "@/core/realtime/useSocketEvent";
import { useEspaceActive } from "@/core/workspace/contextEspaceActive";
import { useLiveQuery } from "@/ui/data/useLiveQuery";
import { getErrorMessage } from "@/ui/toasts/getErrorMessage";
import { showToast } from "@/ui/toasts/showToast";
import { useToastFeedback } from "@/ui/toasts/useToastFeedback";
import { clearEspaceCreationDraft } from "./creation/espaceCreationDraft";
import {
  type EspaceCreationOperation,
  loadEspaceCreationOperation,
  parseEspaceCreationOperation,
} from "./creationOperation";

const queryKey = ["espaceCreationOperation"];

const describeFailure = (operation: EspaceCreationOperation | null, loadError: Error | null) => {
  // A load error takes precedence over a failed operation; running and completed ones give null,
  // hence no message.
  if (loadError) return getErrorMessage(loadError, "L’état des espaces n’a pas pu être chargé.");
  return operation?.status === "failed" ? `La création de l’espace « ${operation.nom} » n’a pas abouti.` : null;
};

/** Follows the workspace that is being made for the person, and has it listed as soon as it is ready. */
export const useCreationOperation = () => {
  const queryClient = useQueryClient();
  const { socket } = useSocketContext();
  const { refreshEspaces } = useEspaceActive();
  const { data: operation = null, error } = useLiveQuery(queryKey, loadEspaceCreationOperation);
  useSocketEvent(socket, "espace:creationChanged", (payload) =>
    queryClient.setQueryData(queryKey, parseEspaceCreationOperation(payload)),
  );
  useToastFeedback({ error: describeFailure(operation, error) });

  const listNewEspace = useEffectEvent(async () => {
    // Done for a completed operation alone: after a failure the draft stays, so the form can be
    // filled in again with it.
    clearEspaceCreationDraft();
    try {
      await refreshEspaces();
      // Another workspace may have been begun in the meantime: its news stays.
      queryClient.setQueryData(queryKey, (held) => (held === operation ? null : held));
    } catch (failure) {
      const message = "L’espace a été créé mais la liste n’a pas pu être actualisée.";
      showToast("error", getErrorMessage(failure, message));
    }
  });
  useEffect(() => {
    // Setting the cache to null runs this again, to no effect. If the refresh fails, the operation
    // stays, and a new operation object is what starts another try.
    if (operation?.status === "completed") listNewEspace();
  }, [operation]);
  return operation;
};
