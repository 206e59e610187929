/*
 * Four routes list the offers, read a workspace's current plan, preview a change of plan and go
 * down to the free one. Those under /compte resolve the workspace with billedEspace, and the two
 * POST routes also pass it the right to manage the billing. Preview and downgrade both rely on
 * previewChange, so what the user is shown and what decides the downgrade come from the same
 * computation.
 */
import type { Area } from "@platform/core/area";
import { choice } from "@platform/core/http/inputs";
import { Refusal } from "@platform/core/refusal";
import { publicScope, userScope } from "@platform/core/scopes";
import * as v from "valibot";
import { billingCycles, type CurrentSubscription } from "@/billing/records/subscription";
import { parseInput } from "@/core/records/inputs";
import { subscribe } from "../workspace/espaceBilling";
import { billedEspace, espaceQueryInput, groupInput, offerChoiceInput } from "./billedEspace";
import { listOffers } from "./catalogue";
import { accountSubscriptionOf, previewChange, refuseIfPaidPlanIsScheduled } from "./planChanges";

const plansInput = v.object({ ...groupInput.entries, cycleFacturation: v.optional(choice(billingCycles)) });
const currentInput = v.object({ ...groupInput.entries, ...espaceQueryInput.entries });

export const subscriptions: Area = ({ get, post }) => {
  get("/abonnements", publicScope, ({ query }) => listOffers(parseInput(plansInput, query).cycleFacturation));

  get("/compte/abonnement", userScope, (context): CurrentSubscription => {
    const billed = billedEspace(context, parseInput(currentInput, context.query).espaceId);
    // Every member sees the plan on the pricing page; what was paid for it is for those who read the billing.
    const withheld = !billed.may("espace.billing.read") && {
      referencePaiement: null,
      montantPaye: 0,
      creditUtilise: 0,
    };
    // For someone who reads the billing, withheld is false, and spreading false adds nothing. For
    // the others its blank values must come last, since they replace the real ones of the same
    // name.
    return { abonnement: { ...accountSubscriptionOf(billed), ...withheld }, actif: true };
  });

  post("/compte/abonnements/preview", userScope, (context) => {
    const { espaceId, codeAbonnement, cycleFacturation } = parseInput(offerChoiceInput, context.body);
    return previewChange(billedEspace(context, espaceId, "espace.billing.manage"), codeAbonnement, cycleFacturation);
  });

  post("/compte/abonnements/downgrade", userScope, (context) => {
    const { espaceId, codeAbonnement, cycleFacturation } = parseInput(offerChoiceInput, context.body);
    const billed = billedEspace(context, espaceId, "espace.billing.manage");
    const { paiementRequis, dateApplication, abonnementActuel } = previewChange(
      billed,
      codeAbonnement,
      cycleFacturation,
    );
    // Both checks stand before subscribe, so a refused downgrade leaves the stored subscriptions
    // as they were. An offer that costs something is answered with 402 here and schedules nothing.
    if (paiementRequis) throw new Refusal(402, "paymentRequired", "Cette offre doit être réglée.");
    refuseIfPaidPlanIsScheduled(billed.own);
    // Without a date the workspace is on the free plan already.
    if (dateApplication && !abonnementActuel?.abonnementSuivant)
      subscribe(billed.own, "Gratuit", { dateDebut: dateApplication });
    return accountSubscriptionOf(billed);
  });
};
