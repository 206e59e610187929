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

/** Labelled values: two side by side where they fit; in a compact card one small line, without the empty ones. */
export const CardFields = ({ fields, className = "" }: { fields: readonly CardField[]; className?: string }) =>
  fields.length > 0 && (
    <dl
      className={`flex min-w-0 flex-wrap content-start gap-x-6 gap-y-2 compact:block compact:text-sm/4.5 ${className}`}
    >
      {fields.map((field) => (
        <div
          key={field.label}
          className={`min-w-0 compact:*:inline ${field.fullWidth ? "basis-full" : "max-w-max grow basis-32"} ${compactLook(field)}`}
        >
          <dt className="text-muted text-sm/4.5 compact:mr-1 compact:inline-block!">{field.label}</dt>
          <dd className="wrap-anywhere">{field.value}</dd>
        </div>
      ))}
    </dl>
  );
