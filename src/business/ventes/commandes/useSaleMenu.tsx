import { CircleCheck, Eye, ReceiptText, Trash2 } from "lucide-react";
import { useWorkspaceRouter } from "@/core/navigation/workspaceNavigation";
import { useMay } from "@/core/workspace/useMay";
import type { MenuModalItem } from "@/ui/menu/MenuModal";
import { previewHref } from "../../commercial/documentHref";
import type { SalesDocument } from "../../commercial/records/salesDocument";
import { allowsAction } from "../../commercial/records/workflow";
import { useConfirming } from "../../commercial/steps/useConfirming";
import { useDocumentStep } from "../../commercial/steps/useDocumentStep";
import { useInvoicing } from "../../commercial/steps/useInvoicing";
import { ventesApi } from "../../commercial/ventesApi";

const iconLook = { size: 18, strokeWidth: 1.75, "aria-hidden": true };

/** Gives the menu of each row of the sales list. One action runs at a time, across all rows. */
export const useSaleMenu = () => {
  const router = useWorkspaceRouter();
  const may = useMay();
  const mayChange = may("ventes.update");

  const confirm = useConfirming();
  const invoicing = useInvoicing();
  const deleteDraft = useDocumentStep("ventes", ventesApi.deleteDraft, {
    confirm: () => ({
      title: "Supprimer définitivement ce brouillon de vente ?",
      confirmButtonText: "Supprimer le brouillon",
      danger: true,
    }),
    isDeletion: true,
    success: "Brouillon supprimé.",
    failure: "Suppression du brouillon impossible",
    invalidates: [["ventes"]],
  });
  const isBusy = confirm.isPending || invoicing.isPending || deleteDraft.isPending;

  return (sale: SalesDocument): MenuModalItem[] => {
    const { id, number, status } = sale;
    return [
      {
        key: "preview",
        label: "Aperçu PDF",
        icon: <Eye {...iconLook} />,
        disabled: isBusy,
        onClick: () => router.push(previewHref("ventes", id)),
      },
      mayChange && {
        key: "confirm",
        label: "Confirmer",
        icon: <CircleCheck {...iconLook} />,
        disabled: isBusy || !allowsAction("ventes", status, "confirm"),
        onClick: () => confirm.run(sale),
      },
      {
        key: "invoice",
        label: invoicing.isAllowed ? "Facturer" : "Facturation non autorisée",
        icon: <ReceiptText {...iconLook} />,
        disabled: isBusy || !invoicing.isAllowed || !allowsAction("ventes", status, "invoice"),
        onClick: () => invoicing.run(sale),
      },
      mayChange && {
        key: "delete-draft",
        label: "Supprimer brouillon",
        icon: <Trash2 {...iconLook} />,
        danger: true,
        // One that was sent has a number, which must not be missing from the series.
        disabled: isBusy || Boolean(number) || !allowsAction("ventes", status, "delete"),
        onClick: () => deleteDraft.run(sale),
      },
    ].filter((item) => item !== false);
  };
};
