/*
 * Makes, lists and prints the vouchers of a site. Both routes that make vouchers go through
 * startBatch, which stores the batch, announces it and leaves its provisioning to timed steps that
 * run after the answer, so the client first sees vouchers that can't be sold yet. Batches still
 * waiting when the platform stops are taken up again at the next start. The print routes check
 * that the router is in service, then draw the cards of vouchers that give access.
 */
import { setImmediate } from "node:timers/promises";
import type { Area } from "@platform/core/area";
import { createDelays } from "@platform/core/createDelays";
import { ownedBy } from "@platform/core/own";
import { Refusal } from "@platform/core/refusal";
import { parseInput } from "@/core/records/inputs";
import { counterSource } from "@/modules/wifi/records/sale";
import {
  isPrintable,
  type WifiPrintCard,
  type WifiVoucherBatchInput,
  wifiSingleVoucherInputSchema,
  wifiVoucherBatchInputSchema,
} from "@/modules/wifi/records/voucher";
import { type StoredVoucher, wifiBatches, wifiVouchers } from "../collections";
import { mayCreate, mayRead } from "../scopes";
import { announce, requireSite, sitePath, type WifiContext } from "../wifiContext";
import { createCardDrawer } from "./printCards";
import { provisionBatch } from "./simulatedProvisioning";
import { addBatch, requireBatch, requireRouterInService, requireVoucher, toBatch, toVouchers } from "./vouchers";

export const voucherRoutes: Area = ({ get, post, withoutTransaction, onStart, onClose }) => {
  const after = createDelays(onClose);

  // Returns as soon as the batch is stored, because provisionBatch just schedules its first step.
  const startBatch = (context: WifiContext, siteId: number, input: WifiVoucherBatchInput) => {
    const made = addBatch(context.own, siteId, input);
    announce(context, "wifi:voucherBatchCreated");
    provisionBatch(context, after, made.batch.batchId);
    return made;
  };

  // Timers end with the process, but the status "generated" stays in the store and shows which
  // batches to go on with. The Map keeps one entry per batch, so 40 waiting vouchers of one batch
  // start one chain of steps, not 40. No request is at hand to give an own, so one is made for the
  // espace of each batch.
  onStart(({ store, realtime }) => {
    const waiting = store.acrossEspaces(wifiVouchers).where({ status: "generated" });
    for (const [batchId, espaceId] of new Map(waiting.map(({ batchId, espaceId }) => [batchId, espaceId])))
      provisionBatch({ store, realtime, own: ownedBy(store, espaceId) }, after, batchId);
  });

  // The stock comes first, oldest first: a counter sells the first that is ready, which must not be the ticket that
  // another counter has just made for its own customer. Then the latest sold, for whoever has to print one again.
  get(`${sitePath}/vouchers`, mayRead, ({ own, params }) => {
    const { siteId } = requireSite(own, params.siteId);
    const vouchers = own(wifiVouchers).where({ siteId });
    const isStock = ({ status }: StoredVoucher) => status === "available" || status === "generated";
    // A voucher that was never sold, such as a failed one, counts as an empty string here and so
    // comes after the sold ones.
    const others = vouchers
      .filter((voucher) => !isStock(voucher))
      .sort((one, other) => (other.soldAt ?? "").localeCompare(one.soldAt ?? ""));
    return toVouchers(own, siteId, [...vouchers.filter(isStock), ...others]);
  });

  post(`${sitePath}/vouchers`, mayCreate, (context) => {
    const { siteId } = requireSite(context.own, context.params.siteId);
    const input = parseInput(wifiSingleVoucherInputSchema, context.body);
    // A single voucher is a batch of one, so it is provisioned and printed in the same way as the
    // others.
    const { vouchers } = startBatch(context, siteId, { ...input, quantity: 1 });
    return { voucher: toVouchers(context.own, siteId, vouchers)[0] };
  });

  get(`${sitePath}/vouchers/:voucherId/print`, mayRead, ({ own, params }) => {
    const voucher = requireVoucher(own, requireSite(own, params.siteId).siteId, params.voucherId);
    requireRouterInService(own, voucher);
    // Being sold is no obstacle, so a lost card can be printed again, but an expired voucher is
    // refused.
    if (!isPrintable(voucher)) throw new Refusal(409, "invalidState", "Ce ticket ne donne pas accès au Wi-Fi.");
    return createCardDrawer(own, own(wifiBatches).require(voucher.batchId))(voucher);
  });

  // Each ticket made at the counter is a batch of one, which would bury those that somebody prepared.
  get(`${sitePath}/voucher-batches`, mayRead, ({ own, params }) => {
    const { siteId } = requireSite(own, params.siteId);
    const batches = own(wifiBatches)
      .where(({ metadata, ...batch }) => batch.siteId === siteId && metadata.source !== counterSource)
      .reverse();
    // Holds just the batches to be listed, so a voucher from a counter batch finds no array and is
    // passed over. One pass over the site's vouchers fills all the arrays, instead of one search
    // per batch.
    const vouchersOf = new Map(batches.map(({ batchId }): [number, StoredVoucher[]] => [batchId, []]));
    for (const voucher of own(wifiVouchers).where({ siteId })) vouchersOf.get(voucher.batchId)?.push(voucher);
    return batches.map((batch) => toBatch(batch, vouchersOf.get(batch.batchId) ?? []));
  });

  post(`${sitePath}/voucher-batches`, mayCreate, (context) => {
    const { siteId } = requireSite(context.own, context.params.siteId);
    const { batch, vouchers } = startBatch(context, siteId, parseInput(wifiVoucherBatchInputSchema, context.body));
    return toBatch(batch, vouchers);
  });

  get(`${sitePath}/voucher-batches/:batchId`, mayRead, ({ own, params }) => {
    const batch = requireBatch(own, requireSite(own, params.siteId).siteId, params.batchId);
    return toBatch(batch, own(wifiVouchers).where({ batchId: batch.batchId }));
  });

  // Waits between cards, so it runs outside the transaction that the other routes have. The
  // vouchers to print are chosen before the first wait: one made meanwhile doesn't join the sheet.
  withoutTransaction.get(`${sitePath}/voucher-batches/:batchId/print`, mayRead, async ({ own, params }) => {
    const batch = requireBatch(own, requireSite(own, params.siteId).siteId, params.batchId);
    requireRouterInService(own, batch);
    const vouchers = own(wifiVouchers).where({ batchId: batch.batchId }).filter(isPrintable);
    if (vouchers.length === 0)
      throw new Refusal(409, "invalidState", "Aucun ticket de ce lot ne donne accès au Wi-Fi.");
    const drawCard = createCardDrawer(own, batch);
    const cards: WifiPrintCard[] = [];
    for (const voucher of vouchers) {
      // Judged by soldAt and not by status, so it holds for any voucher that has a sale time.
      cards.push({ ...drawCard(voucher), isSold: voucher.soldAt !== null });
      // Thousands of QR codes take seconds: other requests pass between them.
      await setImmediate();
    }
    return { cards };
  });
};
