/*
 * Gives each workspace request an abort controller and keeps it until the request settles, so
 * `abortEspaceRequests` can end the pending ones together, whichever client sent them.
 */
import { EspaceSwitchError } from "../records/apiErrors";
import { requestEspaceJson } from "./apiClient";
import { type ApiRequestInit, isWrite } from "./requestInits";
import { requireEspaceId } from "./requireEspaceId";

const pendingRequests = new Map<AbortController, RequestInit>();

/** Requests of one workspace. They end when the person changes to another. */
export const espaceClient = (espaceId: number) => {
  requireEspaceId(espaceId);
  return Object.freeze({
    request: async (path: string, init: ApiRequestInit) => {
      const controller = new AbortController();
      // Either signal ends the request, and the combined signal takes the reason of the one that
      // fired first.
      const signal = init.signal ? AbortSignal.any([init.signal, controller.signal]) : controller.signal;
      pendingRequests.set(controller, init);
      try {
        return await requestEspaceJson(path, espaceId, { ...init, signal });
      } finally {
        pendingRequests.delete(controller);
      }
    },
  });
};

export const abortEspaceRequests = () => {
  // The stored options are needed here, to tell an interrupted write from a read.
  for (const [request, init] of pendingRequests) request.abort(new EspaceSwitchError(isWrite(init)));
  pendingRequests.clear();
};
