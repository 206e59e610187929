import { type RefObject, useEffect, useState } from "react";
import { activeEspaceFetch } from "@/core/api/activeEspace";
import { authenticatedFetch } from "@/core/api/apiClient";
import { useEspaceActive } from "@/core/workspace/contextEspaceActive";
import { whenNearScreen } from "@/ui/whenNearScreen";

/**
 * Fetches a picture with the person's session once its place nears the screen: an image element would send none.
 * `src` is null for a picture that needs no session.
 */
export const usePrivatePicture = (src: string | null, place: RefObject<Element | null>) => {
  const espaceId = useEspaceActive().contexte?.espace.espaceId ?? null;
  // Another workspace may have other rights, so the picture is fetched again.
  const key = src && `${espaceId}:${src}`;
  const [loaded, setLoaded] = useState<{ key: string; url: string | null } | null>(null);

  useEffect(() => {
    if (!src || !key || !place.current) return;
    const fetching = new AbortController();
    let url: string | null = null;

    const load = async () => {
      const init = { signal: fetching.signal };
      // A reader needn't be a member of any workspace.
      const answer = await (espaceId === null ? authenticatedFetch(src, init) : activeEspaceFetch(src, init));
      if (!answer.ok) throw new Error(`The picture was refused with status ${answer.status}.`);
      const blob = await answer.blob();
      fetching.signal.throwIfAborted();
      url = URL.createObjectURL(blob);
      setLoaded({ key, url });
    };
    const unwatch = whenNearScreen(place.current, "400px", () => {
      unwatch();
      load().catch(() => fetching.signal.aborted || setLoaded({ key, url: null }));
    });
    return () => {
      unwatch();
      fetching.abort();
      if (url) URL.revokeObjectURL(url);
      setLoaded(null);
    };
  }, [src, key, espaceId, place]);

  const current = loaded?.key === key ? loaded : null;
  return { url: current?.url ?? null, hasFailed: current !== null && current.url === null };
};
