import type { ReactNode } from "react";
import { type CardField, CardFields } from "./CardFields";
import { type CardActions, CardFooter } from "./CardFooter";
import { CardMenu } from "./CardHeaderParts";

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
  /** As a rule a `MenuModal`. */
  menu?: ReactNode;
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
  menu,
  ...actions
}: AssetCardProps) => (
  <article className="card flex flex-col gap-4 compact:gap-1.5 compact:p-3">
    <header className="grid grid-cols-[auto_1fr_auto] items-start gap-y-1 compact:gap-y-0">
      <p className="wrap-anywhere col-span-2 text-muted text-sm">{eyebrow}</p>
      {menu && (
        <div className="col-start-3 row-start-1 h-0">
          <CardMenu>{menu}</CardMenu>
        </div>
      )}
      {media && <div className="mt-1 mr-3 flex">{media}</div>}
      <div className="col-start-2 min-w-0 pt-1 col-end-4">
        <h3 className="wrap-anywhere pr-7 font-semibold text-lg compact:text-base">{title}</h3>
        <div className="flex flex-wrap items-center gap-x-2">
          {status}
          {subtitle && <p className="wrap-anywhere text-muted text-sm/4.5">{subtitle}</p>}
        </div>
      </div>
    </header>
    {metrics.length > 0 && (
      <dl className="grid grid-cols-[repeat(3,minmax(0,auto))] gap-3 border-line border-y py-3 compact:border-0 compact:py-0">
        {metrics.map(({ icon, label, value }) => (
          <div key={label} className="min-w-0">
            <dt className="flex items-center gap-1 text-muted text-sm compact:text-sm/4">
              {icon}
              {label}
            </dt>
            <dd className="wrap-anywhere font-semibold">{value}</dd>
          </div>
        ))}
      </dl>
    )}
    <CardFields fields={fields} />
    <div className="mt-auto flex flex-wrap items-center gap-x-3 gap-y-2 empty:hidden">
      {footerNote && (
        <p className="basis-full text-muted text-sm compact:flex-1 compact:basis-24 compact:text-sm/4">{footerNote}</p>
      )}
      <CardFooter {...actions} />
    </div>
  </article>
);
