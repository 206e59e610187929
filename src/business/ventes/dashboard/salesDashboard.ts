import { isPositiveInteger } from "@/core/records/parseId";
import { sumAmounts } from "@/core/values/amounts";
import { toneOf } from "@/core/values/words";
import { groupByMonth } from "../../commercial/dashboard/groupByMonth";
import { documentHref } from "../../commercial/documentHref";
import type { SalesDashboardSummary, SalesDocument, SalesStatus } from "../../commercial/records/salesDocument";
import { commercialStatusWords } from "../../commercial/records/workflow";
import { ventesApi } from "../../commercial/ventesApi";

/** The words for many documents, in the order of the sales cycle. */
const salesDashboardStatusLabels: Record<SalesStatus, string> = {
  draft: "Brouillons",
  quote_sent: "Devis envoyés",
  confirmed: "Confirmées",
  partially_delivered: "Livraison partielle",
  delivered: "Livrées",
  invoiced: "Facturées",
  cancelled: "Annulées",
};

export type SalesDashboard = { summary: SalesDashboardSummary; documents: SalesDocument[] };

type SaleFigures = Pick<SalesDocument, "id" | "status" | "documentType" | "orderDate" | "total" | "currency">;

export const loadVenteDashboard = async (currency: string): Promise<SalesDashboard> => {
  const [summary, documents] = await Promise.all([ventesApi.dashboard(), ventesApi.orders()]);
  if (!Array.isArray(documents)) throw new Error("ventes_dashboard_orders_invalid");
  checkSalesDashboard(summary, currency);
  checkSalesDashboardDocuments(documents, currency);
  return { summary, documents };
};

const isTotal = (value: number) => Number.isFinite(value) && value >= 0;

export const checkSalesDashboard = (summary: SalesDashboardSummary, currency: string) => {
  const { documents, quotes, orders, total } = summary;
  if (![documents, quotes, orders, total].every(isTotal))
    throw new Error("Le tableau de bord Ventes contient un total invalide.");
  if (documents !== quotes + orders)
    throw new Error("La répartition entre devis et commandes ne correspond pas au total des documents.");
  if (summary.currency !== currency)
    throw new Error("La devise du tableau de bord Ventes ne correspond pas à celle de l’espace.");
};

export const checkSalesDashboardDocuments = (documents: readonly SaleFigures[], currency: string) => {
  for (const document of documents) {
    if (!isPositiveInteger(document.id)) throw new Error("Une commande contient un identifiant invalide.");
    const fault = findFault(document, currency);
    if (fault) throw new Error(`La commande ${document.id} ${fault}.`);
  }
};

const findFault = (document: SaleFigures, currency: string) => {
  if (!isTotal(document.total)) return "contient un total invalide";
  if (document.currency !== currency) return "n’utilise pas la devise de l’espace";
  if (!Object.hasOwn(salesDashboardStatusLabels, document.status)) return "contient un statut invalide";
  if (!["quote", "order"].includes(document.documentType)) return "contient un type de document invalide";
  if (Number.isNaN(Date.parse(`${document.orderDate}T00:00:00.000Z`))) return "contient une date invalide";
  return null;
};

export const isActiveSale = ({ status }: SalesDocument) => status !== "invoiced" && status !== "cancelled";

/** One point for each status that has a document. */
export const countSalesByStatus = (documents: readonly SaleFigures[]) =>
  Object.entries(salesDashboardStatusLabels)
    .map(([code, label]) => ({
      label,
      value: documents.filter(({ status }) => status === code).length,
      tone: toneOf(commercialStatusWords.ventes, code),
    }))
    .filter(({ value }) => value > 0);

export const groupSalesByMonth = (sales: readonly SaleFigures[]) =>
  groupByMonth(
    sales.filter(({ status }) => status !== "cancelled"),
    ({ orderDate }) => orderDate,
  ).map(({ documents, ...month }) => ({
    ...month,
    quotes: sumAmounts(documents.map(({ documentType, total }) => (documentType === "quote" ? total : 0))),
    orders: sumAmounts(documents.map(({ documentType, total }) => (documentType === "order" ? total : 0))),
  }));

export const describeSale = (sale: SalesDocument) => {
  const { id, number, partnerName } = sale;
  if (number?.trim() === "") throw new Error(`Le document ${id} contient un numéro vide.`);
  if (partnerName?.trim() === "") throw new Error(`Le document ${id} contient un client vide.`);
  return {
    title: number ?? `Document #${id}`,
    client: partnerName ?? "Client non défini",
    href: documentHref("ventes", sale),
  };
};
