import { useAction } from "@/ui/data/useAction";
import { ventesApi } from "../ventesApi";
import { useSaveOpenDocument } from "./useSaveOpenDocument";

/** Turns a quote into an order. */
export const useConfirming = () => {
  const saveOpenDocument = useSaveOpenDocument("ventes");
  return useAction(
    async (id: number) => {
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
