/*
 * Keeps one workspace id for the whole app and passes it to the four request functions, so a
 * module gives only a path and options. `setActiveEspaceId` has to run before them; after
 * `clearActiveEspaceId` they reject until another id is set.
 */
import { authenticatedEspaceBlob, authenticatedEspaceFetch, authenticatedEspaceUpload } from "./apiClient";
import { espaceClient } from "./espaceClient";
import type { ApiRequestInit } from "./requestInits";
import { requireEspaceId } from "./requireEspaceId";
import type { UploadRequest } from "./transport/sendUpload";

/** The workspace in which the person works, so that the modules needn't pass it around. */
let activeEspaceId: number | null = null;

export const setActiveEspaceId = (espaceId: number) => {
  // The check runs before the assignment, so a refused id leaves the former one active.
  activeEspaceId = requireEspaceId(espaceId);
};

export const clearActiveEspaceId = () => {
  activeEspaceId = null;
};

export const getActiveEspaceId = () => activeEspaceId;

export const isActiveEspace = (espaceId: number) => requireEspaceId(espaceId) === activeEspaceId;

const requireActiveEspaceId = () => {
  if (activeEspaceId === null)
    throw new Error("Le contexte espace actif est obligatoire pour appeler un module espace.");
  return activeEspaceId;
};

/**
 * The id is read at the call, so a later change doesn't redirect a request already started. Being
 * async, it reports a missing workspace as a rejection.
 */
export const activeEspaceRequest = async (path: string, init: ApiRequestInit) =>
  espaceClient(requireActiveEspaceId()).request(path, init);

// A change of workspace doesn't end these three: a file under way arrives whole.
export const activeEspaceFetch = async (target: string | URL, init: RequestInit) =>
  authenticatedEspaceFetch(target, requireActiveEspaceId(), init);

export const activeEspaceBlob = async (target: string | URL, init: RequestInit) =>
  authenticatedEspaceBlob(target, requireActiveEspaceId(), init);

export const activeEspaceUpload = async (target: string | URL, upload: UploadRequest) =>
  authenticatedEspaceUpload(target, requireActiveEspaceId(), upload);
