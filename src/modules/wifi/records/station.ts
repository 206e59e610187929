import * as v from "valibot";
import { recordId } from "@/core/records/inputs";
import type { Words } from "@/core/values/words";
import type { WifiPlan } from "./plan";

export type WifiStation = {
  stationId: string;
  label: string;
  /** Whether the station’s service is connected to the server now. */
  connected: boolean;
  createdAt: string;
};

export const wifiStationActions = [
  "kiosk.configure",
  "updates.install",
  "children.enable",
  "autologon.enable",
] as const;
export type WifiStationAction = (typeof wifiStationActions)[number];

export const wifiStationCommandSchema = v.object({ action: v.picklist(wifiStationActions) });

const invalidDuration = "Choisissez une durée comprise entre 1 minute et 24 heures.";

export const stationMinutesSchema = v.pipe(
  v.number(invalidDuration),
  v.check((minutes) => Number.isInteger(minutes) && minutes >= 1 && minutes <= 1440, invalidDuration),
);

export const wifiStationTariffInputSchema = v.object({
  planId: recordId(),
  durationSeconds: v.pipe(
    v.number(invalidDuration),
    v.check((seconds) => v.is(stationMinutesSchema, seconds / 60), invalidDuration),
  ),
});
export type WifiStationTariffInput = v.InferOutput<typeof wifiStationTariffInputSchema>;

export const wifiWindowsSessionInputSchema = v.object({ planId: recordId() });

/** A plan, and the length of a session where the site’s stations offer it. */
export type WifiStationTariff = Pick<WifiPlan, "planId" | "name" | "price" | "currency"> &
  ({ assigned: true; durationSeconds: number } | { assigned: false; durationSeconds: null });

export type AssignedStationTariff = Extract<WifiStationTariff, { assigned: true }>;

/** `pending` and `revoking`: the station has been asked to unlock or to lock, and hasn’t confirmed. */
export const stationSessionWords = {
  pending: ["En attente du poste", "info"],
  active: ["En cours", "info"],
  revoking: ["Verrouillage en cours", "info"],
  revoked: "Terminée",
  failed: ["Échec du déverrouillage", "bad"],
  expired: "Expirée",
} satisfies Words;

export type WifiWindowsSession = {
  sessionId: number;
  stationId: string;
  planName: string;
  price: number;
  currency: string;
  durationSeconds: number;
  startsAt: string;
  expiresAt: string;
  status: keyof typeof stationSessionWords;
};

/** A session past its end is over, whatever its status says. */
export const isCurrentSession = ({ status, expiresAt }: WifiWindowsSession, now = Date.now()) =>
  ["pending", "active", "revoking"].includes(status) && Date.parse(expiresAt) > now;
