/*
 * Lets a person choose a provider, try a promotion code and pay a checkout that costs something.
 * The price is in dollars but the debit is in MGA, so a quote is fetched for each checkout token,
 * and the button stays disabled until it arrives and reaches the minimum. Paying uses the token
 * that came with the quote, and a started payment opens the tracking dialog over the form. The
 * parent owns the checkout: a promotion changes it there and it comes back as a new prop.
 */
import { useQuery } from "@tanstack/react-query";
import { ArrowLeft, Lock } from "lucide-react";
import { useState } from "react";
import { isRefusal } from "@/core/records/apiErrors";
import { formatAccountingAmount } from "@/core/values/accountingAmount";
import { BoutonIcon } from "@/ui/buttons/BoutonIcon";
import { Button } from "@/ui/buttons/Button";
import { useAction } from "@/ui/data/useAction";
import { InlineAlert } from "@/ui/feedback/InlineAlert";
import { formatNumber } from "@/ui/format";
import { ErrorPage } from "@/ui/page/status/ErrorPage";
import { paymentsApi } from "../../paymentsApi";
import type { Checkout } from "../../records/checkout";
import { type PapiProvider, papiProviderCodes, papiProviders } from "../../records/papiPayment";
import { minimumSettlement } from "../../records/papiQuote";
import { CheckoutSummary } from "./CheckoutSummary";
import { PapiTrackingModal } from "./PapiTrackingModal";
import { PromoCodeForm } from "./PromoCodeForm";
import { type StartedPayment, startPayment } from "./startPayment";

type PapiCheckoutPanelProps = {
  checkout: Checkout;
  returnPath: string;
  onPromoApply: (code: string) => Promise<void>;
  /** Leaves the checkout: by its back button, and once the purchase is active. */
  onClose: () => void;
};

export const PapiCheckoutPanel = ({ checkout, returnPath, onPromoApply, onClose }: PapiCheckoutPanelProps) => {
  const { montant, espaceId, checkoutToken, paymentBreakdown } = checkout;
  // Keyed by token, so a checkout reloaded with another token gets its own quote instead of the
  // former amount.
  const quote = useQuery({
    queryKey: ["paiement", "devis", checkoutToken],
    queryFn: () => paymentsApi.quote(checkout),
    staleTime: Number.POSITIVE_INFINITY,
    gcTime: 0,
  });
  const settlement = quote.data ? `${formatNumber(quote.data.amount)} MGA` : "Calcul en cours…";
  // Null both while the quote is missing and when it is too low, which is what disables the
  // button. With a minimum of 300, a quote of 299 gives null and 300 is payable.
  const payable = quote.data && quote.data.amount >= minimumSettlement ? quote.data : null;

  const [provider, setProvider] = useState<PapiProvider>("MVOLA");
  const [started, setStarted] = useState<StartedPayment | null>(null);
  const promo = useAction(onPromoApply, { inlineError: true });
  const pay = useAction((token: string) => startPayment({ checkoutToken: token, provider, returnPath, espaceId }), {
    inlineError: true,
    failure: "Le paiement a produit une erreur non conforme.",
    onSuccess: setStarted,
  });
  const appliedCode = paymentBreakdown.promoCode ?? "";
  // Seeded once from the checkout; afterwards it holds what is typed, which may differ from the
  // code applied.
  const [code, setCode] = useState(appliedCode);
  // Serves the pay button and the retry of a failed payment. With nothing applied and "ETE10"
  // typed, the first press only applies the code; once the checkout returns with "ETE10", the next
  // press pays. An empty field doesn't hold the payment back, even if a promotion is applied.
  const start = () => {
    // Who has typed a code expects to pay its price.
    if (code && code !== appliedCode) return promo.run(code);
    // The quote's own token, not `checkout.checkoutToken`, goes to the payment.
    return payable && pay.run(payable.checkoutToken);
  };
  // `started` outlasts the request, so the button stays busy for as long as the tracking dialog is
  // open.
  const isOpening = pay.isPending || started !== null;
  // An error belongs to the attempt with the former provider, so a new choice clears it.
  const choose = (chosen: PapiProvider) => {
    setProvider(chosen);
    pay.clearError();
  };

  // Stops the render rather than ask for an amount that the summary's breakdown contradicts.
  if (montant !== paymentBreakdown.total) throw new Error("Le montant du paiement ne correspond pas à son détail.");
  return (
    <>
      <header className="flex items-start gap-2">
        <BoutonIcon icon={ArrowLeft} aria-label="Retour" onClick={onClose} className="btn-icone" />
        <div className="min-w-0">
          <p className="font-semibold text-accent text-sm">Paiement sécurisé</p>
          <h1 className="wrap-anywhere font-semibold text-xl sm:text-2xl">{checkout.titreAbonnement}</h1>
          <p className="text-muted">Choisissez votre moyen de paiement.</p>
        </div>
      </header>
      <div className="grid items-start gap-4 md:grid-cols-[3fr_2fr]">
        <section className="card flex min-w-0 flex-col gap-4">
          <div className="rounded-control bg-accent-soft p-4 tabular-nums">
            <p className="text-sm">Montant à payer</p>
            <p className="font-semibold text-2xl">{formatAccountingAmount(montant, "USD")}</p>
            <p className="text-sm">Montant débité : {settlement}</p>
          </div>
          <ProviderChoice chosen={provider} onChoose={choose} />
          <p className="text-muted text-sm">La page sécurisée PAPI s’ouvrira dans une fenêtre suivie par Brevantil.</p>
          <InlineAlert
            error={quote.data && !payable && `Le montant minimum accepté est de ${minimumSettlement} MGA.`}
          />
          <ErrorPage mode="banner" error={quote.error} onRetry={quote.refetch} />
          <ErrorPage
            mode="banner"
            error={pay.error === null ? null : new Error(pay.error)}
            showRetry={!isRefusal(pay.cause)}
            onRetry={start}
          />
          <Button
            look="main"
            icon={Lock}
            busy={isOpening}
            // While a promotion is checked, the amount on the button is about to change.
            disabled={!payable || promo.isPending}
            onClick={start}
          >
            {isOpening ? "Ouverture…" : `Payer ${settlement}`}
          </Button>
        </section>
        <div className="flex min-w-0 flex-col gap-4">
          <CheckoutSummary checkout={checkout} settlement={settlement} />
          <PromoCodeForm code={code} onChange={setCode} breakdown={paymentBreakdown} action={promo} />
        </div>
      </div>
      {started && <PapiTrackingModal {...started} onPaid={onClose} onClose={() => setStarted(null)} />}
    </>
  );
};

/**
 * `aria-pressed` both tells screen readers which provider is chosen and drives the highlighted
 * style.
 */
const ProviderChoice = ({ chosen, onChoose }: { chosen: PapiProvider; onChoose: (provider: PapiProvider) => void }) => (
  <fieldset className="min-w-0">
    <legend className="mb-2 font-semibold">Moyen de paiement</legend>
    <div className="grid grid-cols-2 gap-2 lg:grid-cols-4">
      {papiProviderCodes.map((code) => (
        <button
          key={code}
          type="button"
          title={papiProviders[code].label}
          aria-pressed={code === chosen}
          onClick={() => onChoose(code)}
          className="grid place-items-center rounded-control border-2 border-line p-2 aria-pressed:border-accent aria-pressed:bg-accent-soft"
        >
          <img src={papiProviders[code].logo} alt={papiProviders[code].label} width={96} height={44} />
        </button>
      ))}
    </div>
  </fieldset>
);
