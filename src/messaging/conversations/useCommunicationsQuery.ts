import type { QueryKey } from "@tanstack/react-query";
import { useEspaceQuery } from "@/ui/data/useEspaceQuery";
import { type LiveQueryOptions, useLiveQuery } from "@/ui/data/useLiveQuery";
import type { CommunicationsScope } from "../api/communicationsApi";

const refreshOn = [
  "connect",
  "contact:changed",
  "mediathequeReaderChanged",
  "communications:changed",
  "message:notify",
  // Who was suspended or removed no longer sees a workspace’s conversations.
  "session:update",
] as const;

/** Data of the conversations screen, from the account or from the active workspace. */
export const useCommunicationsQuery = <Data>(
  scope: CommunicationsScope,
  key: QueryKey,
  load: (() => Promise<Data>) | null,
  options?: Pick<LiveQueryOptions, "keepPrevious">,
) => {
  const personal = useLiveQuery(key, scope === "personal" ? load : null, { ...options, refreshOn });
  const espace = useEspaceQuery(key, scope === "espace" ? load : null, { ...options, refreshOn });
  return scope === "personal" ? personal : espace;
};
