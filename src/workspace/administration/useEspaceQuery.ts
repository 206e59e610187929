import { keepPreviousData, type RefetchOptions, useQuery } from "@tanstack/react-query";
import { useSocketContext } from "@/core/realtime/contextSocket";
import { useSocketEvent } from "@/core/realtime/useSocketEvent";
import { getErrorMessage } from "@/ui/toasts/getErrorMessage";
import { useEspaceWorkspace } from "./EspaceWorkspaceProvider";

type EspaceQueryOptions = {
  /** As a rule, whether the person may read it. */
  enabled?: boolean;
  /** What is told of a failure that says nothing itself. */
  failure?: string;
};

/** Something that a workspace keeps: one copy for all of its pages, read again when another member has changed it. */
export const useEspaceQuery = <Data>(
  name: string,
  load: (espaceId: number) => Promise<Data>,
  { enabled = true, failure = "Les données de cette page n’ont pas pu être chargées." }: EspaceQueryOptions = {},
) => {
  const { espaceId } = useEspaceWorkspace();
  const { socket } = useSocketContext();
  const { data, error, isPending, isPlaceholderData, isFetching, refetch } = useQuery({
    queryKey: ["espace", espaceId, name],
    queryFn: () => load(espaceId),
    enabled,
    // What was asked for before stays until the answer is there.
    placeholderData: keepPreviousData,
    retry: false,
    networkMode: "always",
  });
  const reload = async (options?: RefetchOptions) => {
    if (enabled) await refetch(options);
  };
  // Several parts of a page may hear it: they share one request.
  useSocketEvent(socket, "espace:updated", () => void reload({ cancelRefetch: false }));
  const isLoading = isFetching && (isPending || isPlaceholderData);
  // Who loses the right while the page is open sees no more of it.
  return enabled
    ? { data, error: error && getErrorMessage(error, failure), isLoading, reload }
    : { data: undefined, error: null, isLoading: false, reload };
};
