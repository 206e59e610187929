/*
 * Shows how far one budget has been used: its account and dates, a progress bar and three figures.
 * The amounts and the `exceeded` flag come with the record; what remains and whether an income
 * target is met are worked out here.
 */
import { formatAccountingAmount } from "@/core/values/accountingAmount";
import { subtractAmounts } from "@/core/values/amounts";
import { clamp } from "@/core/values/clamp";
import { StatusBadge } from "@/ui/feedback/StatusBadge";
import { useAccountingCurrency } from "@/ui/money/AccountingCurrencyProvider";
import { codeAndName } from "../frame/codeAndName";
import { formatDateRange } from "../frame/formatDateRange";
import type { AccountingBudget } from "../records/budget";

export const BudgetCard = ({ budget }: { budget: AccountingBudget }) => {
  const { name, accountCode, accountName, kind, plannedAmount, actualAmount, exceeded } = budget;
  const currency = useAccountingCurrency();
  const amount = (value: number) => formatAccountingAmount(value, currency);
  // Falls below zero once the actual amount passes the planned one. With 100 planned and 130
  // booked it is -30, which the last figure shows as "Au-delà" with 30, its sign removed.
  const remaining = subtractAmounts(plannedAmount, actualAmount);
  // Only income has a target to reach, and meeting it exactly counts: 100 of 100 leaves 0.
  const isReached = kind === "income" && remaining <= 0;

  // The bar's width is clamped, so 130 of 100 fills it at 100% and a negative actual amount leaves
  // it empty. It is hidden from screen readers, since the figures below say the same in text.
  return (
    <article className="card flex flex-col gap-2 max-sm:p-3">
      <header className="wrap-anywhere grow">
        <div className="flex items-start justify-between gap-3">
          <h2 className="font-semibold">{name}</h2>
          {exceeded && <StatusBadge tone="bad">Dépassé</StatusBadge>}
          {isReached && <StatusBadge tone="good">Objectif atteint</StatusBadge>}
        </div>
        <p className="text-muted text-sm/4.5">{codeAndName({ code: accountCode, name: accountName })}</p>
        <p className="text-muted text-sm/4.5">{formatDateRange(budget)}</p>
      </header>
      <div aria-hidden className="h-2 overflow-hidden rounded-full bg-line">
        <div
          className={`h-full bg-mark ${exceeded ? "[--mark:var(--danger)]" : ""}`}
          style={{ width: `${clamp((actualAmount / plannedAmount) * 100, 0, 100)}%` }}
        />
      </div>
      <dl className="flex flex-wrap justify-between gap-x-3 tabular-nums">
        <Figure label="Réalisé" value={amount(actualAmount)} />
        <Figure label="Prévu" value={amount(plannedAmount)} />
        <Figure label={remaining < 0 ? "Au-delà" : "Reste"} value={amount(Math.abs(remaining))} />
      </dl>
    </article>
  );
};

/**
 * The class makes bold only the value of the first figure in the list, so the order of the figures
 * in the card matters.
 */
const Figure = ({ label, value }: { label: string; value: string }) => (
  <div className="first:*:last:font-semibold">
    <dt className="text-muted text-sm/4.5">{label}</dt>
    <dd>{value}</dd>
  </div>
);
