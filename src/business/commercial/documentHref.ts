import { type CommercialModule, isDocumentEditable } from "./records/workflow";

export const previewHref = (module: CommercialModule, id: number) =>
  module === "ventes" ? `/espace/ventes/orders/${id}/preview` : `/espace/facturation/factures/${id}`;

/** The document’s form, whose back button leads to `returnTo`. */
export const editHref = (module: CommercialModule, id: number, returnTo = `/${module}`) =>
  module === "ventes"
    ? `/espace/ventes/${id}/edit?returnTo=${returnTo}`
    : `/espace/facturation/nouveau?invoiceId=${id}&returnTo=${returnTo}`;

/** A document that can be edited opens in its form, any other in its preview. */
export const documentHref = (module: CommercialModule, { id, status }: { id: number; status: string }) =>
  isDocumentEditable(module, status) ? editHref(module, id) : previewHref(module, id);
