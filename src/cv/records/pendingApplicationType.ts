import { isTasmioDocumentType } from "./isTasmioDocument";

/** In session storage: the CV being imported is meant for a letter or a job request. */
export const pendingApplicationTypeKey = "brevantil:tasmio:pending-application-type";

export const parsePendingApplicationType = (stored: string | null) => {
  if (stored === null || isTasmioDocumentType(stored)) return stored;
  throw new Error("Le type de document TASMIO en attente est invalide.");
};
