import type { After } from "@platform/core/createDelays";
import type { Own } from "@platform/core/own";
import { now } from "@platform/core/time";
import { isDeviceOnline } from "@/modules/wifi/records/device";
import { type StoredDevice, wifiCommands, wifiDevices } from "../collections";
import { setPresence } from "../live/presence";
import { secondsAfter } from "../live/sessions";
import { announce, type WifiContext, wifiRefusal } from "../wifiContext";
import { requireReachable, unreachable } from "./devices";

// Simulated: a router that carries out a command. No real device is reached.

const operationMs = 1000;
const restartSeconds = 6;

export const addCommand = (own: Own, { siteId, deviceId }: StoredDevice, commandType: string) =>
  own(wifiCommands).add({ siteId, deviceId, commandType, status: "running", lastError: null });

/** Ends the command that runs on the router, if any: it fails unless the router is still there. */
export const settleCommand = (own: Own, device: StoredDevice) => {
  const { deviceId } = device;
  const outcome = isDeviceOnline(device)
    ? { status: "succeeded", lastError: null }
    : { status: "failed", lastError: unreachable };
  for (const { commandId } of own(wifiCommands).where({ deviceId, status: "running" }))
    own(wifiCommands).change(commandId, outcome);
  own(wifiDevices).change(deviceId, { operation: null, lastError: outcome.lastError });
  return outcome.status;
};

/** One at a time on each router. */
export const startOperation = (context: WifiContext, after: After, device: StoredDevice, name: string) => {
  const { own } = context;
  const { deviceId } = requireReachable(device);
  if (device.operation) throw wifiRefusal("wifiDeviceOperationAlreadyRunning");
  const operation = { operation: name, status: "running" };
  own(wifiDevices).change(deviceId, { operation });
  addCommand(own, device, name);
  announce(context, "wifi:deviceOperation", { deviceId, ...operation });
  announce(context, "wifi:commandChanged");
  after(context, operationMs, () => endOperation(context, deviceId));
  return operation;
};

export const endOperation = (context: WifiContext, deviceId: number) => {
  const device = context.own(wifiDevices).get(deviceId);
  if (!device?.operation) return;
  const { operation } = device.operation;
  const status = settleCommand(context.own, device);
  announce(context, "wifi:deviceOperation", { deviceId, operation, status });
  announce(context, "wifi:commandChanged");
  // Never after a discovery: an open discovery tab answers this event with another one.
  if (operation === "synchronize" && status === "succeeded") announce(context, "wifi:deviceSynchronized");
};

/** The routers’ simulator brings it back. */
export const restartDevice = (context: WifiContext, device: StoredDevice) => {
  const { deviceId } = requireReachable(device);
  setPresence(context, deviceId, "offline");
  return context.own(wifiDevices).change(deviceId, { backAt: secondsAfter(now(), restartSeconds) });
};
