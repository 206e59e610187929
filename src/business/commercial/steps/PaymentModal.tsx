/*
 * Shows the dialog that records a payment on an invoice. The form starts from fullPayment, follows
 * the workspace's day until somebody types or submits, and sends its values through
 * facturationApi.pay. Success calls onClose, and so does a conflict, since the page behind then
 * has something newer to show. Other failures don't call it, so the person can correct the payment
 * and try again.
 */
import { useEffect } from "react";
import { useFormState } from "react-hook-form";
import { ApiHttpError } from "@/core/records/apiErrors";
import { formatAccountingAmount } from "@/core/values/accountingAmount";
import { useAccessControl } from "@/core/workspace/contextAccessControl";
import { useToday } from "@/core/workspace/espaceTime";
import { describeError } from "@/ui/data/useAction";
import { AmountField } from "@/ui/form/AmountField";
import { DateField } from "@/ui/form/DateField";
import { FormModal } from "@/ui/form/FormModal";
import { SelectField } from "@/ui/form/SelectField";
import { useSchemaForm } from "@/ui/form/useSchemaForm";
import { toOptions } from "@/ui/inputs/options/toOptions";
import { AccountingCurrencyProvider } from "@/ui/money/AccountingCurrencyProvider";
import { facturationApi } from "../facturationApi";
import { type Invoice, invoicePaymentSchema, paymentMethodWords } from "../records/invoice";
import { fullPayment } from "./fullPayment";
import { invoicingFailure } from "./useIssuing";

type PaymentModalProps = { invoice: Invoice; onClose: () => void };

/** A colleague has changed the invoice, or a payment whose answer was lost is recorded. */
const isOvertaken = (error: unknown) => error instanceof ApiHttpError && error.status === 409;
const overtakenMessage =
  "Cette facture vient de changer : un paiement y est peut-être déjà. Regardez ce qu’elle a reçu avant de recommencer.";

/** Records a payment: in cash, today, of all that the invoice still owes, unless somebody says otherwise. */
export const PaymentModal = ({ invoice, onClose }: PaymentModalProps) => {
  // With a total of 120 and 45 paid, the title asks for 75 and the paragraph mentions 45. The
  // amount field doesn't start from remainingAmount: fullPayment works it out from the total and
  // what was paid.
  const { partnerName, paidTotal, remainingAmount, currency } = invoice;
  const format = (amount: number) => formatAccountingAmount(amount, currency);
  // Decides only whether the warning about a payment counted twice is shown: it concerns those who
  // can open the accounting pages.
  const hasBooks = useAccessControl().canAccessHref("/espace/comptabilite");
  // Moves on at midnight in the workspace while the dialog is open, which sets off the effect
  // below.
  const today = useToday();
  const form = useSchemaForm(invoicePaymentSchema, fullPayment(invoice, today), {
    latest: undefined,
    submit: (payment, creationId) => facturationApi.pay(invoice, payment, creationId),
    success: ({ accountingEntryId }) =>
      accountingEntryId === null
        ? "Paiement enregistré, reçu créé."
        : "Paiement enregistré, reçu et écriture comptable créés.",
    // A conflict needs its own text, because the payment may already stand and a second one would
    // count on top of it.
    failure: (error) => (isOvertaken(error) ? overtakenMessage : describeError(error, invoicingFailure)),
    invalidates: [["facturation"]],
    onSuccess: onClose,
    // The page shows the invoice as it is now.
    onError: (error) => isOvertaken(error) && onClose(),
  });
  const { control, setValue } = form;
  // Subscribes this component to both flags. isSubmitted also becomes true after a refused
  // submission, so a retry the next morning keeps the day first sent.
  const { isDirty, isSubmitted } = useFormState({ control });
  // Left open overnight, a dialog in which nothing was typed is of today.
  useEffect(() => {
    // setValue without shouldDirty leaves the form clean, so the date can move again the following
    // night. Once something is typed or sent on 1 March, the date stays 1 March unless the person
    // changes it.
    if (!isDirty && !isSubmitted) setValue("paymentDate", today);
  }, [today, isDirty, isSubmitted, setValue]);

  return (
    <AccountingCurrencyProvider currency={currency}>
      <FormModal
        form={form}
        titre={`Encaisser ${format(remainingAmount)} de ${partnerName ?? "ce client"}`}
        submitLabel="Enregistrer le paiement"
        onClose={onClose}
      >
        {paidTotal > 0 && <p>Cette facture a déjà reçu {format(paidTotal)}.</p>}
        <AmountField form={form} name="amount" label="Montant reçu" required />
        <SelectField form={form} name="method" label="Payé par" options={toOptions(paymentMethodWords)} />
        <DateField form={form} name="paymentDate" label="Reçu le" required />
        <p className="text-muted text-sm">
          C’est définitif, et la facture ne pourra plus changer non plus.
          {hasBooks &&
            " Un paiement déjà saisi en comptabilité compterait deux fois : contrepassez-le, puis saisissez-le ici à sa date."}
        </p>
      </FormModal>
    </AccountingCurrencyProvider>
  );
};
