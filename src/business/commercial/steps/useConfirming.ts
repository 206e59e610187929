import type { SalesDocument } from "../records/salesDocument";
import { ventesApi } from "../ventesApi";
import { useDocumentStep } from "./useDocumentStep";
import { useSaveOpenDocument } from "./useSaveOpenDocument";

/** Turns a quote into an order. */
export const useConfirming = () => {
  const saveOpenDocument = useSaveOpenDocument("ventes");
  return useDocumentStep(
    "ventes",
    async ({ id }: SalesDocument) => {
      await saveOpenDocument(id);
      return ventesApi.confirm(id);
    },
    {
      success: "Commande confirmée.",
      failure: "Confirmation impossible",
      // The workspace's automations may move the stock.
      invalidates: [["ventes"], ["inventaire"]],
    },
  );
};
