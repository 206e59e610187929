import { facturationApi } from "../facturationApi";
import type { DocumentPayload } from "../lines/savePayloads";
import { invoiceDetailToForm, salesDocumentToForm } from "../lines/storedToForm";
import type { DocumentVersion } from "../records/documentLine";
import type { Invoice } from "../records/invoice";
import type { SalesDocument } from "../records/salesDocument";
import type { CommercialModule } from "../records/workflow";
import { ventesApi } from "../ventesApi";

const requireQuote = (payload: DocumentPayload) => {
  if ("documentType" in payload) return payload;
  throw new Error("document_payload_mode_mismatch");
};

const requireInvoice = (payload: DocumentPayload) => {
  if (!("documentType" in payload)) return payload;
  throw new Error("document_payload_mode_mismatch");
};

/** Who can get a quote can be sent an invoice: a contact is a prospect until somebody says otherwise. */
export const customerTypes = ["client", "prospect", "partenaire"] as const;

const quote = {
  idParameter: "id",
  load: (id: number) => ventesApi.order(id).then(salesDocumentToForm),
  loadLatest: (id: number, espaceId: number) => ventesApi.latestOrder(id, espaceId).then(salesDocumentToForm),
  create: (payload: DocumentPayload, creationId: string, espaceId: number) =>
    ventesApi.createOrder(requireQuote(payload), creationId, espaceId),
  update: (shown: DocumentVersion, payload: DocumentPayload, espaceId: number) =>
    ventesApi.updateOrder(shown, requireQuote(payload), espaceId),
  actions: {
    confirm: ventesApi.confirm,
    send: ventesApi.send,
    backToDraft: ventesApi.toQuote,
    cancel: ventesApi.cancel,
  },
  successes: {
    confirm: "Devis confirmé.",
    send: "Devis marqué comme envoyé. Remettez son PDF au client.",
    backToDraft: "Document remis en brouillon.",
    cancel: "Document annulé.",
  },
  texts: {
    newTitle: "Nouveau devis",
    editTitle: "Modifier le devis",
    description: "Préparez les prestations, les prix et les conditions de votre proposition commerciale.",
    documentLabel: "Devis client",
    documentDescription: "Préparez la proposition commerciale avant confirmation.",
    invalidId: "L’identifiant de la vente est invalide.",
    confirm: "Confirmer le devis",
    confirming: "Confirmation...",
    partner: "Tiers",
    partnerPlaceholder: "Rechercher un partenaire",
    date: "Date du devis",
    deadline: "Validité du devis",
    lines: "Lignes de devis",
    total: "Total du devis",
    notes: "Notes ou conditions du devis",
    confirmInfo: "Confirmez le devis quand le client accepte : il devient une commande.",
  },
} as const;

const invoice = {
  idParameter: "invoiceId",
  load: (id: number) => facturationApi.detail(id).then(invoiceDetailToForm),
  loadLatest: (id: number, espaceId: number) => facturationApi.latestDetail(id, espaceId).then(invoiceDetailToForm),
  create: (payload: DocumentPayload, creationId: string, espaceId: number) =>
    facturationApi.createInvoice(requireInvoice(payload), creationId, espaceId),
  update: (shown: DocumentVersion, payload: DocumentPayload, espaceId: number) =>
    facturationApi.updateInvoice(shown, requireInvoice(payload), espaceId),
  actions: {
    confirm: facturationApi.issue,
    send: null,
    backToDraft: facturationApi.backToDraft,
    cancel: facturationApi.cancel,
  },
  successes: {
    confirm: "Facture validée.",
    send: null,
    backToDraft: "Document remis en brouillon.",
    cancel: "Facture annulée. Pour la corriger, remettez-la en brouillon.",
  },
  texts: {
    newTitle: "Nouvelle facture",
    editTitle: "Modifier la facture",
    description: "Renseignez les éléments à facturer et vérifiez les montants avant validation.",
    documentLabel: "Facture client",
    documentDescription: "Vérifiez les informations de facturation avant validation.",
    invalidId: "L’identifiant de la facture est invalide.",
    confirm: "Valider la facture",
    confirming: "Validation...",
    partner: "Client",
    partnerPlaceholder: "Rechercher un client",
    date: "Date de facture",
    deadline: "Date d’échéance",
    lines: "Lignes de facture",
    total: "Total à payer",
    notes: "Notes ou conditions",
    confirmInfo: "Le stock change avec la commande, pas avec la facture. Sans commande, commencez par un devis.",
  },
} as const;

/** All that differs between the form of a quote and that of an invoice. */
export const documentKinds = { ventes: quote, facturation: invoice };

/** What is said after a step. An invoice that names an order has taken no goods out of the stock, and brings none back. */
export const describeSuccess = (
  module: CommercialModule,
  action: keyof (typeof quote)["successes"],
  reply: Invoice | SalesDocument,
) => {
  const success = documentKinds[module].successes[action];
  const isTakenBack = (action === "cancel" || action === "backToDraft") && "orderId" in reply && reply.orderId;
  return isTakenBack
    ? `${success} Le stock ne change pas : si des produits reviennent, enregistrez leur réception.`
    : success;
};
