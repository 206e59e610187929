import type { ReactNode } from "react";

type DetailListProps = { details: readonly (readonly [label: string, value: ReactNode])[] };

/** Labels with their values, side by side where there is room. */
export const DetailList = ({ details }: DetailListProps) => (
  <dl className="grid grid-cols-[repeat(auto-fit,minmax(150px,1fr))] gap-4">
    {details.map(([label, value], index) => (
      <div key={index}>
        <dt className="wrap-anywhere text-muted text-sm">{label}</dt>
        <dd className="wrap-anywhere">{value}</dd>
      </div>
    ))}
  </dl>
);
