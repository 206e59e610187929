import { useEffect } from "react";
import { onPageReturn } from "@/core/session/onPageReturn";
import { showToast } from "@/ui/toasts/showToast";
import type { SaveQueue } from "./createSaveQueue";

/** Saves at once when the page is hidden, closed or left, and when it or the network comes back. */
export const useAutosaveLifecycle = ({ flush, status, hasUnsavedChanges }: Omit<SaveQueue<object>, "enqueue">) => {
  useEffect(() => {
    // While the page is there, it shows `saveError` itself.
    const save = () => void flush().catch(() => {});
    const listening = new AbortController();
    const { signal } = listening;
    const stopOnPageReturn = onPageReturn(save);
    document.addEventListener("visibilitychange", () => document.hidden && save(), { signal });
    window.addEventListener("beforeunload", save, { signal });
    // A listener of its own: microtasks run between the two, so a local draft is saved by now and nothing is asked.
    window.addEventListener("beforeunload", (event) => hasUnsavedChanges() && event.preventDefault(), { signal });

    return () => {
      listening.abort();
      stopOnPageReturn();
      // A second try, for the changes that were waiting behind a request that fails.
      flush()
        .catch(flush)
        .catch(() =>
          showToast("error", `Vos dernières modifications ne sont pas enregistrées. ${status.get().saveError ?? ""}`),
        );
    };
  }, [flush, status, hasUnsavedChanges]);
};
