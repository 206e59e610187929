import { isPlainObject } from "@/core/values/isPlainObject";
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

/** The device's model after its manufacturer, whose name some models begin with; null where the browser hides it. */
const readModel = (metadata: SessionDevice["deviceMetadata"]) => {
  const model = readText(metadata, "device", "model");
  const manufacturer = readText(metadata, "device", "manufacturer") ?? "";
  if (model === null || model.toLowerCase().startsWith(manufacturer.toLowerCase())) return model;
  return `${manufacturer} ${model}`;
};

const nameWithVersion = (metadata: SessionDevice["deviceMetadata"], part: "browser" | "platform", unknown: string) => {
  const name = readText(metadata, part, "name");
  return name === null ? unknown : [name, readText(metadata, part, "version")].filter(Boolean).join(" ");
};

/** The texts by which a person tells their devices apart. */
export const describeDevice = ({ userAgent, deviceMetadata }: Pick<SessionDevice, "userAgent" | "deviceMetadata">) => {
  const model = readModel(deviceMetadata);
  const type = typeLabels[readText(deviceMetadata, "device", "type") ?? ""] ?? null;
  return {
    name: model ?? type ?? describeUserAgent(userAgent),
    detail: model ? type : "Le modèle exact est masqué par ce navigateur.",
    software: nameWithVersion(deviceMetadata, "browser", "Navigateur non identifié"),
    platform: nameWithVersion(deviceMetadata, "platform", "Système non identifié"),
    language: readText(deviceMetadata, "locale", "language") ?? "Langue inconnue",
    timeZone: readText(deviceMetadata, "locale", "timeZone") ?? "Fuseau inconnu",
  };
};
