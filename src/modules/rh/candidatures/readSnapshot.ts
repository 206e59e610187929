import type { JsonValue } from "@/core/records/checks";
import { wordOf } from "@/core/values/words";
import { formatDate } from "@/ui/format";
import { snapshotWords } from "./snapshotWords";

/** How a part of a frozen document is shown. Its texts are never markup. */
export type Snapshot =
  | { kind: "text"; text: string }
  | { kind: "picture"; url: string }
  | { kind: "list"; items: JsonValue[] }
  | { kind: "details"; details: [label: string, value: JsonValue][] };

/** Null where there is nothing to show. */
export const readSnapshot = (value: JsonValue): Snapshot | null => {
  if (value === null || value === "") return null;
  if (Array.isArray(value)) return { kind: "list", items: value };
  if (typeof value === "object")
    return {
      kind: "details",
      details: Object.entries(value)
        .filter(([, part]) => part !== null && part !== "")
        .map(([key, part]) => [labelOf(key), part]),
    };
  if (typeof value === "string" && /^data:image\/(png|jpeg|webp);base64,/.test(value))
    return { kind: "picture", url: value };
  if (typeof value === "boolean") return { kind: "text", text: value ? "Oui" : "Non" };
  const text = String(value);
  return { kind: "text", text: /^\d{4}-\d\d-\d\d$/.test(text) ? formatDate(text) : text };
};

/** A field without a word of its own, "custom_autreNom" say, reads "Custom autre Nom". */
const labelOf = (key: string) => {
  const known = wordOf(snapshotWords, key);
  if (known !== key) return known;
  const words = key.replaceAll("_", " ").replace(/([a-z])([A-Z])/g, "$1 $2");
  return words.charAt(0).toUpperCase() + words.slice(1);
};
