import { facturationApi } from "../facturationApi";
import type { Invoice } from "../records/invoice";
import { useDocumentStep } from "./useDocumentStep";
import { invoicingFailure } from "./usePayment";

/** Issues a draft invoice. */
export const useIssuing = (success: string) =>
  useDocumentStep("facturation", ({ id }: Invoice) => facturationApi.issue(id), {
    success,
    failure: invoicingFailure,
    invalidates: [["facturation"]],
  });
