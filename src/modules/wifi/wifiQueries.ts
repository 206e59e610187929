import { describeError } from "@/ui/data/useAction";
import { useAccountingCurrency } from "@/ui/money/AccountingCurrencyProvider";
import { useWifiResource } from "./useWifiResource";
import { wifiApi } from "./wifiApi";
import { wifiErrorMessage, wifiFailure } from "./wifiErrorMessage";

export const useWifiSites = () =>
  useWifiResource(["sites"], wifiApi.sites, {
    refreshOn: [
      "wifi:siteChanged",
      "wifi:devicePresence",
      "wifi:alertChanged",
      "wifi:sessionEnded",
      "wifi:clientLifecycle",
    ],
  });

export const useWifiPlans = () => useWifiResource(["plans"], wifiApi.plans, { refreshOn: ["wifi:planChanged"] });

/** The events after which a router’s record has changed. */
export const deviceEvents = [
  "wifi:devicePresence",
  "wifi:deviceChanged",
  "wifi:deviceProvisioning",
  "wifi:deviceSynchronized",
] as const;

export const useWifiDevices = (siteId: number) =>
  useWifiResource(["devices", siteId], () => wifiApi.devices(siteId), { refreshOn: deviceEvents });

/**
 * The figures of the day begin anew at midnight, which no event announces: an open page also loads them now and then.
 * Those in the workspace’s former currency must not be taken from the cache.
 */
export const useWifiDashboard = () =>
  useWifiResource(["dashboard", useAccountingCurrency()], wifiApi.dashboard, {
    refreshOn: [
      "wifi:deviceChanged",
      "wifi:alertChanged",
      "wifi:voucherProvisioningChanged",
      "wifi:voucherActivated",
      "wifi:voucherRevoked",
      "wifi:paymentConfirmed",
    ],
    refreshEvery: () => 300_000,
  });

/** The `failure` option of a write: a code becomes its sentence, and a lost answer keeps its warning. */
export const wifiWriteFailure =
  (fallback = wifiFailure) =>
  (error: unknown) =>
    wifiErrorMessage(describeError(error, fallback), fallback);
