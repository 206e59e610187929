import type { ReactNode } from "react";
import { describeActions } from "../buttons/describeActions";
import { type CardField, CardFields } from "./CardFields";

export type ContactCardProps = {
  variant: "contact";
  /** A picture or initials, in a square of 52 px; 40 in a compact card. */
  avatar: ReactNode;
  title: ReactNode;
  subtitle?: ReactNode;
  badges?: ReactNode;
  /** Ways to reach the person, one a line. */
  details?: readonly ReactNode[];
  fields: readonly CardField[];
  /** In a compact card they stand in the top corner, where there is room for icons only. */
  actions?: ReactNode;
};

export const ContactCard = ({ avatar, title, subtitle, badges, details = [], fields, actions }: ContactCardProps) => (
  <article
    ref={(element) => describeActions(element)}
    className="card relative flex flex-col compact:gap-0.5 gap-4 compact:px-3 compact:py-1.5"
  >
    <header className="flex items-center gap-3 compact:gap-2">
      <div className="grid size-13 compact:size-10 shrink-0 place-items-center overflow-clip rounded-control bg-accent-soft font-semibold text-accent text-lg">
        {avatar}
      </div>
      <div className="flex min-w-0 flex-1 flex-wrap items-center gap-x-2 gap-y-0.5">
        <h3
          data-record-name
          className={`wrap-anywhere basis-full font-semibold text-lg compact:text-base/5 ${actions ? "compact:pr-17" : ""}`}
        >
          {title}
        </h3>
        {subtitle && (
          <p className="truncate text-muted text-sm compact:order-last compact:min-w-0 compact:flex-1">{subtitle}</p>
        )}
        {badges && <div className="flex flex-wrap gap-1">{badges}</div>}
      </div>
    </header>
    {details.length > 0 && (
      <ul className="flex flex-col gap-x-3 gap-y-1 compact:flex-row compact:text-sm">
        {details.map((detail, index) => (
          // In a compact card, a telephone number has the height of a finger without the room for it.
          <li
            key={index}
            className="compact:has-[a]:-my-3 max-w-full truncate *:block *:truncate last:shrink-0 compact:*:py-3"
          >
            {detail}
          </li>
        ))}
      </ul>
    )}
    <CardFields fields={fields} />
    {actions && (
      <div className="mt-auto flex flex-wrap gap-2 compact:absolute compact:top-0 compact:right-0 compact:gap-0 compact:*:border-0 compact:*:bg-transparent compact:*:px-2.5">
        {actions}
      </div>
    )}
  </article>
);
