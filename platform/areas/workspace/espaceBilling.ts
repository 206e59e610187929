import { membres } from "@platform/core/accounts";
import type { Area } from "@platform/core/area";
import { orRefuse, Refusal } from "@platform/core/refusal";
import { espaceScopeWith } from "@platform/core/scopes";
import { collection, type Store } from "@platform/core/store";
import { now } from "@platform/core/time";
import type { BillingSummary, CreditBalance, CreditEntry, EspaceSubscription, PlanCode } from "@/core/records/espace";
import { listInvitations } from "./members/invitations";

export const abonnements = collection<EspaceSubscription>()("abonnementsEspace", "abonnementEspaceId");
const creditEntries = collection<CreditEntry>()("creditEntries", "espaceCreditEntryId");

const plans: Record<PlanCode, Pick<EspaceSubscription, "abonnementId" | "prixUtilisateurUSD">> = {
  Gratuit: { abonnementId: 1, prixUtilisateurUSD: 0 },
  Pro: { abonnementId: 2, prixUtilisateurUSD: 4.5 },
};

/** What a workspace has subscribed to, and the credits that it can spend. */
export const espaceBilling: Area = ({ get }) => {
  get("/espaces/abonnement", espaceScopeWith("espace.billing.read"), ({ store, espace }) =>
    subscriptionOf(store, espace.espaceId),
  );

  get(
    "/espaces/utilisateurs-factures",
    espaceScopeWith("espace.billing.read"),
    ({ store, espace: { espaceId } }): BillingSummary => {
      const { prixUtilisateurUSD } = subscriptionOf(store, espaceId);
      const membresActifs = store(membres).where({ espaceId, status: "active" }).length;
      return {
        espaceId,
        membresActifs,
        membresSuspendus: store(membres).where({ espaceId, status: "suspended" }).length,
        invitationsPending: listInvitations(store, espaceId).filter(({ status }) => status === "pending").length,
        utilisateursFactures: membresActifs,
        prixUtilisateurUSD,
        montantMensuelUSD: Math.round(membresActifs * prixUtilisateurUSD * 100) / 100,
      };
    },
  );

  get("/espaces/credits", espaceScopeWith("espace.credits.read"), ({ store, espace }): CreditBalance => {
    const last = lastCreditEntry(store, espace.espaceId);
    return {
      espaceId: espace.espaceId,
      soldeCredits: last?.soldeApresCredits ?? 0,
      dateModification: last?.dateCreation ?? espace.dateCreation,
    };
  });

  get("/espaces/credits/mouvements", espaceScopeWith("espace.credits.read"), ({ store, espace: { espaceId } }) =>
    store(creditEntries).where({ espaceId }).reverse(),
  );
};

const subscriptionOf = (store: Store, espaceId: number) =>
  orRefuse(store(abonnements).find({ espaceId, actif: true }), "Cet espace n’a pas d’abonnement actif.");

export const subscribe = (store: Store, espaceId: number, codeAbonnement: PlanCode, dateDebut = now()) =>
  store(abonnements).add({
    espaceId,
    codeAbonnement,
    ...plans[codeAbonnement],
    groupeId: 1,
    validiteJours: 30,
    dateDebut,
    dateExpiration: null,
    actif: true,
  });

const lastCreditEntry = (store: Store, espaceId: number) => store(creditEntries).where({ espaceId }).at(-1);

type CreditMovement = Pick<
  CreditEntry,
  "espaceId" | "entryType" | "quantiteCredits" | "reason" | "referenceType" | "referenceId" | "idempotencyKey"
>;

/** Adds or spends credits, once for each key; refuses to spend more than there are. */
export const moveCredits = (store: Store, movement: CreditMovement) => {
  const { espaceId, idempotencyKey, entryType, quantiteCredits } = movement;
  const done = store(creditEntries).find({ espaceId, idempotencyKey });
  if (done) return done;
  const balance = lastCreditEntry(store, espaceId)?.soldeApresCredits ?? 0;
  const soldeApresCredits = balance + (entryType === "credit" ? quantiteCredits : -quantiteCredits);
  if (soldeApresCredits < 0)
    throw new Refusal(402, "insufficientCredit", "Il ne reste pas assez de crédits dans cet espace.");
  return store(creditEntries).add({ ...movement, soldeApresCredits, metadata: {}, dateCreation: now() });
};
