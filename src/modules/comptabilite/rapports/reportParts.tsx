import { FileText } from "lucide-react";
import { OperationalMetrics } from "@/ui/dashboard/OperationalMetrics";
import { EmptyState } from "@/ui/feedback/EmptyState";
import { formatFigure } from "../frame/formatFigure";
import type { Movements, ResultFigures } from "../records/report";

/** A balance with its side, as accountants write it: "1 200 D", "300 C". */
export const formatBalance = (balance: number) =>
  balance === 0 ? "0" : `${formatFigure(Math.abs(balance))}\u00a0${balance > 0 ? "D" : "C"}`;

/** A table leaves the dash out of its cards. */
export const figureOrDash = (amount: number) => (amount === 0 ? "-" : formatFigure(amount));

export const NoMovement = () => (
  <EmptyState icon={FileText} titre="Aucun mouvement" text="Rien n’est comptabilisé sur ces comptes à ces dates." />
);

export const MovementTotals = ({ debit, credit }: Movements) => (
  <OperationalMetrics
    metrics={[
      { label: "Total débit", value: formatFigure(debit) },
      { label: "Total crédit", value: formatFigure(credit) },
    ]}
  />
);

export const ResultTotals = ({ revenue, expenses, result }: ResultFigures) => (
  <OperationalMetrics
    metrics={[
      { label: "Total des produits", value: formatFigure(revenue) },
      { label: "Total des charges", value: formatFigure(expenses) },
      result < 0
        ? { label: "Résultat (perte)", value: formatFigure(result), isAlarm: true }
        : { label: "Résultat", value: formatFigure(result) },
    ]}
  />
);
