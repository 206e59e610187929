import { formatAccountingAmount } from "@/core/values/accountingAmount";
import { FormModal } from "@/ui/form/FormModal";
import { TextAreaField } from "@/ui/form/TextAreaField";
import { useSchemaForm } from "@/ui/form/useSchemaForm";
import { useAccountingCurrency } from "@/ui/money/AccountingCurrencyProvider";
import { accountingApi } from "../accountingApi";
import { approvalSchema, rejectionSchema, type ValidationRequest } from "../records/validation";

export type Decision = { request: ValidationRequest; isApproval: boolean };

const approval = {
  title: "Approuver l’écriture",
  outcome: "Une fois approuvée, elle pourra être comptabilisée.",
  label: "Message (facultatif)",
  success: "Écriture approuvée.",
};
const rejection = {
  title: "Rejeter l’écriture",
  outcome: "Une fois rejetée, elle redevient un brouillon à corriger.",
  label: "Motif du rejet",
  success: "Écriture rejetée.",
};

export const DecisionModal = ({ request, isApproval, onClose }: Decision & { onClose: () => void }) => {
  const { requestId, entry } = request;
  const currency = useAccountingCurrency();
  const texts = isApproval ? approval : rejection;
  const form = useSchemaForm<{ message?: string | null }, { message: string | null }, unknown>(
    isApproval ? approvalSchema : rejectionSchema,
    { message: "" },
    {
      latest: undefined,
      submit: ({ message }) =>
        isApproval
          ? accountingApi.approveValidation(requestId, message)
          : accountingApi.rejectValidation(requestId, message ?? ""),
      success: texts.success,
      failure: "Enregistrement de la décision impossible.",
      invalidates: [["comptabilite"]],
      onSuccess: onClose,
    },
  );

  return (
    <FormModal form={form} titre={texts.title} submitLabel={texts.title} onClose={onClose}>
      <p className="wrap-anywhere">
        <strong className="block font-semibold">
          {entry.description} · {formatAccountingAmount(entry.totalDebit, currency)}
        </strong>
        <span className="text-muted">{texts.outcome}</span>
      </p>
      <TextAreaField form={form} name="message" label={texts.label} rows={3} required={!isApproval} />
    </FormModal>
  );
};
