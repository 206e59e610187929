/*
 * Draws a person's credit as a link to the work, with its poster on top and a caption chosen by
 * the caller. The poster is exported on its own as well, so that denser lists can show it at
 * another size.
 */
import type { ReactNode } from "react";
import { WorkspaceLink } from "@/core/navigation/WorkspaceLink";
import { CatalogueImage } from "../catalogue/CatalogueImage";
import { catalogueDetailPath } from "../catalogueRoutes";
import type { MediathequePersonCredit } from "../records/people";

/**
 * `children` is the small line under the title, for example the year and the role.
 */
type CreditCardProps = { credit: MediathequePersonCredit; children: ReactNode };

/** A work in which the person took part, under its poster. */
export const CreditCard = ({ credit, children }: CreditCardProps) => (
  <WorkspaceLink
    href={catalogueDetailPath(credit)}
    className="overflow-clip rounded-card border border-line bg-surface transition-transform hover:-translate-y-0.5"
  >
    <CreditPoster credit={credit} className="aspect-2/3" />
    <span className="block p-3">
      <strong className="wrap-anywhere line-clamp-2 font-semibold">{credit.titrePrincipal}</strong>
      <span className="text-muted text-sm">{children}</span>
    </span>
  </WorkspaceLink>
);

type CreditPosterProps = { credit: MediathequePersonCredit; className: string };

/**
 * The frame needs its size from `className`: the fallback text is positioned absolutely and gives
 * it no height. An empty or absent `imageUrl` leads to that text.
 */
export const CreditPoster = ({ credit: { titrePrincipal, imageUrl, imageSource }, className }: CreditPosterProps) => (
  <span className={`relative block shrink-0 overflow-clip bg-canvas ${className}`}>
    {imageUrl ? (
      <CatalogueImage
        src={imageUrl}
        source={imageSource}
        alt={`Affiche de ${titrePrincipal}`}
        fill
        unoptimized
        className="object-cover"
      />
    ) : (
      <span className="absolute inset-0 grid place-items-center p-1 text-center text-muted text-sm">
        Aucune affiche
      </span>
    )}
  </span>
);
