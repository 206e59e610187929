import { facturationApi } from "../facturationApi";
import type { Invoice } from "../records/invoice";
import { useDocumentStep } from "./useDocumentStep";
import { invoicingFailure } from "./usePayment";
import { useSaveOpenDocument } from "./useSaveOpenDocument";

/** Issues a draft invoice. */
export const useIssuing = (success: string) => {
  const saveOpenDocument = useSaveOpenDocument("facturation");
  return useDocumentStep(
    "facturation",
    async ({ id }: Invoice) => {
      await saveOpenDocument(id);
      return facturationApi.issue(id);
    },
    { success, failure: invoicingFailure, invalidates: [["facturation"]] },
  );
};
