import type { ReactNode } from "react";
import { isPlaceholder } from "../table/isPlaceholder";

export type CardField = {
  /** Unique in its card. */
  label: string;
  value: ReactNode;
};

/** Labelled values: two side by side where they fit; in a compact card one small line, without the empty ones. */
export const CardFields = ({ fields, className = "" }: { fields: readonly CardField[]; className?: string }) =>
  fields.length > 0 && (
    <dl
      className={`flex min-w-0 flex-wrap content-start gap-x-6 gap-y-2 compact:block compact:text-sm/4.5 ${className}`}
    >
      {fields.map(({ label, value }) => (
        <div
          key={label}
          className={`min-w-0 max-w-max grow basis-32 compact:*:inline ${isPlaceholder(value) ? "compact:hidden" : "compact:mr-2 compact:inline"}`}
        >
          <dt className="text-muted text-sm/4.5 compact:mr-1 compact:inline-block!">{label}</dt>
          <dd className="wrap-anywhere">{value}</dd>
        </div>
      ))}
    </dl>
  );
