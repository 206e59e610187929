/*
 * Shows the average with the number of ratings, and five buttons with which the person gives their
 * own. The stars reflect the rating received from the parent, so a click changes them only once
 * new data comes down.
 */
import { Star } from "lucide-react";
import { Button } from "@/ui/buttons/Button";
import type { CatalogueFeedback } from "../../records/workDetails";

/**
 * Keeps one to three decimals: 4 reads "4,0" and 4.3333 reads "4,333".
 */
const averageFormat = new Intl.NumberFormat("fr-FR", { minimumFractionDigits: 1, maximumFractionDigits: 3 });

type RatingPanelProps = {
  /**
   * An average of null reads as a dash. An own rating of 3 fills the first three stars, but marks
   * just the third button as pressed; null fills none and hides the removal button.
   */
  rating: CatalogueFeedback["rating"];
  /**
   * Gets a whole number from 1 to 5, also when that star is already the chosen one.
   */
  onRate: (rating: number) => void;
  onRemove: () => void;
};

/** Everybody's average, and the person's own stars. */
export const RatingPanel = ({ rating: { average, count, own }, onRate, onRemove }: RatingPanelProps) => (
  <div className="flex flex-col gap-3">
    <p className="flex items-baseline gap-2">
      <span className="font-semibold text-2xl tabular-nums">
        {average === null ? "—" : averageFormat.format(average)}/5
      </span>
      <span className="text-muted">
        {count} note{count > 1 && "s"}
      </span>
    </p>
    <div className="flex flex-col items-start gap-1">
      <span id="own-rating">Votre note :</span>
      <fieldset aria-labelledby="own-rating" className="-ml-2 flex">
        {[1, 2, 3, 4, 5].map((stars) => (
          <button
            key={stars}
            type="button"
            aria-label={`Attribuer ${stars} étoile${stars > 1 ? "s" : ""} sur 5`}
            aria-pressed={stars === own}
            onClick={() => onRate(stars)}
            className="btn-icone text-accent"
          >
            <Star
              size={24}
              strokeWidth={1.75}
              aria-hidden
              className={own !== null && stars <= own ? "fill-current" : ""}
            />
          </button>
        ))}
      </fieldset>
      {own !== null && (
        <Button look="quiet" className="-ml-3 text-danger" onClick={onRemove}>
          Supprimer ma note
        </Button>
      )}
    </div>
  </div>
);
