import type { ComponentProps, ReactNode } from "react";
import { Image } from "@/core/navigation/Image";
import { WorkspaceLink } from "@/core/navigation/WorkspaceLink";
import { pressToOpen } from "../buttons/pressToOpen";
import { type CardField, CardFields } from "./CardFields";
import { type CardActions, CardFooter } from "./CardFooter";
import { CardMetric, type CardMetricProps } from "./CardMetric";
import { CardStatus, type CardStatusProps } from "./CardStatus";

export type GeneralCardProps = CardStatusProps &
  CardActions & {
    variant?: "default";
    image?: ComponentProps<typeof Image>["src"];
    imageAlt?: string;
    media?: ReactNode;
    /** A picture over the whole width, or the page of a document; by default a small picture beside the title. */
    mediaVariant?: "default" | "cover" | "document";
    eyebrow: ReactNode;
    title: ReactNode;
    /** The record is archived, disconnected or otherwise out of use. */
    muted?: boolean;
    fields: readonly CardField[];
    metric?: CardMetricProps;
    /** Makes the whole card open the record. */
    onOpen?: () => void;
    /** Makes the title a link to the record; the card itself then does nothing. */
    href?: string;
  };

/** A card alone in its row is as wide as the page: its picture must not fill the screen. */
const coverShapes = { cover: "aspect-video max-h-80", document: "aspect-[210/297] max-h-112" };

export const GeneralCard = ({
  image,
  imageAlt = "",
  media,
  mediaVariant = "default",
  eyebrow,
  title,
  muted = false,
  fields,
  metric,
  onOpen,
  href,
  ...rest
}: GeneralCardProps) => {
  const opening = !href && onOpen && pressToOpen(onOpen);
  const isCover = mediaVariant === "cover";
  const hasCover = mediaVariant !== "default";
  const picture = image && <Image src={image} alt={imageAlt} width={isCover ? 1200 : 120} />;
  return (
    <article
      {...opening}
      className={`relative flex flex-col gap-4 overflow-clip rounded-card border border-line p-4 transition-transform ${muted ? "bg-canvas text-muted" : "bg-surface"} ${opening ? "cursor-pointer" : ""} ${opening || href ? "hover:-translate-y-0.5" : ""}`}
    >
      {hasCover && (picture || media) && (
        <div
          className={`-mx-4 -mt-4 min-h-0 shrink-0 overflow-clip border-line border-b bg-canvas *:w-full [&>img]:h-full [&>img]:object-cover ${coverShapes[mediaVariant]}`}
        >
          {picture}
          {media}
        </div>
      )}
      <header className="flex items-start gap-3">
        {!hasCover && picture && <span className="size-12 shrink-0 *:size-full">{picture}</span>}
        {!hasCover && media}
        <div className="min-w-0 flex-1">
          <span className="block text-muted text-sm">{eyebrow}</span>
          <strong className="wrap-anywhere font-semibold text-lg">
            {href ? (
              <WorkspaceLink href={href} className={isCover ? "after:absolute after:inset-0" : "hover:underline"}>
                {title}
              </WorkspaceLink>
            ) : (
              title
            )}
          </strong>
        </div>
        <CardStatus {...rest} />
      </header>
      <div className={metric && "grid grid-cols-[minmax(0,1fr)_165px] gap-4"}>
        <CardFields fields={fields} />
        {metric && <CardMetric {...metric} />}
      </div>
      <CardFooter
        {...rest}
        secondaryAction={rest.secondaryAction && { ...rest.secondaryAction, className: "btn-blanc" }}
      />
    </article>
  );
};
