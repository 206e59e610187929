import { personName, utilisateurs } from "@platform/core/accounts";
import type { Area } from "@platform/core/area";
import type { Store } from "@platform/core/store";
import type { AuditItem } from "@/business/inventaire/records/stock";
import { articles } from "../articles/articleRecords";
import { mayRead } from "./scopes";
import { type MoveEvent, stockMoves } from "./stock";

const recordedTexts = {
  in: "Réception enregistrée",
  out: "Sortie enregistrée",
  transfer: "Transfert enregistré",
  adjustment: "Ajustement enregistré",
};

/** A move's history, the latest first. The inventory keeps none of anything else. */
export const moveAudit: Area = ({ get }) => {
  get("/api/inventaire/audit", mayRead, ({ own, store, query }): AuditItem[] => {
    const move = query.entityType === "inventory_move" && own(stockMoves).get(query.entityId);
    if (!move) return [];
    const subject = `${move.quantity.toLocaleString("fr-FR")} × ${own(articles).require(move.produitId).name}`;
    const creation: AuditItem = {
      ...describeEvent(store, move.recorded),
      auditId: `${move.inventoryMoveId}-recorded`,
      actionLabel: "Création",
      actionTone: "success",
      actionMessage: `${recordedTexts[move.moveType]} : ${subject}.`,
      metadata: move.note ? { details: move.note } : null,
    };
    if (!move.cancelled) return [creation];
    const cancellation: AuditItem = {
      ...describeEvent(store, move.cancelled),
      auditId: `${move.inventoryMoveId}-cancelled`,
      actionLabel: "Annulation",
      actionTone: "danger",
      actionMessage: `Mouvement annulé : ${subject}.`,
      metadata: null,
    };
    return [cancellation, creation];
  });
};

const describeEvent = (store: Store, { date, utilisateurId }: MoveEvent) => {
  const actor = store(utilisateurs).get(utilisateurId);
  return {
    utilisateurId,
    actorDisplayName: actor ? personName(actor) : "Système",
    actorAvatarUrl: null,
    photoProfil: actor?.photo ?? null,
    createdAt: date,
  };
};
