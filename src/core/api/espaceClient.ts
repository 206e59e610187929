import { requestEspaceJson } from "./apiClient";
import { requireEspaceId } from "./requireEspaceId";

const pendingRequests = new Set<AbortController>();

/** Requests of one workspace. They end when the person changes to another. */
export const espaceClient = (espaceId: number) => {
  requireEspaceId(espaceId);
  return Object.freeze({
    request: async (path: string, init: RequestInit) => {
      const controller = new AbortController();
      const signal = init.signal ? AbortSignal.any([init.signal, controller.signal]) : controller.signal;
      pendingRequests.add(controller);
      try {
        return await requestEspaceJson(path, espaceId, { ...init, signal });
      } finally {
        pendingRequests.delete(controller);
      }
    },
  });
};

export const abortEspaceRequests = () => {
  const reason = new DOMException("La requête a été annulée pendant le changement d’espace.", "AbortError");
  for (const request of pendingRequests) request.abort(reason);
  pendingRequests.clear();
};
