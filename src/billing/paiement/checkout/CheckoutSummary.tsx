/*
 * Lists how a checkout's price comes about, in dollars, and ends with the amount debited, which
 * arrives already formatted. Lines for credit, subtotal and discount show up only when they add
 * something.
 */
import Big from "big.js";
import { formatAccountingAmount } from "@/core/values/accountingAmount";
import type { Checkout } from "../../records/checkout";

const usd = (amount: number) => formatAccountingAmount(amount, "USD");

export const CheckoutSummary = ({ checkout, settlement }: { checkout: Checkout; settlement: string }) => {
  // The subtotal line appears only if price minus credit differs from `amountDue`: 10 − 3 against
  // 7 hides it, 10 − 3 against 5 shows 5. Big keeps the subtraction decimal, as plain numbers
  // would give 0.3 − 0.1 = 0.19999999999999998 and show a needless line for 0.2.
  const { originalPrice, creditUtilise, amountDue, promoDiscount } = checkout.paymentBreakdown;
  return (
    <section className="card flex flex-col gap-3">
      <div className="flex items-baseline justify-between gap-2">
        <h2 className="font-semibold text-lg">Résumé</h2>
        <span className="text-muted text-sm">{checkout.checkoutItem.kind === "credit" ? "Crédit" : "Abonnement"}</span>
      </div>
      <div>
        <p className="font-semibold">{checkout.titreAbonnement}</p>
        <p className="text-muted text-sm">{checkout.resumeAbonnement}</p>
      </div>
      <dl className="flex flex-col gap-1 tabular-nums">
        <Line label="Prix" value={usd(originalPrice)} />
        {creditUtilise > 0 && <Line label="Crédit utilisé" value={`−${usd(creditUtilise)}`} />}
        {!Big(originalPrice).minus(creditUtilise).eq(amountDue) && <Line label="Sous-total" value={usd(amountDue)} />}
        {promoDiscount > 0 && <Line label="Réduction" value={`−${usd(promoDiscount)}`} />}
        <Line label="Total" value={usd(checkout.montant)} className="mt-1 border-line border-t pt-2 font-semibold" />
        <Line label="Débité" value={settlement} />
      </dl>
    </section>
  );
};

const Line = ({ label, value, className = "" }: { label: string; value: string; className?: string }) => (
  <div className={`flex justify-between gap-4 ${className}`}>
    <dt>{label}</dt>
    <dd>{value}</dd>
  </div>
);
