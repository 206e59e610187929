import { facturationApi } from "../facturationApi";
import type { DocumentPayload } from "../lines/savePayloads";
import { invoiceDetailToForm, salesDocumentToForm } from "../lines/storedToForm";
import { ventesApi } from "../ventesApi";

const quote = {
  idParameter: "id",
  partnerTypes: ["client", "prospect", "partenaire"],
  load: (id: number) => ventesApi.order(id).then(salesDocumentToForm),
  write: (id: number | null, payload: DocumentPayload) => {
    if (!("documentType" in payload)) throw new Error("document_payload_mode_mismatch");
    return id === null ? ventesApi.createOrder(payload) : ventesApi.updateOrder(id, payload);
  },
  actions: {
    confirm: ventesApi.confirm,
    send: ventesApi.send,
    backToDraft: ventesApi.toQuote,
    cancel: ventesApi.cancel,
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
    confirmed: "Devis confirmé.",
    partner: "Tiers",
    partnerPlaceholder: "Rechercher un partenaire",
    date: "Date du devis",
    deadline: "Validité du devis",
    lines: "Lignes de devis",
    total: "Total du devis",
    notes: "Notes internes ou conditions du devis",
  },
} as const;

const invoice = {
  idParameter: "invoiceId",
  partnerTypes: ["client", "partenaire"],
  load: (id: number) => facturationApi.detail(id).then(invoiceDetailToForm),
  write: (id: number | null, payload: DocumentPayload) => {
    if ("documentType" in payload) throw new Error("document_payload_mode_mismatch");
    return id === null ? facturationApi.createInvoice(payload) : facturationApi.updateInvoice(id, payload);
  },
  actions: {
    confirm: facturationApi.issue,
    send: null,
    backToDraft: facturationApi.backToDraft,
    cancel: facturationApi.cancel,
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
    confirmed: "Facture validée.",
    partner: "Client",
    partnerPlaceholder: "Rechercher un client",
    date: "Date de facture",
    deadline: "Date d’échéance",
    lines: "Lignes de facture",
    total: "Total à payer",
    notes: "Notes internes ou conditions",
  },
} as const;

/** All that differs between the form of a quote and that of an invoice. */
export const documentKinds = { ventes: quote, facturation: invoice };
