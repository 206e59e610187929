/*
 * Keeps a workspace's wallet of AI credits: a ledger of movements, shared with workspace billing,
 * and a history of the operations run. Credits included in the plan are renewed lazily, when a job
 * is charged or the wallet is read, so no scheduled task is involved. A successful job debits the
 * ledger and then enters the history; a failed one only enters the history. The route derives its
 * balances, totals and alerts from these two records on each request.
 */
import { randomUUID } from "node:crypto";
import { utilisateurs } from "@platform/core/accounts";
import type { Area } from "@platform/core/area";
import type { Own } from "@platform/core/own";
import { type EspaceCaller, espaceScopeWith } from "@platform/core/scopes";
import { collection } from "@platform/core/store";
import { now } from "@platform/core/time";
import Big from "big.js";
import type { IaEspaceSummary, IaOperation } from "@/billing/records/iaEspaceSummary";
import type { CreditEntry } from "@/core/records/espace";
import { localDay } from "@/core/values/timeZones";
import { creditEntriesOf, moveCredits, subscriptionOf } from "../workspace/espaceBilling";
import { aiPeriodDays, creditPacks, includedAiCredits } from "./catalogue";

type AiFeature = Pick<IaOperation, "module" | "fonctionnalite">;
type StoredOperation = Omit<IaOperation, "id" | "dateFin"> & {
  operationId: number;
  espaceId: number;
  utilisateurId: number;
};
const aiOperations = collection<StoredOperation>()("aiOperations", "operationId");

const periodMs = aiPeriodDays * 86_400_000;
const lowBalance = 5;
const packs = creditPacks.filter(({ wallet }) => wallet === "ia");

/** The 30 days of the subscription that cover the present, cut short by its end. */
const currentPeriod = (own: Own) => {
  const { codeAbonnement, dateDebut, dateExpiration } = subscriptionOf(own);
  const first = Date.parse(dateDebut);
  // Counts the whole periods since the subscription began. On day 65, floor(65 / 30) is 2, so the
  // current period began on day 60.
  const start = first + Math.floor((Date.now() - first) / periodMs) * periodMs;
  // A subscription without an end date gives infinity here, which leaves the full period.
  const end = Math.min(start + periodMs, dateExpiration ? Date.parse(dateExpiration) : Number.POSITIVE_INFINITY);
  return {
    periodeDebut: new Date(start).toISOString(),
    periodeFin: new Date(end).toISOString(),
    creditsInclusAttribues: includedAiCredits[codeAbonnement],
  };
};

/** What is left of the plan's credits. They are spent before those that were bought. */
const includedBalance = (entries: CreditEntry[]) =>
  entries.reduce((left, { entryType, referenceType, quantiteCredits }) => {
    // Entries must run from oldest to newest. With 10 plan credits, 5 bought and then 12 spent,
    // the floor at zero leaves 0 included, and the 3 that remain in the wallet count as bought.
    if (entryType === "debit") return Math.max(0, left - quantiteCredits);
    return referenceType === "plan" ? left + quantiteCredits : left;
  }, 0);

/** At the wallet's first use in a period: takes back the last period's unused credits, and grants the new ones. */
const renewIncludedCredits = (own: Own) => {
  const period = currentPeriod(own);
  const entries = creditEntriesOf(own, "ia");
  const source = { referenceType: "plan", referenceId: period.periodeDebut };
  const move = (entryType: CreditEntry["entryType"], quantiteCredits: number, reason: string) => {
    // The key depends only on the kind of movement and the period, so a repeated renewal produces
    // the same one.
    const idempotencyKey = `plan-${entryType}-${period.periodeDebut}`;
    // Zero amounts leave no entry. If neither movement has an amount, the next call goes through
    // the same steps again and still moves nothing.
    if (quantiteCredits > 0) moveCredits(own, { ...source, entryType, quantiteCredits, reason, idempotencyKey }, "ia");
  };
  // The start of the period serves as the mark that it has been renewed.
  if (!entries.some(({ referenceId }) => referenceId === source.referenceId)) {
    // Bought credits survive the renewal. With 4 included and 5 bought left, a plan of 20 takes
    // the wallet from 9 to 5, then to 25.
    move("debit", includedBalance(entries), "Crédits inclus non utilisés");
    move("credit", period.creditsInclusAttribues, "Crédits inclus dans le plan");
  }
  return period;
};

const recordOperation = (
  { own, utilisateur: { utilisateurId } }: EspaceCaller,
  { module, fonctionnalite }: AiFeature,
  outcome: Pick<IaOperation, "statut" | "creditsDebites">,
) => own(aiOperations).add({ module, fonctionnalite, utilisateurId, ...outcome, dateCreation: now() });

/**
 * The module and feature go to the history; the reason and reference go to the ledger.
 */
export type AiCharge = AiFeature & { reason: string; referenceType: string; referenceId: number | string };

/** Takes one credit for an AI job that has succeeded; refuses when the wallet is empty. */
export const chargeAiJob = (caller: EspaceCaller, charge: AiCharge) => {
  const { reason, referenceType, referenceId } = charge;
  // The key is new on each call, so calling twice for one job charges two credits.
  const debit = { entryType: "debit", quantiteCredits: 1, idempotencyKey: `ia-${randomUUID()}` } as const;
  // Renewal must come before the debit, so that the job is paid from this period's credits and not
  // from those that have expired.
  renewIncludedCredits(caller.own);
  moveCredits(caller.own, { ...debit, reason, referenceType, referenceId: String(referenceId) }, "ia");
  // Comes after the debit, so a refused charge leaves no completed operation in the history.
  recordOperation(caller, charge, { statut: "terminee", creditsDebites: debit.quantiteCredits });
};

/** A failure shows in the history, and costs nothing. */
export const recordFailedAiJob = (caller: EspaceCaller, feature: AiFeature) =>
  recordOperation(caller, feature, { statut: "echouee", creditsDebites: 0 });

export const aiWallet: Area = ({ get }) => {
  get("/ia/espace", espaceScopeWith("espace.credits.read"), ({ store, own, espace, utilisateur }): IaEspaceSummary => {
    // Must run before the entries are read, or the balances would miss the new grant.
    const period = renewIncludedCredits(own);
    const entries = creditEntriesOf(own, "ia");
    // The last entry carries the running balance; a wallet without entries has 0.
    const disponible = entries.at(-1)?.soldeApresCredits ?? 0;
    const soldeInclus = includedBalance(entries);
    const operations = own(aiOperations).all().reverse();
    // Failed jobs cost 0 and drop out here, though they stay in the list of operations. The dates
    // are compared as text, which relies on both having the same ISO form.
    const billed = operations.filter((done) => done.creditsDebites > 0 && done.dateCreation >= period.periodeDebut);
    const utiliseUtilisateur = creditsOf(
      billed.filter(({ utilisateurId }) => utilisateurId === utilisateur.utilisateurId),
    );
    // What was bought is the remainder: of 23 available, 18 included leaves 5. The low balance
    // alert stays off until the wallet has a first entry, and the price per credit is that of the
    // dearest pack.
    return {
      wallet: {
        espaceId: own.espaceId,
        ...period,
        soldeInclus,
        soldeAchete: disponible - soldeInclus,
        // A job is charged when it ends: nothing is ever reserved.
        reserveInclus: 0,
        reserveAchete: 0,
      },
      disponible,
      alerte: entries.length > 0 && disponible <= lowBalance,
      // A member may spend the whole wallet.
      alerteUtilisateur: false,
      limiteUtilisateur: utiliseUtilisateur + disponible,
      utiliseUtilisateur,
      usdParCredit: Math.max(...packs.map(({ price, credits }) => Big(price).div(credits).toNumber())),
      parFonctionnalite: totalsBy(billed, ({ module, fonctionnalite }) => ({ module, fonctionnalite })),
      parUtilisateur: totalsBy(billed, ({ utilisateurId }) => ({ utilisateurId })).map((total) => ({
        ...total,
        email: store(utilisateurs).get(total.utilisateurId)?.email ?? null,
      })),
      parJour: totalsBy(billed, ({ dateCreation }) => ({ jour: localDay(dateCreation, espace.fuseauHoraire) })),
      operations: operations.map(({ operationId, module, fonctionnalite, statut, creditsDebites, dateCreation }) => ({
        id: String(operationId),
        module,
        fonctionnalite,
        statut,
        creditsDebites,
        dateCreation,
        dateFin: dateCreation,
      })),
      mouvements: entries.map(toMovement).reverse(),
      packs: packs.map(({ code, title, credits, price }) => ({
        code,
        titre: title,
        credits,
        prixUsd: price,
        statutValeur: "provisoire",
      })),
    };
  });
};

const creditsOf = (operations: StoredOperation[]) =>
  operations.reduce((sum, { creditsDebites }) => sum + creditsDebites, 0);

/**
 * Groups by content: the serialized group is the key, so groupOf must build its properties in the
 * same order each time. Totals keep the order in which groups first appear, so operations given
 * newest first put the latest day first.
 */
const totalsBy = <Group>(operations: StoredOperation[], groupOf: (operation: StoredOperation) => Group) => {
  const totals = new Map<string, Group & { operations: number; credits: number }>();
  for (const operation of operations) {
    const group = groupOf(operation);
    const key = JSON.stringify(group);
    const { operations: count = 0, credits = 0 } = totals.get(key) ?? {};
    totals.set(key, { ...group, operations: count + 1, credits: credits + operation.creditsDebites });
  }
  return [...totals.values()];
};

const kindOf = ({ entryType, referenceType }: CreditEntry) => {
  // Tested before the debit, because the expiry of plan credits is a debit too and would otherwise
  // show as consumption.
  if (referenceType === "plan")
    return { typeMouvement: entryType === "credit" ? "allocation" : "expiration", origine: "Plan" };
  if (entryType === "debit") return { typeMouvement: "consommation", origine: "Traitement IA" };
  return referenceType === "paiement"
    ? { typeMouvement: "achat", origine: "Paiement" }
    : { typeMouvement: "allocation", origine: "Offre" };
};

/**
 * Ledger quantities carry no sign; here a debit of 1 becomes a variation of -1.
 */
const toMovement = (entry: CreditEntry) => ({
  id: entry.espaceCreditEntryId,
  ...kindOf(entry),
  variation: entry.entryType === "credit" ? entry.quantiteCredits : -entry.quantiteCredits,
  soldeApres: entry.soldeApresCredits,
  motif: entry.reason,
  dateCreation: entry.dateCreation,
});
