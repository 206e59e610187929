/*
 * Lists the sales of a site and sells its vouchers. A sale is checked in full before the first
 * write, then marks the voucher, activates it if its plan starts with the sale, stores the sale
 * and posts it to the books. The time of the sale is a parameter, so that the demo data can put
 * sales in the past through the same checks.
 */
import { espaces } from "@platform/core/accounts";
import type { Area } from "@platform/core/area";
import { dayOf } from "@platform/core/calendar/todayOf";
import type { Own } from "@platform/core/own";
import { Refusal } from "@platform/core/refusal";
import { now } from "@platform/core/time";
import { parseInput } from "@/core/records/inputs";
import { type WifiSale, type WifiSaleInput, wifiSaleInputSchema } from "@/modules/wifi/records/sale";
import { isReadyForSale } from "@/modules/wifi/records/voucher";
import { postOperation } from "../../comptabilite/books/postOperation";
import { type StoredSale, type StoredVoucher, wifiPlans, wifiSales, wifiVouchers } from "../collections";
import { activateVoucher } from "../live/ticketUse";
import { mayCreate, mayRead } from "../scopes";
import { announce, requireSite, sitePath, wifiRefusal } from "../wifiContext";
import { requireRouterInService, requireVoucher } from "./vouchers";

export const saleRoutes: Area = ({ get, post }) => {
  get(`${sitePath}/sales`, mayRead, ({ own, params }) =>
    own(wifiSales)
      .where({ siteId: requireSite(own, params.siteId).siteId })
      .reverse()
      .map(toSale),
  );

  // A route is one transaction: of two counters that sell the same ticket, the second finds it sold.
  post(`${sitePath}/sales`, mayCreate, (context) => {
    const { own, params, body } = context;
    const { siteId } = requireSite(own, params.siteId);
    const sale = sellVoucher(own, siteId, parseInput(wifiSaleInputSchema, body));
    announce(context, "wifi:paymentConfirmed");
    // The sale may or may not have activated the voucher, depending on its plan, so the stored
    // voucher is read again to find out.
    if (own(wifiVouchers).require(sale.voucherId).activatedAt) announce(context, "wifi:voucherActivated");
    return toSale(sale);
  });
};

const toSale = ({ espaceId, siteId, ...sale }: StoredSale): WifiSale => sale;

/**
 * Throws a Refusal without having written anything if the voucher can't be sold. The one soldAt
 * goes to the voucher, its activation and the sale, so that the three agree.
 */
export const sellVoucher = (own: Own, siteId: number, input: WifiSaleInput, soldAt = now()) => {
  const voucher = requireVoucher(own, siteId, input.voucherId);
  checkSale(own, voucher, input);
  const plan = own(wifiPlans).require(voucher.planId);
  const { devise } = own(espaces).require(own.espaceId);

  own(wifiVouchers).change(voucher.voucherId, { status: "sold", soldAt });
  if (plan.activationMode === "onSale") activateVoucher(own, voucher, soldAt);
  // The input can be stored as it came, because checkSale has matched its plan and amount with the
  // voucher's own plan. The currency comes from the espace, not from the client.
  const sale = own(wifiSales).add({ ...input, siteId, currency: devise, soldAt });
  postSale(own, sale);
  return sale;
};

/** Puts a sale into the books, as income of the cash register. */
export const postSale = (own: Own, { saleId, planId, amount, soldAt }: StoredSale) => {
  // Both lines carry the same amount, so the entry balances: a sale at 4000 debits cash by 4000
  // and credits services by 4000.
  postOperation(own, {
    integration: "wifiToAccounting",
    source: { sourceModule: "wifi", sourceEntityType: "sale", sourceEntityId: saleId },
    journal: "cash",
    date: dayOf(own, soldAt),
    // Not the ticket’s code, which would let whoever reads the books use it.
    reference: `WIFI-${saleId}`,
    description: `Ticket Wi-Fi ${own(wifiPlans).require(planId).name}`.slice(0, 180),
    lines: [
      { account: "cash", debit: amount },
      { account: "services", credit: amount },
    ],
  });
};

/**
 * The order decides which message the counter sees when several reasons apply. Sold and still
 * generated vouchers get their own answer before the general one, and the router is checked before
 * the plan. The amount is compared with the price at this moment, so a counter that still shows an
 * older price is refused.
 */
const checkSale = (own: Own, voucher: StoredVoucher, { planId, amount }: WifiSaleInput) => {
  const refusal = (message: string) => new Refusal(409, "invalidState", message);
  const plan = own(wifiPlans).require(voucher.planId);
  if (voucher.status === "sold") throw refusal("Ce ticket a déjà été vendu. Choisissez-en un autre.");
  if (voucher.status === "generated") throw wifiRefusal("wifiVoucherProvisioningIncomplete");
  if (!isReadyForSale(voucher)) throw refusal("Ce ticket n’est plus disponible. Choisissez-en un autre.");
  requireRouterInService(own, voucher);
  if (planId !== plan.planId) throw refusal("Ce ticket appartient à un autre tarif.");
  if (!plan.active) throw refusal("Le tarif de ce ticket n’est plus actif.");
  if (amount !== plan.price) throw refusal("Le montant ne correspond pas au prix actuel du tarif.");
};
