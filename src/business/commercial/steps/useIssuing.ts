import { useAction } from "@/ui/data/useAction";
import { facturationApi } from "../facturationApi";
import { invoicingFailure } from "./usePayment";
import { useSaveOpenDocument } from "./useSaveOpenDocument";

/** Issues a draft invoice. */
export const useIssuing = (success: string) => {
  const saveOpenDocument = useSaveOpenDocument("facturation");
  return useAction(
    async (id: number) => {
      await saveOpenDocument(id);
      return facturationApi.issue(id);
    },
    { success, failure: invoicingFailure, invalidates: [["facturation"]] },
  );
};
