import * as v from "valibot";
import { answerParser, filledText, openObject, plainObject } from "@/core/records/answers";

export const sessionDeviceStatuses = ["active", "authorized", "expired", "revoked"] as const;
export type SessionDeviceStatus = (typeof sessionDeviceStatuses)[number];

const sessionDeviceSchema = openObject({
  status: v.picklist(sessionDeviceStatuses),
  refreshSessionId: filledText,
  sessionId: filledText,
  userAgent: filledText,
  expiration: filledText,
  dateCreation: filledText,
  activeOnServer: v.boolean(),
  /** What the device last told of itself, in whatever form its version of the application had for it. */
  deviceMetadata: v.nullable(plainObject),
  derniereUtilisationAt: v.nullable(v.string()),
  revokedAt: v.nullable(v.string()),
  revocationReason: v.nullable(v.string()),
});
export type SessionDevice = v.InferOutput<typeof sessionDeviceSchema>;

const messages: Record<string, string> = {
  data: "La réponse des appareils est invalide.",
  devices: "La liste des appareils est invalide.",
  status: "Le statut d’un appareil est invalide.",
  activeOnServer: "L’état serveur d’un appareil est invalide.",
  deviceMetadata: "Les métadonnées d’un appareil sont invalides.",
};

/** The path ends in what is at fault: "data.devices[2].status", or "data.devices[2]" for the device itself. */
const describeFault = (path: string) => {
  const member = path.slice(path.lastIndexOf(".") + 1);
  if (member.endsWith("]")) return "Un appareil de session est invalide.";
  return messages[member] ?? `Le champ ${member} d’un appareil est invalide.`;
};

export const parseSessionDevices = answerParser(
  v.pipe(
    openObject({ devices: v.array(sessionDeviceSchema) }),
    v.transform(({ devices }) => devices),
  ),
  describeFault,
);
