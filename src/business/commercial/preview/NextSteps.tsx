import { Banknote, ReceiptText } from "lucide-react";
import { useMay } from "@/core/workspace/useMay";
import { Button } from "@/ui/buttons/Button";
import { useAction } from "@/ui/data/useAction";
import { MenuModal } from "@/ui/menu/MenuModal";
import { documentKinds } from "../form/documentKinds";
import type { Invoice } from "../records/invoice";
import { allowsAction, type CommercialModule, isDocumentEditable } from "../records/workflow";
import { type Reversal, reversalSuccesses, reversalsOf } from "../steps/reversals";
import { useInvoicing } from "../steps/useInvoicing";
import { usePayment } from "../steps/usePayment";

type DocumentProps = { module: CommercialModule; documentId: number; status: string };

/** What follows on a document that has left its form: the invoice of an order, the payment of an invoice, the way back. */
export const NextSteps = ({ invoice, ...document }: DocumentProps & { invoice: Invoice | null }) => (
  <>
    {invoice ? <PayButton invoice={invoice} /> : <InvoiceButton {...document} />}
    <ReversalMenu {...document} />
  </>
);

const InvoiceButton = ({ documentId, status }: DocumentProps) => {
  const { run, isPending, isAllowed } = useInvoicing();
  if (!isAllowed || !allowsAction("ventes", status, "invoice")) return null;
  return (
    <Button icon={ReceiptText} busy={isPending} onClick={() => run(documentId)}>
      Facturer
    </Button>
  );
};

const PayButton = ({ invoice }: { invoice: Invoice }) => {
  const may = useMay();
  const payment = usePayment();
  if (!may("facturation.create") || !allowsAction("facturation", invoice.status, "pay")) return null;
  return (
    <Button icon={Banknote} busy={payment.isPending} onClick={() => payment.run(invoice)}>
      Encaisser
    </Button>
  );
};

const ReversalMenu = ({ module, documentId, status }: DocumentProps) => {
  const may = useMay();
  const { actions } = documentKinds[module];
  const reversal = useAction(
    async (action: Reversal) => {
      await actions[action](documentId);
    },
    {
      success: (_, action) => reversalSuccesses[action],
      failure: "Opération impossible.",
      invalidates: [[module], ["inventaire"], ["formulaire", module]],
    },
  );
  const items = reversalsOf(module, status).map(({ action, label, danger }) => ({
    label,
    danger,
    disabled: reversal.isPending,
    onClick: () => reversal.run(action),
  }));
  // Of a document that can be edited, the form has them.
  if (items.length === 0 || isDocumentEditable(module, status) || !may(`${module}.update`)) return null;
  return <MenuModal placement="bottom-right" ariaLabel="Autres actions" items={items} />;
};
