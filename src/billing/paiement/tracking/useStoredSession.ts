import { useCallback, useSyncExternalStore } from "react";
import { useWorkspaceSearchParams } from "@/core/navigation/workspaceNavigation";
import { toError } from "@/core/session/toError";
import { parsePapiPaymentSession, readPapiPaymentSession, subscribePapiPaymentSession } from "./papiPaymentSession";

/** The session of the payment that the address names, kept in step with the other tabs; or why there is none. */
export const useStoredSession = (missingReferenceText: string) => {
  const reference = useWorkspaceSearchParams().get("reference")?.trim() ?? "";
  const subscribe = useCallback(
    (listener: () => void) => (reference ? subscribePapiPaymentSession(reference, listener) : () => {}),
    [reference],
  );
  const storedText = useSyncExternalStore(subscribe, () => (reference ? readPapiPaymentSession(reference) : null));

  if (!reference) return new Error(missingReferenceText);
  if (storedText === null) return new Error("La session de paiement PAPI est absente.");
  try {
    return parsePapiPaymentSession(reference, storedText);
  } catch (error) {
    return toError(error, "La session de paiement PAPI est invalide.");
  }
};
