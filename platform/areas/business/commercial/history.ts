import { utilisateurs } from "@platform/core/accounts";
import type { Area } from "@platform/core/area";
import { pageOf } from "@platform/core/http/paging";
import type { Own } from "@platform/core/own";
import { type EspaceCaller, moduleScope } from "@platform/core/scopes";
import { collection, type Store } from "@platform/core/store";
import { now } from "@platform/core/time";
import { type AuditItem, auditEntityTypes } from "@/business/commercial/records/audit";
import type { CommercialModule } from "@/business/commercial/records/workflow";
import { searchRows } from "@/core/values/searchRows";

/** Who changes a document, in which workspace, and when. */
export type Author = { own: Own; utilisateurId: number; date: string };

export const authorOf = ({ own, utilisateur }: EspaceCaller): Author => ({
  own,
  utilisateurId: utilisateur.utilisateurId,
  date: now(),
});

const actions = {
  create: ["Création", "success"],
  update: ["Modification", "warning"],
  send: ["Envoi", "warning"],
  confirm: ["Confirmation", "success"],
  invoice: ["Facturation", "success"],
  issue: ["Émission", "success"],
  pay: ["Paiement", "success"],
  back_to_quote: ["Retour en devis", "warning"],
  back_to_draft: ["Retour en brouillon", "warning"],
  cancel: ["Annulation", "danger"],
  delete: ["Suppression", "danger"],
} as const;

export type HistoryAction = keyof typeof actions;

type DocumentEvent = {
  eventId: number;
  espaceId: number;
  module: CommercialModule;
  documentId: number;
  action: HistoryAction;
  message: string;
  utilisateurId: number;
  date: string;
};
const documentEvents = collection<DocumentEvent>()("commercialEvents", "eventId");

/** One person’s saves in a row make one entry, or automatic saves would push the real steps out of the history. */
export const recordEvent = (
  { own, utilisateurId, date }: Author,
  event: Pick<DocumentEvent, "module" | "documentId" | "action" | "message">,
) => {
  const { module, documentId, action } = event;
  const last = action === "update" ? own(documentEvents).where({ module, documentId }).at(-1) : undefined;
  if (last?.action === "update" && last.utilisateurId === utilisateurId)
    own(documentEvents).change(last.eventId, { date });
  else own(documentEvents).add({ ...event, utilisateurId, date });
};

/** The history of each module’s documents, the latest first. */
export const documentHistory: Area = ({ get }) => {
  for (const module of ["ventes", "facturation"] as const) {
    get(`/api/${module}/audit`, moduleScope(module, `${module}.read`), ({ own, store, query }): AuditItem[] => {
      if (query.entityType && query.entityType !== auditEntityTypes[module]) return [];
      const events = own(documentEvents)
        .where({ module, ...(query.entityId && { documentId: Number(query.entityId) }) })
        .reverse();
      const found = searchRows(events, query.search, ({ action, message }) => [actions[action][0], message]);
      return pageOf(found, query, 100).items.map((event) => toAuditItem(store, event));
    });
  }
};

const toAuditItem = (store: Store, { eventId, action, message, utilisateurId, date }: DocumentEvent): AuditItem => {
  const actor = store(utilisateurs).get(utilisateurId);
  const [actionLabel, actionTone] = actions[action];
  return {
    auditId: eventId,
    action,
    actionLabel,
    actionTone,
    actionMessage: message,
    actorEmail: actor?.email ?? "",
    actorAvatarUrl: actor?.photo ?? "",
    utilisateurId,
    createdAt: date,
    metadata: null,
  };
};
