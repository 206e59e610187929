import { useAnswerRouter } from "@/core/navigation/leaving/useAnswerRouter";
import { useEntitlements } from "@/core/workspace/contextEntitlements";
import { useMay } from "@/core/workspace/useMay";
import { useAction } from "@/ui/data/useAction";
import { ventesApi } from "../ventesApi";

/** Makes the invoice of an order, and opens it. */
export const useInvoicing = () => {
  const router = useAnswerRouter();
  const { hasModule } = useEntitlements();
  const may = useMay();
  const { run, isPending } = useAction(ventesApi.invoice, {
    success: ({ number }) => (number ? `Facture ${number} générée.` : "Facture générée depuis la commande."),
    failure: "Facturation impossible",
    onSuccess: ({ id }) => id && router.push(`/espace/facturation/factures/${id}`),
    invalidates: [["ventes"], ["facturation"]],
  });
  return { run, isPending, isAllowed: hasModule("facturation") && may("facturation.create") };
};
