/*
 * Ties the confirmation, the request and the messages of a full payment into one document step.
 * The question shows the invoice's remaining amount, while `fullPayment` works out what is sent
 * from the same invoice. The step hands over the key `facturation` for invalidation, the first
 * part of the keys under which the dashboard and the invoices list load their data.
 */
import { formatAccountingAmount } from "@/core/values/accountingAmount";
import { todayIn } from "@/core/values/timeZones";
import { useAccessControl } from "@/core/workspace/contextAccessControl";
import { useTimeZone } from "@/core/workspace/espaceTime";
import { facturationApi } from "../facturationApi";
import type { Invoice } from "../records/invoice";
import { fullPayment } from "./fullPayment";
import { useDocumentStep } from "./useDocumentStep";

export const invoicingFailure = "facturation_frontend_error_invalid";

/** Records the payment of all that an invoice still owes, once the person has confirmed it. */
export const usePayment = () => {
  const timeZone = useTimeZone();
  // Changes only the wording: without access to the accounting pages, the advice on moving the sum
  // from cash to bank is left out.
  const hasBooks = useAccessControl().canAccessHref("/espace/comptabilite");
  // The day is worked out when `pay` runs, not at render, so a page left open past midnight
  // doesn't date the payment to the day before.
  const pay = (invoice: Invoice) => facturationApi.pay(invoice, fullPayment(invoice, todayIn(timeZone)));
  return useDocumentStep("facturation", pay, {
    confirm: (invoice) => ({
      title: `Encaisser ${formatAccountingAmount(invoice.remainingAmount, invoice.currency)} de ${invoice.partnerName ?? "ce client"} ?`,
      text: `En espèces, pour la totalité. C’est définitif. Si le client a payé autrement, enregistrez-le ici aussi${hasBooks ? ", puis passez la somme de la caisse à la banque en comptabilité. Un acompte déjà saisi en comptabilité est alors à contrepasser" : ""}.`,
      confirmButtonText: "Enregistrer le paiement",
    }),
    success: "Paiement enregistré, reçu et écriture comptable créés.",
    failure: invoicingFailure,
    invalidates: [["facturation"]],
  });
};
