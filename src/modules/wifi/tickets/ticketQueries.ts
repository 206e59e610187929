/*
 * Reads a site’s tickets, its batches or one batch through `useWifiResource`. The three queries
 * listen to the same events, so a ticket that changes reloads the batches on show too.
 */
import { useWifiResource } from "../useWifiResource";
import { wifiApi } from "../wifiApi";

/** All that adds a ticket or changes its state. */
const refreshOn = [
  "wifi:voucherBatchCreated",
  "wifi:voucherProvisioningChanged",
  "wifi:paymentConfirmed",
  "wifi:voucherActivated",
  "wifi:voucherRevoked",
] as const;

/**
 * The id in the key keeps the cached tickets of two sites apart.
 */
export const useWifiVouchers = (siteId: number) =>
  useWifiResource(["vouchers", siteId], () => wifiApi.vouchers(siteId), { refreshOn });

export const useWifiBatches = (siteId: number) =>
  useWifiResource(["batches", siteId], () => wifiApi.voucherBatches(siteId), { refreshOn });

export const useWifiBatch = (siteId: number, batchId: number) =>
  useWifiResource(["batch", siteId, batchId], () => wifiApi.voucherBatch(siteId, batchId), { refreshOn });
