import type { After } from "@platform/core/createDelays";
import { isDeviceOnline } from "@/modules/wifi/records/device";
import { wifiBatches, wifiDevices, wifiVouchers } from "../collections";
import { announce, type WifiContext } from "../wifiContext";
import { markProvisioned } from "./vouchers";

// Simulated: a router that takes a batch’s tickets, a quarter at a time. No real device is reached.

const stepMs = 400;
const stepsPerBatch = 4;

/** Goes on until no ticket of the batch waits. */
export const provisionBatch = (context: WifiContext, after: After, batchId: number, delayMs = stepMs) =>
  after(context, delayMs, () => {
    const outcome = provisionStep(context, batchId);
    if (outcome !== "done") provisionBatch(context, after, batchId, outcome === "offline" ? 10 * stepMs : stepMs);
  });

/** A router that is offline is waited for. One that is out of service will never take its tickets. */
export const provisionStep = (context: WifiContext, batchId: number) => {
  const { own } = context;
  const batch = own(wifiBatches).get(batchId);
  const waiting = own(wifiVouchers).where({ batchId, status: "generated" });
  if (!batch || waiting.length === 0) return "done";
  const device = own(wifiDevices).find({ deviceId: batch.deviceId, lifecycleStatus: "active" });
  if (device && !isDeviceOnline(device)) return "offline";

  announce(context, "wifi:voucherProvisioningChanged");
  if (!device) {
    for (const { voucherId } of waiting)
      own(wifiVouchers).change(voucherId, { status: "failed", provisioningStatus: "failed" });
    return "done";
  }
  for (const voucher of waiting) if (voucher.provisioningStatus === "running") markProvisioned(own, voucher);
  const pending = waiting.filter(({ provisioningStatus }) => provisioningStatus === "pending");
  for (const { voucherId } of pending.slice(0, Math.ceil(batch.quantity / stepsPerBatch)))
    own(wifiVouchers).change(voucherId, { provisioningStatus: "running" });
  return pending.length > 0 ? "running" : "done";
};
