import { membres } from "@platform/core/accounts";
import type { Area } from "@platform/core/area";
import type { Own } from "@platform/core/own";
import { orRefuse, Refusal } from "@platform/core/refusal";
import { espaceScopeWith } from "@platform/core/scopes";
import { collection } from "@platform/core/store";
import { isPast, now } from "@platform/core/time";
import Big from "big.js";
import type { BillingCycle } from "@/billing/records/subscription";
import type { BillingSummary, CreditBalance, CreditEntry, EspaceSubscription, PlanCode } from "@/core/records/espace";
import { pendingInvitations } from "./members/invitations";

/** One period of a plan. `purchase` is absent from a free one. */
export type StoredSubscription = EspaceSubscription & {
  purchase?: {
    cycleFacturation: BillingCycle;
    /** For one member and the whole period. */
    prixAbonnement: number;
    referencePaiement: string;
    montantPaye: number;
    creditUtilise: number;
  };
};
export const abonnements = collection<StoredSubscription>()("abonnementsEspace", "abonnementEspaceId");

/** The two kinds of credits: those that pay for exported documents, and those that pay for AI. */
const ledgers = {
  documents: collection<CreditEntry>()("creditEntries", "espaceCreditEntryId"),
  ia: collection<CreditEntry>()("iaCreditEntries", "espaceCreditEntryId"),
};
export type Wallet = keyof typeof ledgers;

const emptyWallet: Record<Wallet, string> = {
  documents: "Il ne reste pas assez de crédits dans cet espace.",
  ia: "Cet espace n’a pas de crédits IA.",
};

const planIds: Record<PlanCode, number> = { Gratuit: 1, Pro: 2 };

/** What a workspace has subscribed to, and the credits that it can spend. */
export const espaceBilling: Area = ({ get }) => {
  get("/espaces/abonnement", espaceScopeWith("espace.billing.read"), ({ own }): EspaceSubscription => {
    const { purchase: _, ...subscription } = subscriptionOf(own);
    return subscription;
  });

  get("/espaces/utilisateurs-factures", espaceScopeWith("espace.billing.read"), ({ own }): BillingSummary => {
    const { prixUtilisateurUSD } = subscriptionOf(own);
    const membresActifs = own(membres).where({ status: "active" }).length;
    return {
      espaceId: own.espaceId,
      membresActifs,
      membresSuspendus: own(membres).where({ status: "suspended" }).length,
      invitationsPending: pendingInvitations(own).length,
      utilisateursFactures: membresActifs,
      prixUtilisateurUSD,
      montantMensuelUSD: Big(prixUtilisateurUSD).times(membresActifs).toNumber(),
    };
  });

  get("/espaces/credits", espaceScopeWith("espace.credits.read"), ({ own, espace }): CreditBalance => {
    const last = creditEntriesOf(own).at(-1);
    return {
      espaceId: espace.espaceId,
      soldeCredits: last?.soldeApresCredits ?? 0,
      dateModification: last?.dateCreation ?? espace.dateCreation,
    };
  });

  get("/espaces/credits/mouvements", espaceScopeWith("espace.credits.read"), ({ own }) =>
    creditEntriesOf(own).reverse(),
  );
};

/** The latest period that covers the present. The first one is free and never ends, so a workspace falls back on it. */
export const subscriptionOf = (own: Own) =>
  orRefuse(
    own(abonnements)
      .where(({ dateDebut, dateExpiration }) => isPast(dateDebut) && !(dateExpiration && isPast(dateExpiration)))
      .at(-1),
    "Cet espace n’a pas d’abonnement actif.",
  );

/** Adds a period: from now, free and without end, unless `terms` say otherwise. */
export const subscribe = (own: Own, codeAbonnement: PlanCode, terms: Partial<StoredSubscription> = {}) =>
  own(abonnements).add({
    codeAbonnement,
    abonnementId: planIds[codeAbonnement],
    groupeId: 1,
    prixUtilisateurUSD: 0,
    validiteJours: 30,
    dateDebut: now(),
    dateExpiration: null,
    actif: true,
    ...terms,
  });

/** The oldest first; the last one holds the balance. */
export const creditEntriesOf = (own: Own, wallet: Wallet = "documents") => own(ledgers[wallet]).all();

type CreditMovement = Pick<
  CreditEntry,
  "entryType" | "quantiteCredits" | "reason" | "referenceType" | "referenceId" | "idempotencyKey"
>;

/** Adds or spends credits, once for each key; refuses to spend more than there are. */
export const moveCredits = (own: Own, movement: CreditMovement, wallet: Wallet = "documents") => {
  const { idempotencyKey, entryType, quantiteCredits } = movement;
  const done = own(ledgers[wallet]).find({ idempotencyKey });
  if (done) return done;
  const balance = creditEntriesOf(own, wallet).at(-1)?.soldeApresCredits ?? 0;
  const soldeApresCredits = balance + (entryType === "credit" ? quantiteCredits : -quantiteCredits);
  if (soldeApresCredits < 0) throw new Refusal(402, "insufficientCredit", emptyWallet[wallet]);
  return own(ledgers[wallet]).add({ ...movement, soldeApresCredits, metadata: {}, dateCreation: now() });
};
