import {
  field,
  listOf,
  nullable,
  oneOf,
  readBoolean,
  readMembers,
  readNonEmptyString,
  readNullableString,
  readWithMessage,
  requireApiObject,
} from "@/core/records/checks";

export const sessionDeviceStatuses = ["active", "authorized", "expired", "revoked"] as const;
export type SessionDeviceStatus = (typeof sessionDeviceStatuses)[number];

const parseSessionDevice = (value: unknown, path: string) =>
  readMembers(value, path, {
    status: oneOf(sessionDeviceStatuses),
    refreshSessionId: readNonEmptyString,
    sessionId: readNonEmptyString,
    userAgent: readNonEmptyString,
    expiration: readNonEmptyString,
    dateCreation: readNonEmptyString,
    activeOnServer: readBoolean,
    /** What the device last told of itself, in whatever form its version of the application had for it. */
    deviceMetadata: field(nullable(requireApiObject)),
    derniereUtilisationAt: readNullableString,
    revokedAt: readNullableString,
    revocationReason: readNullableString,
  });
export type SessionDevice = ReturnType<typeof parseSessionDevice>;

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

export const parseSessionDevices = (data: unknown) =>
  readWithMessage(
    () => readMembers(data, "data", { devices: field(listOf(parseSessionDevice)) }).devices,
    describeFault,
  );
