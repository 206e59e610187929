import type { ReactNode } from "react";

export type CardField = {
  /** Each label stands once in a card. */
  label: string;
  value: ReactNode;
};

/** Labelled values, two beside each other where they fit. */
export const CardFields = ({ fields }: { fields: readonly CardField[] }) =>
  fields.length > 0 && (
    <dl className="grid grid-cols-[repeat(auto-fit,minmax(130px,1fr))] content-start gap-x-4 gap-y-3">
      {fields.map(({ label, value }) => (
        <div key={label} className="min-w-0">
          <dt className="text-muted text-sm">{label}</dt>
          <dd className="wrap-anywhere">{value}</dd>
        </div>
      ))}
    </dl>
  );
