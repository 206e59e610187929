/*
 * Holds the rules by which a quote, an order or an invoice moves between statuses, and the words
 * and tones that show those statuses. Two tables, one for each module, list the statuses from
 * which an action may start; allowsAction looks a status up there, and the predicates after it are
 * that lookup with the action filled in. It is all pure lookup without state, so an answer holds
 * for the status passed in, which may be older than the stored one.
 */
import { type Words, wordOf } from "@/core/values/words";
import type { InvoiceStatus } from "./invoice";
import type { SalesStatus } from "./salesDocument";

/**
 * These strings are also the keys of the text tables below and, in useDocumentStep, the query key
 * to refresh and the kind in a document's name. Renaming one has to reach all of these.
 */
export type CommercialModule = "ventes" | "facturation";

/** The statuses from which each action may start. The screens offer, and the platform accepts, these and no others. */
export const salesWorkflow = {
  edit: ["draft", "quote_sent"],
  send: ["draft"],
  confirm: ["draft", "quote_sent"],
  backToDraft: ["quote_sent", "confirmed", "cancelled"],
  cancel: ["draft", "quote_sent", "confirmed"],
  invoice: ["confirmed", "partially_delivered", "delivered"],
  delete: ["draft"],
} satisfies Record<string, SalesStatus[]>;

/**
 * An invoice that is paid or refunded has no action left, and a partial one can only receive a
 * further payment: neither cancel nor backToDraft lists it.
 */
export const invoiceWorkflow = {
  edit: ["draft"],
  confirm: ["draft"],
  backToDraft: ["posted", "cancelled"],
  cancel: ["draft", "posted"],
  pay: ["posted", "partial"],
} satisfies Record<string, InvoiceStatus[]>;

export type WorkflowAction = keyof typeof salesWorkflow | keyof typeof invoiceWorkflow;

/**
 * An action that the module's table lacks gives false, not an error. For example, "confirm" on a
 * "quote_sent" of ventes gives true, "cancel" on a "partial" of facturation gives false, and
 * "send" gives false for every invoice.
 */
export const allowsAction = (module: CommercialModule, status: string, action: WorkflowAction) => {
  // Widened to optional lists of plain strings, so that an action of either module can index the
  // table and any status can be compared with its entries.
  const workflow: Partial<Record<WorkflowAction, string[]>> = module === "ventes" ? salesWorkflow : invoiceWorkflow;
  return workflow[action]?.includes(status) ?? false;
};

/**
 * Fixes the action first, which leaves a predicate of module and status that can be handed around,
 * as the reversals do.
 */
const ruleOf = (action: WorkflowAction) => (module: CommercialModule, status: string) =>
  allowsAction(module, status, action);

/**
 * useDocumentStep also asks this, to decide whether an open editor must be saved before the step.
 */
export const isDocumentEditable = ruleOf("edit");
export const canConfirmDocument = ruleOf("confirm");
export const canSendDocument = ruleOf("send");
export const canReturnToDraft = ruleOf("backToDraft");
export const canCancelDocument = ruleOf("cancel");

/** Nobody prints, confirms, pays or cancels what they haven’t seen, be it their own change in the pane beside. */
export const changedMessage = "Ce document vient de changer. Relisez-le, puis recommencez.";

/** What a document lacks to leave the draft state. */
export const incompleteTexts = {
  ventes: { partner: "Sélectionnez un partenaire pour le devis.", lines: "Ajoutez au moins une ligne de devis." },
  facturation: { partner: "Sélectionnez un client pour la facture.", lines: "Ajoutez au moins une ligne de facture." },
  description: "Saisissez une description pour chaque ligne commencée, ou retirez-la.",
  tax: "Sélectionnez une taxe configurée pour chaque ligne. Ce qui est exonéré prend une taxe de 0 %. S’il n’y en a pas dans la liste, elle se crée en comptabilité, dans « Taxes ».",
  discount: "La remise d’une ligne ne peut pas dépasser 100 %.",
};

export const commercialStatusWords = {
  ventes: {
    draft: "Brouillon",
    quote_sent: ["Envoyé", "info"],
    confirmed: ["Commande confirmée", "info"],
    partially_delivered: ["Livraison partielle", "info"],
    delivered: ["Livré", "good"],
    invoiced: ["Facturé", "good"],
    cancelled: "Annulé",
  } satisfies Words<SalesStatus>,
  facturation: {
    draft: "Brouillon",
    posted: ["Validée", "info"],
    partial: ["Paiement partiel", "info"],
    paid: ["Payée", "good"],
    cancelled: "Annulée",
    refunded: "Avoir remboursé",
  } satisfies Words<InvoiceStatus>,
};

/** The form’s word: there a confirmed document is still the quote, which the customer has accepted. */
export const commercialStatusLabel = (module: CommercialModule, status: string) =>
  module === "ventes" && status === "confirmed" ? "Accepté" : wordOf(commercialStatusWords[module], status);

export type CommercialStatusTone = "draft" | "sent" | "confirmed" | "partial" | "cancelled";

/**
 * Draft has no entry: the fallback in commercialStatusTone covers it, together with any status
 * unknown here.
 */
const statusTones: Record<string, CommercialStatusTone> = {
  quote_sent: "sent",
  confirmed: "confirmed",
  posted: "confirmed",
  paid: "confirmed",
  delivered: "confirmed",
  invoiced: "confirmed",
  partial: "partial",
  partially_delivered: "partial",
  cancelled: "cancelled",
  refunded: "cancelled",
};

export const commercialStatusTone = (status: string) => statusTones[status] ?? "draft";

/**
 * Keeps the current status when the reply is missing, or when its status is blank or no string.
 * Otherwise the reply's text is returned as it came, spaces included.
 */
export const statusFromReply = (reply: { status?: unknown } | null | undefined, current: string) =>
  typeof reply?.status === "string" && reply.status.trim() ? reply.status : current;
