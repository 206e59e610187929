/*
 * Runs the invoicing step on an order, then opens the preview of the new invoice with the way back
 * in its query string. Both modules are refreshed, since the order's status and the list of
 * invoices change together.
 */
import { useAnswerRouter } from "@/core/navigation/leaving/useAnswerRouter";
import { useReturnHere } from "@/core/navigation/useReturnHere";
import { useEntitlements } from "@/core/workspace/contextEntitlements";
import { useMay } from "@/core/workspace/useMay";
import { previewHref } from "../documentHref";
import { ventesApi } from "../ventesApi";
import { useDocumentStep } from "./useDocumentStep";

/** Makes the invoice of an order, and opens it. Its way back leads here. */
export const useInvoicing = () => {
  const router = useAnswerRouter();
  const returnHere = useReturnHere();
  const { hasModule } = useEntitlements();
  const may = useMay();
  const { run, isPending } = useDocumentStep("ventes", ventesApi.invoice, {
    success: ({ number }) => (number ? `Facture ${number} générée.` : "Facture générée depuis la commande."),
    failure: "Facturation impossible",
    // A reply without an id leaves the person on the page, with the success message alone.
    onSuccess: ({ id }) => id && router.push(`${previewHref("facturation", id)}?${returnHere}`),
    invalidates: [["ventes"], ["facturation"]],
  });
  // The workspace must have the invoicing module and the person the right to create invoices. run
  // doesn't ask for either, so callers read isAllowed first.
  return { run, isPending, isAllowed: hasModule("facturation") && may("facturation.create") };
};
