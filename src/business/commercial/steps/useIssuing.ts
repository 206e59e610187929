import { saveDocuments } from "@/core/session/openDocuments";
import { useAction } from "@/ui/data/useAction";
import { facturationApi } from "../facturationApi";
import { invoicingFailure } from "./usePayment";

/** Issues a draft invoice. */
export const useIssuing = (success: string) =>
  useAction(
    async (id: number) => {
      // It may be open in the pane beside, with what was typed a moment ago.
      await saveDocuments();
      return facturationApi.issue(id);
    },
    { success, failure: invoicingFailure, invalidates: [["facturation"]] },
  );
