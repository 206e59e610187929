import type { JsonValue } from "@/core/records/json";
import { isPlainObject } from "@/core/values/isPlainObject";
import { wordOf } from "@/core/values/words";
import { formatDate } from "@/ui/format";
import { readCvItem } from "./readCvItem";
import { snapshotWords } from "./snapshotWords";

/** How a frozen document is shown. Its texts are never markup. `rest` counts the parts that are left out. */
export type Snapshot =
  | { kind: "text"; text: string }
  | { kind: "picture"; url: string }
  | { kind: "item"; title: string; facts: string; details: Snapshot | null }
  | { kind: "list"; items: (Snapshot | null)[]; rest: number }
  | { kind: "details"; details: (readonly [label: string, value: Snapshot | null])[]; rest: number };

/** A candidate may send lists of any length, in one another, and the decision stands below them. */
const mostParts = 100;
const mostValues = 2000;

/** Null where there is nothing to show. `room` is what the page can still draw. */
export const readSnapshot = (value: JsonValue, room = { left: mostValues }): Snapshot | null => {
  if (value === null || value === "") return null;
  room.left -= 1;
  if (Array.isArray(value)) {
    const items = readParts(value, (item) => readListed(item, room), room);
    return { kind: "list", items, rest: value.length - items.length };
  }
  if (typeof value === "object") {
    const filled = Object.entries(value).filter(([, part]) => part !== null && part !== "");
    const details = readParts(filled, ([key, part]) => [labelOf(key), readSnapshot(part, room)] as const, room);
    return { kind: "details", details, rest: filled.length - details.length };
  }
  if (typeof value === "string" && /^data:image\/(png|jpeg|webp);base64,/.test(value))
    return { kind: "picture", url: value };
  if (typeof value === "boolean") return { kind: "text", text: value ? "Oui" : "Non" };
  const text = String(value);
  return { kind: "text", text: /^\d{4}-\d\d-\d\d$/.test(text) ? formatDate(text) : text };
};

const readListed = (value: JsonValue, room: { left: number }): Snapshot | null => {
  const item = isPlainObject(value) && readCvItem(value);
  if (!item) return readSnapshot(value, room);
  const { title, facts, rest } = item;
  const details = Object.keys(rest).length > 0 ? readSnapshot(rest, room) : null;
  if (!details) room.left -= 1;
  return facts || details ? { kind: "item", title, facts, details } : { kind: "text", text: title };
};

const readParts = <Part, Shown>(parts: Part[], read: (part: Part) => Shown, room: { left: number }) => {
  const shown: Shown[] = [];
  for (const part of parts.slice(0, mostParts)) if (room.left > 0) shown.push(read(part));
  return shown;
};

/** A field without a word of its own, "custom_autreNom" say, reads "Custom autre Nom". */
const labelOf = (key: string) => {
  const known = wordOf(snapshotWords, key);
  if (known !== key) return known;
  const words = key.replaceAll("_", " ").replace(/([a-z])([A-Z])/g, "$1 $2");
  return words.charAt(0).toUpperCase() + words.slice(1);
};
