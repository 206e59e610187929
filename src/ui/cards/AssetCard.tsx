import type { ReactNode } from "react";
import { type CardField, CardFields } from "./CardFields";
import { type CardActions, CardFooter } from "./CardFooter";

export type AssetCardProps = CardActions & {
  variant: "asset";
  eyebrow: ReactNode;
  media?: ReactNode;
  title: ReactNode;
  subtitle?: ReactNode;
  status?: ReactNode;
  /** Three figures that say how the asset is doing. */
  metrics: readonly { icon?: ReactNode; label: string; value: ReactNode }[];
  fields?: readonly CardField[];
  footerNote?: ReactNode;
};

export const AssetCard = ({
  eyebrow,
  media,
  title,
  subtitle,
  status,
  metrics,
  fields = [],
  footerNote,
  ...actions
}: AssetCardProps) => (
  <article className="card flex flex-col gap-4">
    <header className="flex items-start gap-3">
      <div className="min-w-0 flex-1">
        <span className="block text-muted text-sm">{eyebrow}</span>
        <h3 className="wrap-anywhere font-semibold text-lg">{title}</h3>
        {subtitle && <p className="wrap-anywhere text-muted text-sm">{subtitle}</p>}
      </div>
      {status}
      {media}
    </header>
    {metrics.length > 0 && (
      <dl className="grid grid-cols-[repeat(3,minmax(0,auto))] gap-3 border-line border-y py-3">
        {metrics.map(({ icon, label, value }) => (
          <div key={label} className="min-w-0">
            <dt className="flex items-center gap-1 text-muted text-sm">
              {icon}
              {label}
            </dt>
            <dd className="wrap-anywhere font-semibold">{value}</dd>
          </div>
        ))}
      </dl>
    )}
    <CardFields fields={fields} />
    {footerNote && <p className="mt-auto text-muted text-sm">{footerNote}</p>}
    <CardFooter {...actions} />
  </article>
);
