import { useAnswerRouter } from "@/core/navigation/leaving/useAnswerRouter";
import { useEntitlements } from "@/core/workspace/contextEntitlements";
import { useMay } from "@/core/workspace/useMay";
import { ventesApi } from "../ventesApi";
import { useDocumentStep } from "./useDocumentStep";

/** Makes the invoice of an order, and opens it. */
export const useInvoicing = () => {
  const router = useAnswerRouter();
  const { hasModule } = useEntitlements();
  const may = useMay();
  const { run, isPending } = useDocumentStep("ventes", ventesApi.invoice, {
    success: ({ number }) => (number ? `Facture ${number} générée.` : "Facture générée depuis la commande."),
    failure: "Facturation impossible",
    onSuccess: ({ id }) => id && router.push(`/espace/facturation/factures/${id}`),
    invalidates: [["ventes"], ["facturation"]],
  });
  return { run, isPending, isAllowed: hasModule("facturation") && may("facturation.create") };
};
