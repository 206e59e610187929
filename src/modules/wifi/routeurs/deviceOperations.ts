import { wordOf } from "@/core/values/words";
import { type WifiDevice, wifiCommandTypeWords, wifiDeviceState, wifiDeviceStateWords } from "../records/device";

/** An operation that isn’t known here counts as a synchronisation. */
export const operationLabel = (operation: string) =>
  wordOf(wifiCommandTypeWords, operation in wifiCommandTypeWords ? operation : "synchronize");

/** What the router is doing, or else its state: a value of `wifiDeviceStateWords`. */
export const shownState = ({ operation, lifecycleStatus, presence }: WifiDevice) =>
  operation && operation.operation in wifiDeviceStateWords
    ? operation.operation
    : wifiDeviceState(lifecycleStatus, presence.status);
