import { Banknote, Check, ReceiptText } from "lucide-react";
import { useMay } from "@/core/workspace/useMay";
import { Button } from "@/ui/buttons/Button";
import { useAction } from "@/ui/data/useAction";
import { MenuModal } from "@/ui/menu/MenuModal";
import { describeSuccess, documentKinds } from "../form/documentKinds";
import type { Invoice } from "../records/invoice";
import type { SalesDocument } from "../records/salesDocument";
import { allowsAction, type CommercialModule, isDocumentEditable } from "../records/workflow";
import { type Reversal, reversalsOf } from "../steps/reversals";
import { useConfirming } from "../steps/useConfirming";
import { useInvoicing } from "../steps/useInvoicing";
import { useIssuing } from "../steps/useIssuing";
import { usePayment } from "../steps/usePayment";

type DocumentProps = { module: CommercialModule; documentId: number; status: string };

/** The steps that a document offers outside its form, and the ways back. */
export const NextSteps = ({ invoice, ...document }: DocumentProps & { invoice: Invoice | null }) => (
  <>
    {invoice ? (
      <>
        <IssueButton invoice={invoice} />
        <PayButton invoice={invoice} />
      </>
    ) : (
      <>
        <ConfirmButton {...document} />
        <InvoiceButton {...document} />
      </>
    )}
    <ReversalMenu {...document} />
  </>
);

const ConfirmButton = ({ documentId, status }: DocumentProps) => {
  const may = useMay();
  const confirming = useConfirming();
  if (!may("ventes.update") || !allowsAction("ventes", status, "confirm")) return null;
  return (
    <Button icon={Check} busy={confirming.isPending} className="max-sm:grow" onClick={() => confirming.run(documentId)}>
      {documentKinds.ventes.texts.confirm}
    </Button>
  );
};

const InvoiceButton = ({ documentId, status }: DocumentProps) => {
  const { run, isPending, isAllowed } = useInvoicing();
  if (!isAllowed || !allowsAction("ventes", status, "invoice")) return null;
  return (
    <Button icon={ReceiptText} busy={isPending} onClick={() => run(documentId)}>
      Facturer
    </Button>
  );
};

const IssueButton = ({ invoice }: { invoice: Invoice }) => {
  const may = useMay();
  const { successes, texts } = documentKinds.facturation;
  const issuing = useIssuing(successes.confirm);
  if (!may("facturation.create") || !allowsAction("facturation", invoice.status, "confirm")) return null;
  return (
    <Button
      look="main"
      icon={Check}
      busy={issuing.isPending}
      // On a phone, it holds on one row with the PDF.
      className="max-sm:grow max-sm:[&_svg]:hidden"
      onClick={() => issuing.run(invoice.id)}
    >
      {texts.confirm}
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
    async (action: Reversal): Promise<Invoice | SalesDocument> => actions[action](documentId),
    {
      success: (reply, action) => describeSuccess(module, action, reply),
      failure: "Opération impossible.",
      invalidates: [["ventes"], ["facturation"], ["inventaire"], ["formulaire", module]],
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
