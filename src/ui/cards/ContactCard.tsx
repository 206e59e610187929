import type { ReactNode } from "react";
import { StatusBadge } from "../feedback/StatusBadge";
import { type CardField, CardFields } from "./CardFields";

const badgeTones = { neutral: "neutral", blue: "info", orange: "warning", green: "good", purple: "accent" } as const;

export type ContactCardProps = {
  variant: "contact";
  /** A picture or initials, in a square of 52 px. */
  avatar: ReactNode;
  title: ReactNode;
  subtitle?: ReactNode;
  badges?: readonly { label: string; tone?: keyof typeof badgeTones }[];
  /** Ways to reach the person, one a line. */
  details?: readonly ReactNode[];
  fields: readonly CardField[];
  actions?: ReactNode;
};

export const ContactCard = ({
  avatar,
  title,
  subtitle,
  badges = [],
  details = [],
  fields,
  actions,
}: ContactCardProps) => (
  <article className="card flex flex-col gap-4 compact:gap-2 compact:p-3">
    <header className="flex items-center gap-3">
      <div className="grid size-13 shrink-0 place-items-center overflow-clip rounded-control bg-accent-soft font-semibold text-accent text-lg">
        {avatar}
      </div>
      <div className="min-w-0">
        <h3 className="truncate font-semibold text-lg compact:text-base">{title}</h3>
        {subtitle && <p className="truncate text-muted text-sm">{subtitle}</p>}
      </div>
    </header>
    {badges.length > 0 && (
      <ul className="flex flex-wrap gap-2">
        {badges.map(({ label, tone = "neutral" }) => (
          <li key={label} className="capitalize">
            <StatusBadge tone={badgeTones[tone]}>{label}</StatusBadge>
          </li>
        ))}
      </ul>
    )}
    {details.length > 0 && (
      <ul className="flex flex-col gap-x-3 gap-y-1 compact:flex-row compact:flex-wrap compact:text-sm">
        {details.map((detail, index) => (
          <li key={index} className="max-w-full truncate">
            {detail}
          </li>
        ))}
      </ul>
    )}
    <CardFields fields={fields} />
    {actions && <div className="mt-auto flex flex-wrap gap-2">{actions}</div>}
  </article>
);
