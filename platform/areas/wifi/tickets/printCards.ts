import type { Own } from "@platform/core/own";
import { qrCodePng } from "@platform/core/qrCode";
import type { WifiPrintCard } from "@/modules/wifi/records/voucher";
import { type StoredBatch, type StoredVoucher, wifiPlans, wifiPortals, wifiSites } from "../collections";
import { findLimits } from "../forfaits/plans";
import { directSsidOf, findKeyedNetworks } from "./vouchers";

/** Reads once what the cards of a batch share, and returns the function that draws one. */
export const createCardDrawer = (own: Own, batch: StoredBatch) => {
  const { siteId, deviceId, planId } = batch;
  const plan = own(wifiPlans).require(planId);
  const limits = findLimits(own, batch);
  const portal = own(wifiPortals).find({ siteId });
  const networks = findKeyedNetworks(own, siteId);
  const shared = {
    siteName: own(wifiSites).require(siteId).name,
    planName: plan.name,
    logoUrl: portal?.logoUrl ?? null,
    durationSeconds: limits?.usageLimitSeconds ?? null,
    validitySeconds: limits?.validitySeconds ?? null,
    dataLimitBytes: limits?.dataLimitBytes ?? null,
    // The plan sells so many, and the router lets so many in.
    maxDevices: Math.min(plan.maxDevices, limits?.maxConcurrentSessions ?? plan.maxDevices),
    downloadRateBps: limits?.downloadRateBps ?? null,
    uploadRateBps: limits?.uploadRateBps ?? null,
    supportPhone: portal?.supportPhone ?? null,
    supportEmail: portal?.supportEmail ?? null,
  };

  return (voucher: StoredVoucher): WifiPrintCard => {
    const { voucherId, publicCode, wifiPassword } = voucher;
    const wifiSsid = directSsidOf(voucher, networks);
    return {
      ...shared,
      voucherId,
      publicCode,
      connectionMethod: wifiSsid ? "ppsk" : "hotspot",
      qrCodeDataUrl: drawQrCode(`http://10.5.${deviceId % 256}.1/login?code=${encodeURIComponent(publicCode)}`),
      wifiQrCodeDataUrl: wifiSsid && drawQrCode(wifiJoinText(wifiSsid, wifiPassword)),
      wifiSsid,
      wifiPassword,
    };
  };
};

/** What a phone’s camera reads as a network to join. */
export const wifiJoinText = (ssid: string, key: string) =>
  `WIFI:T:WPA;S:${ssid.replace(/[\\;,:"]/g, "\\$&")};P:${key};;`;

/** A PNG is a tenth of the SVG’s weight, which counts on a sheet of thousands. */
const drawQrCode = (text: string) => `data:image/png;base64,${qrCodePng(text).toString("base64")}`;
