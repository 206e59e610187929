import type { ReactNode } from "react";
import { isPlaceholder } from "../table/isPlaceholder";

export type CardField = {
  /** Unique in its card. */
  label: string;
  value: ReactNode;
  /** Keeps a line of its own, also in a compact card: for a sentence. */
  fullWidth?: boolean;
  /** The value only says that there is none, as "Aucun" does: a compact card leaves it out. */
  isBlank?: boolean;
};

/** A count, or a value that is short with its label, wraps together with it. */
const isShort = ({ label, value }: CardField) =>
  typeof value === "string" && (value.length <= 5 || label.length + value.length <= 20);

const compactLook = (field: CardField) => {
  const { value, fullWidth, isBlank } = field;
  if (isBlank || isPlaceholder(value)) return "compact:hidden";
  if (fullWidth) return "compact:mt-1";
  return `compact:mr-2 ${isShort(field) ? "compact:inline-block" : "compact:inline"}`;
};

/**
 * Labelled values in columns, which stand at the same place on every card of a list; in a compact card one small line,
 * without the empty ones.
 */
export const CardFields = ({ fields, className = "" }: { fields: readonly CardField[]; className?: string }) =>
  fields.length > 0 && (
    <dl
      className={`grid min-w-0 grid-cols-[repeat(auto-fill,minmax(max(8rem,20%),1fr))] content-start gap-x-4 gap-y-2 compact:block compact:text-sm/4.5 ${className}`}
    >
      {fields.map((field) => (
        <div
          key={field.label}
          className={`min-w-0 only:col-span-full ${field.fullWidth ? "col-span-full" : "compact:*:inline"} ${compactLook(field)}`}
        >
          <dt className={`text-muted text-sm/4.5 ${field.fullWidth ? "" : "compact:mr-1 compact:inline-block!"}`}>
            {field.label}
          </dt>
          <dd className="wrap-anywhere">{field.value}</dd>
        </div>
      ))}
    </dl>
  );
