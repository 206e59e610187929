import { type WifiDevice, wifiDeviceState } from "../records/device";

const runningStates = new Map([
  ["test", "Test en cours"],
  ["discover", "Découverte en cours"],
  ["synchronize", "Synchronisation en cours"],
]);

const operationLabels = new Map([
  ["test", "Test de l’accès"],
  ["discover", "Découverte du routeur"],
]);

export const operationLabel = (operation: string) => operationLabels.get(operation) ?? "Synchronisation du routeur";

/** What the router is doing, or else its state. */
export const deviceStateText = ({ operation, lifecycleStatus, presence }: WifiDevice) =>
  runningStates.get(operation?.operation ?? "") ?? wifiDeviceState(lifecycleStatus, presence.status);
