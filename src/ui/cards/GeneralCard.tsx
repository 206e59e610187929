import type { ComponentProps, ReactNode } from "react";
import { Image } from "@/core/navigation/Image";
import { WorkspaceLink } from "@/core/navigation/WorkspaceLink";
import type { Tone } from "@/core/values/words";
import { describeActions } from "../buttons/describeActions";
import { openOnClick } from "../buttons/openOnClick";
import { StatusBadge } from "../feedback/StatusBadge";
import { type CardField, CardFields } from "./CardFields";
import { type CardActions, CardFooter } from "./CardFooter";
import { CardMenu } from "./CardMenu";
import { CardMetric, type CardMetricProps } from "./CardMetric";

export type GeneralCardProps = CardActions & {
  variant?: "default";
  image?: ComponentProps<typeof Image>["src"];
  imageAlt?: string;
  media?: ReactNode;
  /** A picture over the whole width, or the page of a document; by default a small picture beside the title. */
  mediaVariant?: "default" | "cover" | "document";
  eyebrow: ReactNode;
  title: ReactNode;
  statusLabel?: string;
  statusTone?: Tone;
  /** Replaces the badge that `statusLabel` gives. */
  statusNode?: ReactNode;
  /** The record is archived, disconnected or otherwise out of use. */
  muted?: boolean;
  fields: readonly CardField[];
  metric?: CardMetricProps;
  /** As a rule a `MenuModal`. */
  menu?: ReactNode;
  /** Makes the title a button, and a click anywhere on the card open the record. */
  onOpen?: () => void;
  /** Makes the title a link to the record; the card itself then does nothing. */
  href?: string;
};

/** Limited in size, since a card alone in its row is as wide as the page. */
const bannerShapes = {
  cover: "aspect-video max-h-80 w-full compact:max-h-24",
  document: "mx-auto aspect-[210/297] w-full max-w-79 bg-surface outline outline-line compact:max-w-48",
};

export const GeneralCard = ({
  image,
  imageAlt = "",
  media,
  mediaVariant = "default",
  eyebrow,
  title,
  statusLabel,
  statusTone = "neutral",
  statusNode,
  muted = false,
  fields,
  metric,
  primaryAction,
  secondaryAction,
  menu,
  onOpen,
  href,
}: GeneralCardProps) => {
  const open = href ? undefined : onOpen;
  const isCover = mediaVariant === "cover";
  const hasBanner = mediaVariant !== "default";
  const picture = image && <Image src={image} alt={imageAlt} width={isCover ? 1200 : 120} />;
  const badge = statusNode || (statusLabel?.trim() && <StatusBadge tone={statusTone}>{statusLabel}</StatusBadge>);

  return (
    <article
      ref={(element) => describeActions(element)}
      {...(open && openOnClick(open))}
      data-muted={muted || undefined}
      className={`relative flex break-inside-avoid flex-col overflow-clip rounded-card border border-line transition-transform ${muted ? "bg-canvas text-muted" : "bg-surface"} ${mediaVariant === "document" ? "text-sm" : ""} ${open ? "cursor-pointer" : ""} ${open || href ? "hover:-translate-y-0.5" : ""}`}
    >
      {hasBanner && (picture || media) && (
        <div className="border-line border-b bg-canvas">
          <div
            className={`min-h-0 overflow-clip *:w-full [&>img]:h-full [&>img]:object-cover ${bannerShapes[mediaVariant]}`}
          >
            {picture}
            {media}
          </div>
        </div>
      )}
      <div className="grid flex-1 grid-cols-[minmax(0,1fr)_auto_auto] grid-rows-[auto_1fr] gap-y-3 p-4 compact:gap-y-1.5 compact:px-3 compact:py-2.5">
        <header className="col-span-2 col-start-1 row-start-1 flex items-start gap-3 compact:col-span-1 compact:col-start-1">
          {!hasBanner && picture && (
            <span className="size-11 shrink-0 *:size-full *:object-contain in-data-muted:opacity-60 in-data-muted:grayscale compact:mt-0.5 compact:size-10">
              {picture}
            </span>
          )}
          {!hasBanner && media}
          {/* The badge stands under the title; in a compact card it shares the first line. */}
          <div className="flex min-w-0 flex-1 flex-wrap items-center gap-x-2">
            <span
              className={`wrap-anywhere text-muted text-sm not-compact:basis-full ${badge ? "compact:max-w-max compact:flex-1 compact:truncate" : "basis-full"}`}
            >
              {eyebrow}
            </span>
            <strong
              data-record-name
              className="wrap-anywhere basis-full font-semibold text-lg compact:order-1 compact:text-base"
            >
              <CardTitle href={href} coversCard={isCover} onOpen={open}>
                {title}
              </CardTitle>
            </strong>
            {badge}
          </div>
        </header>
        {menu && <CardMenu>{menu}</CardMenu>}
        {metric && <CardMetric {...metric} />}
        {/* Compact, short fields and the buttons share a line; otherwise each has its row of the grid. */}
        <div className="col-span-full contents flex-wrap items-center gap-x-3 gap-y-1.5 empty:hidden compact:not-empty:flex">
          <CardFields
            fields={fields}
            className={`row-start-2 grow ${fields.some(({ fullWidth }) => fullWidth) ? "basis-full" : "basis-44"} ${metric ? "" : "col-span-full"}`}
          />
          <CardFooter
            primaryAction={primaryAction}
            secondaryAction={secondaryAction && { ...secondaryAction, className: undefined }}
          />
        </div>
      </div>
    </article>
  );
};

type CardTitleProps = { href?: string; coversCard: boolean; onOpen?: () => void; children: ReactNode };

const CardTitle = ({ href, coversCard, onOpen, children }: CardTitleProps) => {
  if (href) {
    return (
      <WorkspaceLink href={href} className={coversCard ? "after:absolute after:inset-0" : "hover:underline"}>
        {children}
      </WorkspaceLink>
    );
  }
  if (!onOpen) return children;
  return (
    <button type="button" className="block rounded-xs text-left" onClick={onOpen}>
      {children}
    </button>
  );
};
