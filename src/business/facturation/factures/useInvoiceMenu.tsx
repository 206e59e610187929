/*
 * Builds the menu items of an invoice row and runs two of the actions itself: issuing and asking
 * for the receipt number. Payment is only passed on to the caller through `onPay`, and opening is
 * plain navigation. The same five items are returned for each invoice; its status and the busy
 * state merely disable those that can't be used.
 */
import { Banknote, Eye, Pencil, ReceiptText, Send } from "lucide-react";
import { useWorkspaceRouter } from "@/core/navigation/workspaceNavigation";
import { useAction } from "@/ui/data/useAction";
import type { MenuModalItem } from "@/ui/menu/MenuModal";
import { documentHref } from "../../commercial/documentHref";
import { facturationApi } from "../../commercial/facturationApi";
import type { Invoice } from "../../commercial/records/invoice";
import { invoicingFailure, useIssuing } from "../../commercial/steps/useIssuing";

/**
 * Any other status, such as `partial`, leaves the payment item enabled.
 */
const unpayableStatuses = ["draft", "paid", "cancelled", "refunded"];
const iconLook = { size: 18, strokeWidth: 1.75, "aria-hidden": true };

/**
 * A receipt without a number is made to fail here, so that the success message can't announce
 * `null`.
 */
const loadReceiptNumber = async (id: number) => {
  const { receiptNumber } = (await facturationApi.receipt(id)).receipt;
  if (receiptNumber === null) throw new Error("receipt_number_required");
  return receiptNumber;
};

/** Gives the menu of each row of the invoices list. One action runs at a time, across all rows. */
export const useInvoiceMenu = (onPay: (invoice: Invoice) => void) => {
  const router = useWorkspaceRouter();
  const issue = useIssuing("Facture émise.");
  const receipt = useAction(loadReceiptNumber, {
    success: (number) => `Le dernier paiement porte le reçu ${number}.`,
    failure: invoicingFailure,
  });
  // Read at render and kept by the function returned below, so menus must be built with the
  // function from the latest render.
  const isBusy = issue.isPending || receipt.isPending;

  return (invoice: Invoice): MenuModalItem[] => {
    const isDraft = invoice.status === "draft";
    // A draft offers this under two items, preview and edit. Once issued, only the first remains
    // enabled, with another label and icon.
    const open = () => router.push(documentHref("facturation", invoice));
    return [
      {
        key: "preview",
        label: isDraft ? "Modifier le brouillon" : "Aperçu PDF",
        icon: isDraft ? <Pencil {...iconLook} /> : <Eye {...iconLook} />,
        disabled: isBusy,
        onClick: open,
      },
      { key: "edit", label: "Modifier", icon: <Pencil {...iconLook} />, disabled: isBusy || !isDraft, onClick: open },
      {
        key: "issue",
        label: "Émettre",
        icon: <Send {...iconLook} />,
        disabled: isBusy || !isDraft,
        // Takes the whole invoice, while the receipt needs only the id.
        onClick: () => issue.run(invoice),
      },
      {
        key: "pay",
        label: "Encaisser",
        icon: <Banknote {...iconLook} />,
        disabled: isBusy || unpayableStatuses.includes(invoice.status),
        onClick: () => onPay(invoice),
      },
      {
        key: "receipt",
        label: "Numéro du reçu",
        icon: <ReceiptText {...iconLook} />,
        disabled: isBusy,
        onClick: () => receipt.run(invoice.id),
      },
    ];
  };
};
