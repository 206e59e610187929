/*
 * Wraps starting an operation, refreshing the media and controlling an operation, and merges their
 * pending flags into one isBusy that callers use to hold back further actions.
 */
import { useState } from "react";
import { useAction } from "@/ui/data/useAction";
import { createRequestIds } from "../createRequestIds";
import { catalogueApi } from "../mediathequesApi";
import type { TransferControl, TransferOperation, TransferOperationRequest } from "../records/transfers";

export type TransferOrder = Omit<TransferOperationRequest, "confirmed" | "id">;

const invalidates = [["mediatheques", "transferts"]];

/** What a person can ask of a library's computer, one thing at a time. */
export const useTransferActions = (onStarted: (operation: TransferOperation) => void) => {
  // Passed as an initialiser, so the ids outlive renders and a retry of the same order finds its
  // id again.
  const [{ idFor, forget }] = useState(createRequestIds);
  const start = useAction(
    (order: TransferOrder) => catalogueApi.createTransfer({ ...order, confirmed: true, id: idFor(order) }),
    {
      failure: "L’opération n’a pas pu être enregistrée.",
      invalidates,
      onSuccess: (operation) => {
        // Once an order is accepted, the same order placed again must count as a new operation,
        // not as a retry.
        forget();
        onStarted(operation);
      },
    },
  );
  // Invalidates nothing, since the new report comes later, when the computer answers.
  const refresh = useAction(catalogueApi.refreshTargets, {
    success: "Actualisation demandée au service Windows. Le relevé s’affichera à réception de sa réponse.",
    failure: "Impossible de demander un nouveau relevé des supports.",
  });
  const control = useAction(
    ({ id }: TransferOperation, action: TransferControl) => catalogueApi.controlTransfer(id, action),
    { failure: "Cette action a échoué.", invalidates },
  );

  return {
    start: start.run,
    refresh: refresh.run,
    control: control.run,
    isBusy: start.isPending || refresh.isPending || control.isPending,
  };
};
