import { ventesApi } from "../ventesApi";
import { useDocumentStep } from "./useDocumentStep";

/** Turns a quote into an order. */
export const useConfirming = () =>
  useDocumentStep("ventes", ventesApi.confirm, {
    success: "Commande confirmée.",
    failure: "Confirmation impossible",
    // The workspace's automations may move the stock.
    invalidates: [["ventes"], ["inventaire"]],
  });
