import { facturationApi } from "../facturationApi";
import { useDocumentStep } from "./useDocumentStep";
import { invoicingFailure } from "./usePayment";

/** Issues a draft invoice. */
export const useIssuing = (success: string) =>
  useDocumentStep("facturation", facturationApi.issue, {
    success,
    failure: invoicingFailure,
    invalidates: [["facturation"]],
  });
