import { membres } from "@platform/core/accounts";
import type { Area } from "@platform/core/area";
import type { Own } from "@platform/core/own";
import { orRefuse, Refusal } from "@platform/core/refusal";
import { espaceScopeWith } from "@platform/core/scopes";
import { collection } from "@platform/core/store";
import { now } from "@platform/core/time";
import type { BillingSummary, CreditBalance, CreditEntry, EspaceSubscription, PlanCode } from "@/core/records/espace";
import { pendingInvitations } from "./members/invitations";

export const abonnements = collection<EspaceSubscription>()("abonnementsEspace", "abonnementEspaceId");
const creditEntries = collection<CreditEntry>()("creditEntries", "espaceCreditEntryId");

const plans: Record<PlanCode, Pick<EspaceSubscription, "abonnementId" | "prixUtilisateurUSD">> = {
  Gratuit: { abonnementId: 1, prixUtilisateurUSD: 0 },
  Pro: { abonnementId: 2, prixUtilisateurUSD: 4.5 },
};

/** What a workspace has subscribed to, and the credits that it can spend. */
export const espaceBilling: Area = ({ get }) => {
  get("/espaces/abonnement", espaceScopeWith("espace.billing.read"), ({ own }) => subscriptionOf(own));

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
      montantMensuelUSD: Math.round(membresActifs * prixUtilisateurUSD * 100) / 100,
    };
  });

  get("/espaces/credits", espaceScopeWith("espace.credits.read"), ({ own, espace }): CreditBalance => {
    const last = lastCreditEntry(own);
    return {
      espaceId: espace.espaceId,
      soldeCredits: last?.soldeApresCredits ?? 0,
      dateModification: last?.dateCreation ?? espace.dateCreation,
    };
  });

  get("/espaces/credits/mouvements", espaceScopeWith("espace.credits.read"), ({ own }) =>
    own(creditEntries).all().reverse(),
  );
};

const subscriptionOf = (own: Own) =>
  orRefuse(own(abonnements).find({ actif: true }), "Cet espace n’a pas d’abonnement actif.");

export const subscribe = (own: Own, codeAbonnement: PlanCode, dateDebut = now()) =>
  own(abonnements).add({
    codeAbonnement,
    ...plans[codeAbonnement],
    groupeId: 1,
    validiteJours: 30,
    dateDebut,
    dateExpiration: null,
    actif: true,
  });

const lastCreditEntry = (own: Own) => own(creditEntries).all().at(-1);

type CreditMovement = Pick<
  CreditEntry,
  "entryType" | "quantiteCredits" | "reason" | "referenceType" | "referenceId" | "idempotencyKey"
>;

/** Adds or spends credits, once for each key; refuses to spend more than there are. */
export const moveCredits = (own: Own, movement: CreditMovement) => {
  const { idempotencyKey, entryType, quantiteCredits } = movement;
  const done = own(creditEntries).find({ idempotencyKey });
  if (done) return done;
  const balance = lastCreditEntry(own)?.soldeApresCredits ?? 0;
  const soldeApresCredits = balance + (entryType === "credit" ? quantiteCredits : -quantiteCredits);
  if (soldeApresCredits < 0)
    throw new Refusal(402, "insufficientCredit", "Il ne reste pas assez de crédits dans cet espace.");
  return own(creditEntries).add({ ...movement, soldeApresCredits, metadata: {}, dateCreation: now() });
};
