import { Banknote, Check, ReceiptText, Undo2 } from "lucide-react";
import { useState } from "react";
import { useMay } from "@/core/workspace/useMay";
import { Button } from "@/ui/buttons/Button";
import { MenuModal } from "@/ui/menu/MenuModal";
import { describeSuccess, documentKinds } from "../form/documentKinds";
import { isInvoice, type StoredDocument } from "../readDocument";
import type { Invoice } from "../records/invoice";
import type { SalesDocument } from "../records/salesDocument";
import { allowsAction, type CommercialModule, isDocumentEditable } from "../records/workflow";
import { PaymentModal } from "../steps/PaymentModal";
import { type Reversal, reversalsOf } from "../steps/reversals";
import { useConfirming } from "../steps/useConfirming";
import { useDocumentStep } from "../steps/useDocumentStep";
import { useInvoicing } from "../steps/useInvoicing";
import { useIssuing } from "../steps/useIssuing";

type NextStepsProps = { module: CommercialModule; document: StoredDocument };

/** The steps that a document offers outside its form, and the ways back. */
export const NextSteps = ({ module, document }: NextStepsProps) => (
  <>
    {isInvoice(document) ? (
      <>
        <IssueButton invoice={document} />
        <PayButton invoice={document} />
      </>
    ) : (
      <>
        <ConfirmButton sale={document} />
        <InvoiceButton sale={document} />
      </>
    )}
    <ReversalMenu module={module} document={document} />
  </>
);

const ConfirmButton = ({ sale }: { sale: SalesDocument }) => {
  const may = useMay();
  const confirming = useConfirming();
  if (!may("ventes.update") || !allowsAction("ventes", sale.status, "confirm")) return null;
  return (
    <Button icon={Check} busy={confirming.isPending} className="max-sm:grow" onClick={() => confirming.run(sale)}>
      {documentKinds.ventes.texts.confirm}
    </Button>
  );
};

const InvoiceButton = ({ sale }: { sale: SalesDocument }) => {
  const { run, isPending, isAllowed } = useInvoicing();
  if (!isAllowed || !allowsAction("ventes", sale.status, "invoice")) return null;
  return (
    <Button icon={ReceiptText} busy={isPending} onClick={() => run(sale)}>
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
      onClick={() => issuing.run(invoice)}
    >
      {texts.confirm}
    </Button>
  );
};

const PayButton = ({ invoice }: { invoice: Invoice }) => {
  const may = useMay();
  // As it was when the dialog opened: after a lost answer, the page may show it paid.
  const [paying, setPaying] = useState<Invoice | null>(null);
  return (
    <>
      {may("facturation.create") && allowsAction("facturation", invoice.status, "pay") && (
        <Button icon={Banknote} onClick={() => setPaying(invoice)}>
          Encaisser
        </Button>
      )}
      {paying && <PaymentModal invoice={paying} onClose={() => setPaying(null)} />}
    </>
  );
};

const ReversalMenu = ({ module, document }: NextStepsProps) => {
  const may = useMay();
  const { actions } = documentKinds[module];
  const reversal = useDocumentStep(
    module,
    async (shown: StoredDocument, action: Reversal): Promise<Invoice | SalesDocument> => actions[action](shown),
    {
      success: (reply, _document, action) => describeSuccess(module, action, reply),
      failure: "Opération impossible.",
      invalidates: [["ventes"], ["facturation"], ["inventaire"], ["formulaire", module]],
    },
  );
  const items = reversalsOf(module, document.status).map(({ action, label, danger }) => ({
    label,
    danger,
    disabled: reversal.isPending,
    onClick: () => reversal.run(document, action),
  }));
  // Of a document that can be edited, the form has them.
  if (items.length === 0 || isDocumentEditable(module, document.status) || !may(`${module}.update`)) return null;
  if (items.length > 1) return <MenuModal placement="bottom-right" ariaLabel="Autres actions" items={items} />;
  // The only way on from a cancelled document.
  return items.map(({ label, disabled, onClick }) => (
    <Button key={label} icon={Undo2} disabled={disabled} onClick={onClick}>
      {label}
    </Button>
  ));
};
