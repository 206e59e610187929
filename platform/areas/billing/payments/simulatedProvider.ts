/*
 * Stands in for a payment provider with a page that shows a payment and takes a chosen outcome. A
 * signed path leads to the form; posting it records the outcome through changePayment and
 * redirects back to the same form. A paid outcome also starts a timer that hands over the purchase
 * shortly after. The timers live in memory only, so the start hook picks up the paid payments that
 * still wait, and the close hook stops the timers.
 */
import { randomUUID } from "node:crypto";
import type { Area, RouteContext } from "@platform/core/area";
import { isSigned, sign } from "@platform/core/auth/signatures";
import { html, sendPage } from "@platform/core/http/html";
import { choice, queryNumber } from "@platform/core/http/inputs";
import { orRefuse } from "@platform/core/refusal";
import { publicScope } from "@platform/core/scopes";
import type { Services } from "@platform/core/services";
import type { Store } from "@platform/core/store";
import * as v from "valibot";
import { papiProviders } from "@/billing/records/papiPayment";
import { parseInput } from "@/core/records/inputs";
import {
  activatePayment,
  changePayment,
  findPayment,
  listPaymentsToActivate,
  type Payment,
  statusOf,
} from "./payments";

/** Long enough to see the activation's own screen. */
const activationDelayMs = 2000;

const outcomeNames = ["paid", "failed", "expired", "cancelled", "review"] as const;
type Outcome = (typeof outcomeNames)[number];

const outcomes: Record<Outcome, { button: string; notice: string }> = {
  paid: { button: "Payer", notice: "Le paiement est accepté." },
  failed: { button: "Refuser", notice: "Le paiement est refusé." },
  expired: { button: "Laisser expirer", notice: "Le paiement a expiré." },
  cancelled: { button: "Annuler", notice: "Le paiement est annulé." },
  review: { button: "Mettre en contrôle", notice: "Le paiement est en cours de contrôle." },
};

const answerInput = v.object({ outcome: choice(outcomeNames), amount: queryNumber });

/**
 * The key signs the reference for the "paymentForm" purpose. requirePayment checks it with that
 * same purpose, so the two must change together.
 */
export const paymentFormPath = (store: Store, reference: string) =>
  `/papi/${reference}/${sign(store, "paymentForm", reference)}`;

/** Simulates the payment provider: its hosted form, on which a person picks the outcome, and its confirmation. */
export const simulatedProvider: Area = ({ get, post, onStart, onClose }) => {
  const timers = new Set<NodeJS.Timeout>();
  // Only the id goes into the timer: activatePayment looks the payment up again when it fires, and
  // does nothing if it no longer awaits activation.
  const activateSoon = (services: Services, { paymentId }: Payment) => {
    const timer = setTimeout(() => {
      timers.delete(timer);
      activatePayment(services, paymentId);
    }, activationDelayMs);
    timers.add(timer);
  };
  // A stop during the delay loses the timer but not the paid status in the store, so these
  // payments are activated at once on the next start.
  onStart((services) => {
    for (const { paymentId } of listPaymentsToActivate(services.store)) activatePayment(services, paymentId);
  });
  onClose(() => timers.forEach(clearTimeout));

  get("/papi/:reference/:key", publicScope, (context) =>
    sendPage(context.reply, "Paiement simulé", showForm(requirePayment(context))),
  );

  post("/papi/:reference/:key", publicScope, (context) => {
    const payment = requirePayment(context);
    const { outcome, amount } = parseInput(answerInput, context.body);
    // A form that shows an earlier price is shown again with the present one.
    if (amount === payment.amountMga && nextOutcomes(payment).includes(outcome)) {
      // A review leaves the payment "reconciling" with its flag set. A later "paid" clears the
      // flag in the same change, without which activatePayment wouldn't find the payment.
      changePayment(context, payment, {
        status: outcome === "review" ? "reconciling" : outcome,
        reviewRequired: outcome === "review",
        transactionId: outcome === "paid" ? randomUUID() : null,
      });
      if (outcome === "paid") activateSoon(context, payment);
    }
    // The 303 makes the browser fetch the form with a GET, so reloading the page doesn't post the
    // outcome again.
    return context.reply.redirect(paymentFormPath(context.store, payment.referencePaiement), 303);
  });
};

/**
 * The signature is checked before the lookup, and a wrong key gets the same answer as an unknown
 * reference.
 */
const requirePayment = ({ store, params: { reference = "", key } }: RouteContext) =>
  orRefuse(
    isSigned(store, key, "paymentForm", reference) ? findPayment(store, reference) : null,
    "Ce paiement n’existe pas.",
  );

/** A review ends in an acceptance or a refusal; every other outcome is final. */
const nextOutcomes = (payment: Payment): readonly Outcome[] => {
  // This has to come first: a payment under review is "reconciling", not "pending", and would
  // otherwise be left with no outcome.
  if (payment.reviewRequired) return ["paid", "failed"];
  return statusOf(payment) === "pending" ? outcomeNames : [];
};

const showForm = (payment: Payment) => {
  const { amountMga, provider, order, referencePaiement } = payment;
  // "reconciling" is no outcome name, so the flag selects the review notice. A pending payment
  // matches nothing and shows neither notice nor script.
  const outcome = payment.reviewRequired ? "review" : outcomeNames.find((name) => name === statusOf(payment));
  return html`
    <article>
      <h2>${amountMga.toLocaleString("fr-FR")} MGA${provider && ` par ${papiProviders[provider].label}`}</h2>
      <p>${order.change.abonnementCible.titreAbonnement}</p>
      <small>${referencePaiement} · aucun argent n’est débité</small>
      ${
        outcome &&
        html`<p role="status">${outcomes[outcome].notice} Vous pouvez fermer cette fenêtre.</p>
          <script>window.opener?.postMessage({ type: "PAYMENT_STATUS" }, "*");</script>`
      }
      <form method="post">
        <input type="hidden" name="amount" value="${amountMga}" />
        ${nextOutcomes(payment).map((name) => html`<button name="outcome" value="${name}">${outcomes[name].button}</button>`)}
      </form>
    </article>`;
};
