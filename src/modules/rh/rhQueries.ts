import { getActiveEspaceId } from "@/core/api/activeEspace";
import { isPlainObject } from "@/core/values/isPlainObject";
import { useEspaceQuery } from "@/ui/data/useEspaceQuery";
import type { LiveQueryOptions } from "@/ui/data/useLiveQuery";

/** Human resources data of the active workspace, kept current. With `load` null, for want of a right, nothing is sent. */
export const useRhData = <Data>(
  name: string,
  load: (() => Promise<Data>) | null,
  options?: Pick<LiveQueryOptions, "noCache">,
) =>
  useEspaceQuery(["rh", name], load, {
    refreshOn: ["rh:recruitmentChanged"],
    refreshIf: (payload) => isPlainObject(payload) && payload.espaceId === getActiveEspaceId(),
    refreshOnFocus: true,
    ...options,
  });
