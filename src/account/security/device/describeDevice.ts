import { isPlainObject } from "@/core/records/checks";
import { describeUserAgent } from "../describeUserAgent";
import type { DeviceMetadata } from "./collectDeviceMetadata";
import type { SessionDevice } from "./parseSessionDevices";

type MetadataPart = "browser" | "platform" | "device" | "locale";

/** A text out of what a device told of itself, or null where it has none. */
const readText = <Part extends MetadataPart>(
  metadata: SessionDevice["deviceMetadata"],
  part: Part,
  name: keyof DeviceMetadata[Part] & string,
) => {
  const group = metadata?.[part];
  const text = isPlainObject(group) ? group[name] : null;
  return typeof text === "string" && text !== "" ? text : null;
};

const typeLabels: Record<string, string> = {
  mobile: "Téléphone mobile",
  tablet: "Tablette",
  desktop: "Ordinateur",
};

/** The device as its owner would call it, or null when it has told too little. */
export const deviceMetadataLabel = (metadata: SessionDevice["deviceMetadata"]) => {
  const model = readText(metadata, "device", "model");
  const manufacturer = readText(metadata, "device", "manufacturer") ?? "";
  if (model === null) return typeLabels[readText(metadata, "device", "type") ?? ""] ?? null;
  return model.toLowerCase().startsWith(manufacturer.toLowerCase()) ? model : `${manufacturer} ${model}`;
};

const nameWithVersion = (metadata: SessionDevice["deviceMetadata"], part: "browser" | "platform", unknown: string) => {
  const name = readText(metadata, part, "name");
  return name === null ? unknown : [name, readText(metadata, part, "version")].filter(Boolean).join(" ");
};

/** The texts by which a person tells their devices apart. */
export const describeDevice = ({ userAgent, deviceMetadata }: Pick<SessionDevice, "userAgent" | "deviceMetadata">) => {
  const label = deviceMetadataLabel(deviceMetadata);
  return {
    name: label ?? describeUserAgent(userAgent),
    detail: label ? readText(deviceMetadata, "device", "type") : "Le modèle exact est masqué par ce navigateur.",
    software: nameWithVersion(deviceMetadata, "browser", "Navigateur non identifié"),
    platform: nameWithVersion(deviceMetadata, "platform", "Système non identifié"),
    language: readText(deviceMetadata, "locale", "language") ?? "Langue inconnue",
    timeZone: readText(deviceMetadata, "locale", "timeZone") ?? "Fuseau inconnu",
  };
};
