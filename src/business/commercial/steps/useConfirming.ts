import { saveDocuments } from "@/core/session/openDocuments";
import { useAction } from "@/ui/data/useAction";
import { ventesApi } from "../ventesApi";

/** Turns a quote into an order. */
export const useConfirming = () =>
  useAction(
    async (id: number) => {
      // It may be open in the pane beside, with what was typed a moment ago.
      await saveDocuments();
      return ventesApi.confirm(id);
    },
    {
      success: "Commande confirmée.",
      failure: "Confirmation impossible",
      // The workspace's automations may move the stock.
      invalidates: [["ventes"], ["inventaire"]],
    },
  );
