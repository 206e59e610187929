import { type CommercialModule, isDocumentEditable } from "./records/workflow";

export const previewHref = (module: CommercialModule, id: number) =>
  module === "ventes" ? `/espace/ventes/orders/${id}/preview` : `/espace/facturation/factures/${id}`;

/** The document’s form, whose back button leads to the list, or where `useReturnHere` was called. */
export const editHref = (module: CommercialModule, id: number, returnHere = `returnTo=/${module}`) =>
  module === "ventes"
    ? `/espace/ventes/${id}/edit?${returnHere}`
    : `/espace/facturation/nouveau?invoiceId=${id}&${returnHere}`;

/** A document that can be edited opens in its form, any other in its preview. */
export const documentHref = (module: CommercialModule, { id, status }: { id: number; status: string }) =>
  isDocumentEditable(module, status) ? editHref(module, id) : previewHref(module, id);
