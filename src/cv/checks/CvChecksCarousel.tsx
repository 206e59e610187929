/*
 * Shows the automatic checks of a CV as cards in a carousel. The generic carousel handles position
 * and movement, and this code supplies the title and the look of a card. Selecting a card and
 * moving to another are separate events, so a parent can listen to either one.
 */
import { Lightbulb, ListChecks } from "lucide-react";
import type { CvCheck } from "./buildCvChecks";
import { CvSuggestionCarousel } from "./CvSuggestionCarousel";

type CvChecksCarouselProps = {
  checks: CvCheck[];
  /** Makes each card a button. */
  onSelect?: (check: CvCheck) => void;
  /**
   * Reports moves only: a parent must itself assume the first check until the first call.
   */
  onActiveItemChange?: (check: CvCheck) => void;
};

export const CvChecksCarousel = ({ checks, onSelect, onActiveItemChange }: CvChecksCarouselProps) => (
  <CvSuggestionCarousel
    ariaLabel="Conseils automatiques du CV"
    items={checks}
    getItemKey={({ id }) => id}
    renderItem={(check) => <CvSuggestionCard suggestion={check} onSelect={onSelect} />}
    title={(count) => (
      <>
        <ListChecks size={16} strokeWidth={1.75} className="text-accent" aria-hidden />
        Conseils automatiques ({count})
      </>
    )}
    onActiveItemChange={onActiveItemChange}
  />
);

type CvSuggestionCardProps = { suggestion: CvCheck; onSelect?: (check: CvCheck) => void };

const cardLook = "flex min-w-0 flex-col gap-1 rounded-control bg-accent-soft p-3 text-left";

const CvSuggestionCard = ({ suggestion, onSelect }: CvSuggestionCardProps) => {
  // Spans throughout, because the same texts may sit inside a button, where headings and
  // paragraphs are not allowed.
  const texts = (
    <>
      <span className="flex gap-1.5 text-accent text-sm">
        <Lightbulb size={14} strokeWidth={1.75} className="mt-0.75 shrink-0" aria-hidden />
        Conseil automatique · {suggestion.label}
      </span>
      <span className="font-semibold">{suggestion.title}</span>
      <span className="text-muted text-sm">{suggestion.detail}</span>
    </>
  );
  // A fieldset has the role "group" and is named here by the check's title, so the card can still
  // be found when it isn't a button.
  if (!onSelect)
    return (
      <fieldset aria-label={suggestion.title} className={cardLook}>
        {texts}
      </fieldset>
    );
  return (
    <button
      type="button"
      className={`${cardLook} ring-accent ring-inset hover:ring-1`}
      onClick={() => onSelect(suggestion)}
    >
      {texts}
    </button>
  );
};
