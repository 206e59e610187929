/*
 * Lists one page of reviews, with the person's own marked as "Vous" and the others left anonymous.
 * It keeps no state: the buttons hand a cursor to the parent, which loads the matching page.
 * Moving goes one page further into the past or straight back to the latest, since earlier cursors
 * aren't remembered.
 */
import { Button } from "@/ui/buttons/Button";
import { formatDate } from "@/ui/format";
import type { CatalogueFeedback } from "../../records/workDetails";

type CommunityReviewsProps = {
  reviews: CatalogueFeedback["reviews"];
  /** Of the reviews in sight; null for the latest. */
  cursor: string | null;
  /**
   * Gets null to return to the latest reviews, or the next cursor for older ones. An empty page
   * reached through a cursor still offers the way back.
   */
  onMove: (cursor: string | null) => void;
};

export const CommunityReviews = ({ reviews: { items, nextCursor }, cursor, onMove }: CommunityReviewsProps) => (
  <div className="flex flex-col gap-3">
    <h3 className="font-semibold">Avis de la communauté</h3>
    {items.length === 0 ? (
      <p className="text-muted">Aucun avis publié pour cette page.</p>
    ) : (
      <ul className="flex flex-col gap-3">
        {items.map(({ id, own, createdAt, body }) => (
          <li key={id} className="card flex flex-col gap-1">
            <span className="text-muted text-sm">
              {own ? "Vous" : "Membre Brevantil"} · <time dateTime={createdAt}>{formatDate(createdAt)}</time>
            </span>
            <p className="wrap-anywhere whitespace-pre-wrap text-pretty">{body}</p>
          </li>
        ))}
      </ul>
    )}
    {(cursor || nextCursor) && (
      <div className="flex flex-wrap gap-2">
        {cursor && <Button onClick={() => onMove(null)}>Revenir aux avis récents</Button>}
        {nextCursor && <Button onClick={() => onMove(nextCursor)}>Voir des avis plus anciens</Button>}
      </div>
    )}
  </div>
);
