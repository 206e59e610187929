import { WorkspaceLink } from "@/core/navigation/WorkspaceLink";
import { StatusBadge } from "@/ui/feedback/StatusBadge";
import type { CatalogueItem, TmdbCandidate } from "../records/catalogue";
import { CatalogueImage } from "./CatalogueImage";
import { describeWork } from "./describeWork";

type CanonicalCatalogueCardProps = {
  item: CatalogueItem | TmdbCandidate;
  /** Whether the workspace, or the reader's library, holds the work. */
  availableInSpace: boolean;
  /** A row with a small picture, for search results; a poster with its texts below by default. */
  inline?: boolean;
  /** The work's page. */
  href?: string;
  /** For a card that does something else than lead to a page. */
  onOpen?: () => void;
  disabled?: boolean;
};

/** A work, of the catalogue or of the film database. */
export const CanonicalCatalogueCard = ({
  item,
  availableInSpace,
  inline = false,
  href,
  onOpen,
  disabled = false,
}: CanonicalCatalogueCardProps) => {
  const { title, otherTitle, year, kind, synopsis, imageUrl, imageSource, enrichmentState } = describeWork(item);
  const enrichment = enrichmentState && enrichments[enrichmentState];
  const presence = (
    <StatusBadge tone={availableInSpace ? "good" : "neutral"}>
      {availableInSpace ? "Présent" : "Non disponible"}
    </StatusBadge>
  );
  return (
    <article
      aria-busy={disabled || undefined}
      className={`relative overflow-clip rounded-card border border-line bg-surface ${inline ? "flex gap-3 p-2" : "flex flex-col"} ${disabled ? "opacity-60" : "transition-transform hover:-translate-y-0.5"}`}
    >
      <div
        className={`relative aspect-2/3 shrink-0 overflow-clip bg-canvas ${inline ? "w-16 self-start rounded-control" : ""}`}
      >
        {imageUrl ? (
          <CatalogueImage
            src={imageUrl}
            source={imageSource}
            alt={`Affiche de ${title}`}
            fill
            unoptimized
            sizes={inline ? "160px" : "(max-width: 700px) 50vw, 220px"}
            className="object-cover"
          />
        ) : (
          <span className="absolute inset-0 grid place-items-center p-2 text-center text-muted text-sm">
            Pas d’image
          </span>
        )}
        {!inline && <span className="absolute top-2 left-2 flex rounded-full bg-surface">{presence}</span>}
      </div>
      <div className={`flex min-w-0 flex-1 flex-col gap-0.5 ${inline ? "py-1 pr-1" : "p-3"}`}>
        <strong className="wrap-anywhere line-clamp-2 font-semibold">
          <CardTitle {...{ title, href, onOpen, disabled }} />
        </strong>
        {inline && otherTitle && <span className="line-clamp-1 text-muted text-sm">{otherTitle}</span>}
        <span className="text-muted text-sm">
          {year ?? "Année non renseignée"} · {kind}
        </span>
        {inline && synopsis && <p className="line-clamp-2 text-sm">{synopsis}</p>}
        <span className="mt-auto flex flex-wrap items-center gap-x-2 text-sm">
          {inline && presence}
          {enrichment && <span className={enrichment.look}>{enrichment.label}</span>}
        </span>
      </div>
    </article>
  );
};

/** The title's link or button covers the card, and so does its ring. */
const coversCard =
  "text-left outline-none after:absolute after:inset-0 after:rounded-card focus-visible:after:outline-2 focus-visible:after:outline-accent focus-visible:after:-outline-offset-2";

type CardTitleProps = { title: string; href?: string; onOpen?: () => void; disabled: boolean };

const CardTitle = ({ title, href, onOpen, disabled }: CardTitleProps) => {
  if (href)
    return (
      <WorkspaceLink href={href} className={coversCard}>
        {title}
      </WorkspaceLink>
    );
  if (!onOpen) return title;
  return (
    <button type="button" disabled={disabled} className={coversCard} onClick={onOpen}>
      {title}
    </button>
  );
};

const enrichments = {
  complete: { label: "Infos complètes", look: "text-muted" },
  failed: { label: "Enrichissement à reprendre", look: "text-warning" },
  pending: { label: "Enrichissement en cours", look: "text-info" },
} as const;
