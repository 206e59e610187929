/*
 * Creates, checks and presents the Wi-Fi tickets sold on a site. A batch is added first, then one
 * ticket per drawn code, each waiting as "generated" and "pending" until markProvisioned makes it
 * available. The require functions fetch a record and refuse it when it belongs to another site.
 * On the way out, toVouchers and toBatch derive what screens show, such as expiry and the batch's
 * status, from the stored tickets without writing anything back.
 */
import { randomInt } from "node:crypto";
import type { Own } from "@platform/core/own";
import { invalidField, orRefuse, Refusal } from "@platform/core/refusal";
import type { RecordId } from "@platform/core/store";
import { isPast, now } from "@platform/core/time";
import type { WifiVoucher, WifiVoucherBatch, WifiVoucherBatchInput } from "@/modules/wifi/records/voucher";
import {
  type StoredBatch,
  type StoredNetwork,
  type StoredVoucher,
  wifiBatches,
  wifiDevices,
  wifiNetworks,
  wifiPlans,
  wifiVouchers,
} from "../collections";
import { findLimits } from "../forfaits/plans";
import { wifiRefusal } from "../wifiContext";

/** Without the characters that look alike on paper: 0 and O, 1, I and L. */
const alphabet = "23456789ABCDEFGHJKMNPQRSTUVWXYZ";

/**
 * randomInt excludes its upper bound, so the 31 characters are drawn by index 0 to 30, each
 * equally likely.
 */
const randomText = (length: number) => Array.from({ length }, () => alphabet[randomInt(alphabet.length)]).join("");

/** Generates a batch’s tickets. They can be sold once their router has them. */
export const addBatch = (own: Own, siteId: number, input: WifiVoucherBatchInput, generatedAt = now()) => {
  const { planId, deviceId, prefix, quantity } = input;
  if (!own(wifiPlans).get(planId)?.active) throw invalidField("planId", "Choisissez un plan actif.");
  const device = own(wifiDevices).find({ siteId, deviceId, lifecycleStatus: "active" });
  if (!device) throw invalidField("deviceId", "Choisissez un routeur en service sur ce site.");
  // The plan, the router and the limits are all checked before the first add, so a refused request
  // has created neither batch nor ticket.
  if (!findLimits(own, input)) throw wifiRefusal("wifiRouterPlanConfigurationRequired");

  const batch = own(wifiBatches).add({ ...input, siteId, generatedAt });
  const { batchId } = batch;
  // The batch must exist by now, since its id goes into each ticket and its username: the third
  // ticket of batch 7 is "ticket-7-3".
  const vouchers = drawCodes(own, prefix, quantity).map((publicCode, index) =>
    own(wifiVouchers).add({
      siteId,
      batchId,
      planId,
      deviceId,
      publicCode,
      username: `ticket-${batchId}-${index + 1}`,
      wifiPassword: randomText(12),
      connectionMethod: device.supportsPpsk ? "ppsk" : "hotspot",
      status: "generated",
      provisioningStatus: "pending",
      soldAt: null,
      activatedAt: null,
      expiresAt: null,
    }),
  );
  return { batch, vouchers };
};

/** Codes that no other ticket of the workspace has. */
const drawCodes = (own: Own, prefix: string, quantity: number) => {
  const taken = own(wifiVouchers).all();
  const codes = new Set(taken.map(({ publicCode }) => publicCode));
  const takenCount = codes.size;
  // A code already in the set doesn't make it grow, so a duplicate is simply drawn again. With 40
  // codes taken and a quantity of 3, the loop ends at 43.
  while (codes.size < takenCount + quantity) codes.add(prefix + randomText(8));
  // A Set keeps insertion order, so what follows the taken codes is exactly the new ones.
  return [...codes].slice(takenCount);
};

/**
 * Both fields change together: toBatch reads status to tell whether a batch is still generating,
 * and provisioningStatus to tell whether it failed.
 */
export const markProvisioned = (own: Own, { voucherId }: StoredVoucher) =>
  own(wifiVouchers).change(voucherId, { status: "available", provisioningStatus: "succeeded" });

export const requireVoucher = (own: Own, siteId: number, voucherId: RecordId) => {
  const voucher = own(wifiVouchers).get(voucherId);
  // A ticket of another site gets the same refusal as one that doesn't exist.
  return orRefuse(voucher?.siteId === siteId ? voucher : null, "Ce ticket n’existe pas sur ce site.");
};

export const requireBatch = (own: Own, siteId: number, batchId: RecordId) => {
  const batch = own(wifiBatches).get(batchId);
  return orRefuse(batch?.siteId === siteId ? batch : null, "Ce lot n’existe pas sur ce site.");
};

/** A ticket opens nothing once its router is out of service. */
export const requireRouterInService = (own: Own, { deviceId }: Pick<StoredVoucher, "deviceId">) => {
  // A router that is no longer found gives undefined here, and is refused like one out of service.
  if (own(wifiDevices).get(deviceId)?.lifecycleStatus !== "active")
    throw new Refusal(409, "invalidState", "Le routeur de ce ticket n’est plus en service.");
};

/** The networks of a site that take a ticket’s own key. */
export const findKeyedNetworks = (own: Own, siteId: number) =>
  own(wifiNetworks)
    .where({ siteId, enabled: true })
    .filter(({ accessMode, securityMode }) => accessMode !== "none" && securityMode !== "open");

/** The network that a ticket’s key joins. Null while its router has none: the portal is then the only way in. */
export const directSsidOf = ({ connectionMethod, deviceId }: StoredVoucher, keyedNetworks: StoredNetwork[]) =>
  (connectionMethod === "ppsk" && keyedNetworks.find((network) => network.deviceId === deviceId)?.ssid) || null;

/** The Wi-Fi key stands on the ticket’s card only. */
export const toVouchers = (own: Own, siteId: number, vouchers: StoredVoucher[]) => {
  const networks = findKeyedNetworks(own, siteId);
  return vouchers.map((stored): WifiVoucher => {
    // What is named before the rest is left out of the answer. The whole stored ticket is still
    // needed below, to find its network.
    const { espaceId, siteId, wifiPassword, soldAt, ...voucher } = stored;
    // Expiry is worked out at each reading; the stored status stays "sold". A ticket without an
    // expiry date doesn't expire.
    const hasExpired = voucher.status === "sold" && voucher.expiresAt !== null && isPast(voucher.expiresAt);
    return {
      ...voucher,
      status: hasExpired ? "expired" : voucher.status,
      connectionMethod: directSsidOf(stored, networks) ? "ppsk" : "hotspot",
    };
  });
};

/** A batch, with what its tickets have come to. */
export const toBatch = (
  { espaceId, deviceId, metadata, ...batch }: StoredBatch,
  vouchers: StoredVoucher[],
): WifiVoucherBatch => {
  const count = (wanted: string) => vouchers.filter(({ status }) => status === wanted).length;
  const hasFailed = vouchers.some(({ provisioningStatus }) => provisioningStatus === "failed");
  const endStatus = hasFailed ? "failed" : "succeeded";
  // One ticket still "generated" outweighs any failure: with 1 generated and 2 failed, the batch
  // reads "generating". Sales are counted by soldAt, so a sold ticket still counts whatever its
  // status becomes.
  return {
    ...batch,
    status: count("generated") > 0 ? "generating" : endStatus,
    availableCount: count("available"),
    soldCount: vouchers.filter(({ soldAt }) => soldAt).length,
  };
};
