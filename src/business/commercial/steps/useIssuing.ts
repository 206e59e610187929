/*
 * Gives the step that issues a draft, and the failure text that the payment dialog uses too.
 */
import { facturationApi } from "../facturationApi";
import { useDocumentStep } from "./useDocumentStep";

export const invoicingFailure = "facturation_frontend_error_invalid";

/** Issues a draft invoice. */
export const useIssuing = (success: string) =>
  useDocumentStep("facturation", facturationApi.issue, {
    success,
    failure: invoicingFailure,
    invalidates: [["facturation"]],
  });
