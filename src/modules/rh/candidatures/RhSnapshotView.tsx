import { Image } from "@/core/navigation/Image";
import type { JsonValue } from "@/core/records/checks";
import { formatNumber } from "@/ui/format";
import { readSnapshot } from "./readSnapshot";

/** A candidate may send a list of any length, and the decision stands below it. */
const mostShown = 100;

/** A frozen document, whatever its shape. */
export const RhSnapshotView = ({ value }: { value: JsonValue }) => {
  const snapshot = readSnapshot(value);
  switch (snapshot?.kind) {
    case "picture":
      return <Image src={snapshot.url} alt="Image transmise" className="max-h-40 max-w-40 rounded-control" />;
    case "text":
      return <span className="wrap-anywhere whitespace-pre-line">{snapshot.text}</span>;
    case "list":
      return (
        <ul className="flex list-disc flex-col gap-2 pl-5">
          {snapshot.items.slice(0, mostShown).map((item, index) => (
            <li key={index}>
              <RhSnapshotView value={item} />
            </li>
          ))}
          <Rest as="li" count={snapshot.items.length - mostShown} />
        </ul>
      );
    case "details":
      return (
        <dl className="flex flex-wrap gap-x-6 gap-y-3">
          {snapshot.details.slice(0, mostShown).map(([label, part]) => (
            <div key={label} className={typeof part === "object" ? "basis-full" : "max-w-prose"}>
              <dt className="text-muted text-sm">{label}</dt>
              <dd>
                <RhSnapshotView value={part} />
              </dd>
            </div>
          ))}
          <Rest as="dd" count={snapshot.details.length - mostShown} />
        </dl>
      );
    default:
      return null;
  }
};

const Rest = ({ as: Tag, count }: { as: "li" | "dd"; count: number }) =>
  count > 0 && <Tag className="text-muted">et {formatNumber(count)} de plus</Tag>;
