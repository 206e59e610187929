/*
 * Draws a frozen document whose shape is not known beforehand. `readSnapshot` first turns the JSON
 * into a tree of parts, then `SnapshotPart` walks that tree, calling itself for what an item, a
 * list or a details block holds. Texts are drawn as React text, so markup in them shows as plain
 * characters. Where a list or block was cut, `Rest` ends it with the number left out.
 */
import { memo } from "react";
import { Image } from "@/core/navigation/Image";
import type { JsonValue } from "@/core/records/json";
import { formatNumber } from "@/ui/format";
import { readSnapshot, type Snapshot } from "./readSnapshot";

/** A frozen document, whatever its shape. It stays as it is while a decision is typed below it. */
export const RhSnapshotView = memo(({ value }: { value: JsonValue }) => <SnapshotPart part={readSnapshot(value)} />);

/** Short enough to stand with others on a line: a skill, a language. */
const isWord = (part: Snapshot | null) => part?.kind === "text" && part.text.length <= 40;

const SnapshotPart = ({ part }: { part: Snapshot | null }) => {
  switch (part?.kind) {
    case "picture":
      return <Image src={part.url} alt="Image transmise" className="max-h-40 max-w-40 rounded-control" />;
    case "text":
      return <span className="wrap-anywhere whitespace-pre-line">{part.text}</span>;
    case "item":
      return (
        <div className="wrap-anywhere flex flex-col gap-1">
          <p>
            <strong className="mr-2 font-semibold">{part.title}</strong>
            <span className="text-muted">{part.facts}</span>
          </p>
          <SnapshotPart part={part.details} />
        </div>
      );
    case "list":
      // A single long text, nested part or null is enough to turn the whole list into bullets.
      // "Vente" and "Caisse" read "Vente, Caisse" on one line, but a 41-character text beside them
      // gives one bullet per entry.
      if (part.items.every(isWord)) {
        return (
          <ul>
            {part.items.map((item, index) => (
              <li key={index} className="inline not-last:after:content-[',_']">
                <SnapshotPart part={item} />
              </li>
            ))}
            <Rest as="li" count={part.rest} />
          </ul>
        );
      }
      return (
        <ul className="flex list-disc flex-col gap-2 pl-5">
          {part.items.map((item, index) => (
            <li key={index}>
              <SnapshotPart part={item} />
            </li>
          ))}
          <Rest as="li" count={part.rest} />
        </ul>
      );
    case "details":
      // Nested lists and blocks take a full row, while other values may stand side by side.
      return (
        <dl className="flex flex-wrap gap-x-6 gap-y-3">
          {part.details.map(([label, detail]) => (
            <div
              key={label}
              className={detail?.kind === "list" || detail?.kind === "details" ? "basis-full" : "max-w-prose"}
            >
              <dt className="text-muted text-sm">{label}</dt>
              <dd>
                <SnapshotPart part={detail} />
              </dd>
            </div>
          ))}
          <Rest as="dd" count={part.rest} />
        </dl>
      );
    default:
      return null;
  }
};

/**
 * The tag follows the parent, `li` in a list and `dd` in a `dl`, to keep the HTML valid. Comparing
 * with 0 gives `false`, which React does not draw, whereas a bare `count &&` would print "0".
 */
const Rest = ({ as: Tag, count }: { as: "li" | "dd"; count: number }) =>
  count > 0 && <Tag className="text-muted">et {formatNumber(count)} de plus</Tag>;
