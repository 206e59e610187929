import type { ReactNode } from "react";
import { describeActions } from "../buttons/describeActions";
import { openOnClick } from "../buttons/openOnClick";
import { type CardField, CardFields } from "./CardFields";
import { type CardActions, CardFooter } from "./CardFooter";
import { CardMenu } from "./CardMenu";

export type AssetCardProps = CardActions & {
  variant: "asset";
  eyebrow: ReactNode;
  media?: ReactNode;
  title: ReactNode;
  subtitle?: ReactNode;
  status?: ReactNode;
  /** Three figures that say how the asset is doing. A compact card leaves out the label of one that explains itself. */
  metrics: readonly { icon?: ReactNode; label: string; value: ReactNode; explainsItself?: boolean }[];
  fields?: readonly CardField[];
  footerNote?: ReactNode;
  /** As a rule a `MenuModal`. */
  menu?: ReactNode;
  /** Makes the title a button, and a click anywhere on the card open the record. */
  onOpen: () => void;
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
  onOpen,
  ...actions
}: AssetCardProps) => (
  <article
    ref={(element) => describeActions(element)}
    {...openOnClick(onOpen)}
    className="card flex cursor-pointer flex-col gap-4 compact:gap-0.5 compact:px-3 compact:py-2"
  >
    <header className="grid grid-cols-[auto_1fr_auto] items-start gap-y-1 compact:gap-y-0">
      <p className="wrap-anywhere col-span-2 text-muted text-sm">{eyebrow}</p>
      {menu && (
        <div className="col-start-3 row-start-1 h-0">
          <CardMenu>{menu}</CardMenu>
        </div>
      )}
      {media && <div className="mt-1 mr-3 flex compact:mt-0.5 compact:[&>button>*]:size-10!">{media}</div>}
      <div className="col-start-2 min-w-0 pt-1 col-end-4 compact:pt-0">
        <h3 data-record-name className="wrap-anywhere pr-7 font-semibold text-lg compact:text-base/5">
          <button type="button" className="text-left" onClick={onOpen}>
            {title}
          </button>
        </h3>
        <div className="flex not-compact:flex-col compact:flex-wrap compact:items-center gap-x-2">
          {status}
          {subtitle && <p className="wrap-anywhere text-muted text-sm/4.5 compact:line-clamp-2">{subtitle}</p>}
        </div>
      </div>
    </header>
    {metrics.length > 0 && (
      <dl className="grid grid-cols-[3fr_4fr_2fr] gap-3 border-line border-y py-3 compact:flex compact:flex-wrap compact:gap-y-0 compact:border-0 compact:py-0 compact:text-sm/4.5">
        {metrics.map(({ icon, label, value, explainsItself }) => (
          <div key={label} className="min-w-0 compact:flex compact:gap-1">
            <dt
              className={`flex items-center gap-1 text-muted text-sm compact:text-sm/4.5 ${explainsItself ? "compact:sr-only" : ""}`}
            >
              {icon}
              {label}
            </dt>
            <dd className="wrap-anywhere font-semibold">{value}</dd>
          </div>
        ))}
      </dl>
    )}
    <CardFields fields={fields} />
    {/* A compact card opens at a press, and its menu has the other actions. */}
    <div className="mt-auto flex flex-wrap items-center gap-x-3 gap-y-2 empty:hidden compact:hidden">
      {footerNote && <p className="basis-full text-muted text-sm">{footerNote}</p>}
      <CardFooter {...actions} />
    </div>
  </article>
);
