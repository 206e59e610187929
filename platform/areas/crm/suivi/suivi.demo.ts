/*
 * Fills the demo grocery with deals and activities for contacts that must already exist under the
 * references used here. Deals go in first, through `addOpportunity`, so they get the same stage,
 * probability and closing rules as real ones. The open ones are remembered by contact reference,
 * and the activities added afterwards are attached to them. The tests of this folder lean on these
 * titles, stages, days and order.
 */
import type { DemoData } from "@platform/core/area";
import { demo } from "@platform/core/demo";
import { type Own, ownedBy } from "@platform/core/own";
import { orRefuse } from "@platform/core/refusal";
import { daysAgo } from "@platform/core/time";
import type { CrmActivityStatus, CrmInteractionType } from "@/modules/crm/records/activity";
import { type CrmOpportunityStage, isClosedStage } from "@/modules/crm/records/opportunity";
import { partners } from "../../business/partenaires/partnerRecords";
import { requireContact } from "../contacts/contactRecords";
import { addActivity } from "./activities";
import { addOpportunity } from "./opportunities";

// `day` counts from today: negative in the past. The contact’s assignee is in charge of all that concerns it.

type Deal = [
  reference: string,
  title: string,
  CrmOpportunityStage,
  amount: number,
  day: number | null,
  reason?: string,
];

/**
 * Order matters, since ids follow it and the lists show higher ids first among open and among
 * closed deals. A contact has at most one open deal: CUST-0001 and CUST-0009 appear twice, but one
 * of the two is closed. A second open one would replace the first in `openDeals`.
 */
const deals: Deal[] = [
  ["CUST-0003", "Riz et légumes secs de la rentrée", "won", 6_400_000, -75, "Meilleure offre des trois reçues."],
  ["CUST-0009", "Conteneur de litchis en conserve", "lost", 18_500_000, -48, "Délai d’expédition trop long."],
  ["CUST-0002", "Épicerie sèche du trimestre", "won", 2_850_000, -35, "Livraison du vendredi garantie."],
  ["CUST-0007", "Buffet d’un mariage à Ivato", "cancelled", 1_900_000, -20, "La réception est reportée."],
  ["CUST-0005", "Boissons fraîches en dépôt", "lost", 720_000, -9, "A choisi un grossiste moins cher."],
  ["CUST-0001", "Paniers d’accueil des chambres", "won", 3_200_000, -2, "Échantillons appréciés par la direction."],
  ["CUST-0004", "Farine et sucre au mois", "won", 1_450_000, 0, "Remise de 4 % accordée."],
  ["CUST-0001", "Petits déjeuners de la haute saison", "negotiation", 7_800_000, 6],
  ["CUST-0006", "Marché annuel des cuisines", "negotiation", 12_600_000, 18],
  ["PROS-0001", "Confitures et café pour les hôtes", "proposal", 1_680_000, 10],
  ["CUST-0009", "Vanille et poivre pour La Réunion", "proposal", 9_400_000, 25],
  ["PROS-0002", "Goûters et laitages de la semaine", "qualified", 2_150_000, 30],
  ["CUST-0008", "Pause café des bureaux", "qualified", 540_000, 21],
  ["PROS-0003", "Farine, tomates et fromage", "new", 3_600_000, 45],
  ["PROS-0004", "Colis de fête du personnel", "new", 1_250_000, null],
];

/**
 * Closed stages are left out and fall back to 0 below. For a won deal that 0 is only a
 * placeholder, which `placeInPipeline` turns into 100.
 */
const probabilities: Partial<Record<CrmOpportunityStage, number>> = {
  new: 10,
  qualified: 30,
  proposal: 50,
  negotiation: 75,
};

type Action = [reference: string, CrmInteractionType, title: string, CrmActivityStatus, day: number, body?: string];

/** Each belongs to its contact’s open deal, if there is one. */
const actions: Action[] = [
  ["CUST-0001", "meeting", "Dégustation avec le chef", "done", -8, "Café et miel retenus.\nRevoir le prix des jus."],
  ["CUST-0001", "follow_up", "Envoyer la grille de prix révisée", "planned", -2],
  ["CUST-0006", "email", "Dossier de l’appel d’offres envoyé", "done", -12],
  ["CUST-0006", "meeting", "Négocier les délais de paiement", "planned", 3],
  ["PROS-0001", "call", "Premier appel", "done", -15, "Huit chambres, pleines de juin à octobre."],
  ["PROS-0001", "follow_up", "Relancer au sujet de la proposition", "planned", -4],
  ["PROS-0002", "meeting", "Visiter la cuisine de la crèche", "planned", 5],
  ["PROS-0003", "call", "Estimer les volumes de farine", "planned", 2],
  ["CUST-0009", "meeting", "Visioconférence avec le transitaire", "cancelled", -3],
  ["CUST-0002", "task", "Déposer le nouveau catalogue", "planned", -1],
  ["CUST-0003", "note", "Fermeture pendant les vacances", "done", -6, "Suspendre les livraisons deux semaines."],
  ["CUST-0004", "message", "Confirmer la première livraison", "planned", 1],
];

const contactOf = (own: Own, reference: string) => {
  // The reference leads to the partner’s id, and the id to the contact that holds the assignee. A
  // reference that matches no partner stops the loading, with that reference in the refusal.
  const { id, assigneA } = requireContact(own, orRefuse(own(partners).find({ reference }), reference).id);
  return { partnerId: id, assigneA };
};

export const suiviDemo: DemoData = (store) => {
  const own = ownedBy(store, demo.epicerie);
  const openDeals = new Map<string, number>();

  for (const [reference, title, stage, expectedAmount, day, reason] of deals) {
    // Tested against null because day 0 is a real day, today. The sign is turned round: -75
    // becomes 75 days ago, and 6 becomes -6 days ago, which lies in the future. The same moment
    // serves as expected and as actual closing date.
    const moment = day === null ? undefined : daysAgo(-day, "00:00");
    const input = {
      ...contactOf(own, reference),
      ...{ title, stage, expectedAmount, pipelineId: null, pipelineStageId: null, notes: null },
      probability: probabilities[stage] ?? 0,
      expectedCloseDate: moment?.slice(0, 10) ?? null,
      outcomeReason: reason ?? null,
    };
    // An undefined `moment` lets the default closing time apply. It has no effect on PROS-0004,
    // whose deal is open.
    const { id } = addOpportunity(own, input, moment);
    if (!isClosedStage(stage)) openDeals.set(reference, id);
  }

  // Must follow the loop over deals, which fills `openDeals`. CUST-0002 has only a won deal, so
  // its task is stored without one; the meeting of CUST-0001 goes to the open negotiation and not
  // to the won baskets. A planned action with a negative day is overdue from the start.
  for (const [reference, interactionType, title, activityStatus, day, body = null] of actions)
    addActivity(own, {
      ...contactOf(own, reference),
      ...{ interactionType, title, activityStatus, body },
      opportunityId: openDeals.get(reference) ?? null,
      interactionDate: daysAgo(-day, interactionType === "meeting" ? "11:00" : "06:30"),
    });
};
