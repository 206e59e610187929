/*
 * Draws the popover under an address field: the places found, a sentence when there are none, and
 * a footer with a status line and the credits of the data. It keeps no state: the caller passes
 * the suggestions, the active index and the search flags, and hears of a choice or an Escape
 * through the two callbacks. The caller also handles the arrow keys, so this code only marks the
 * option it is told to.
 */
import { countResults } from "../feedback/useAnnouncedResults";
import { SuggestionOption, SuggestionPopover } from "../inputs/options/SuggestionPopover";
import type { LocationSuggestion } from "./locationsApi";

type AddressSuggestionListProps = {
  id: string;
  suggestions: LocationSuggestion[];
  /**
   * Position in suggestions; -1 matches no option, so nothing is marked.
   */
  activeIndex: number;
  isSearching: boolean;
  isEmpty: boolean;
  onChoose: (suggestion: LocationSuggestion) => void;
  onEscape: () => void;
};

/**
 * Makes the DOM id of an option: list "a" and index 2 give "a-2". The field builds its
 * aria-activedescendant with the same function, so both must count positions in the same order, or
 * a screen reader would be pointed at another option.
 */
export const optionIdOf = (listId: string, index: number) => `${listId}-${index}`;

export const AddressSuggestionList = ({
  id,
  suggestions,
  activeIndex,
  isSearching,
  isEmpty,
  onChoose,
  onEscape,
}: AddressSuggestionListProps) => (
  <SuggestionPopover onEscape={onEscape}>
    {/* What an earlier text has found keeps its room until the answer, but can't be chosen. */}
    <div
      id={id}
      role="listbox"
      aria-label="Lieux proposés"
      inert={isSearching}
      className="min-h-0 overflow-y-auto p-1 inert:opacity-50"
    >
      {suggestions.map((suggestion, index) => (
        <SuggestionOption
          key={suggestion.placeId}
          id={optionIdOf(id, index)}
          isActive={index === activeIndex}
          onChoose={() => onChoose(suggestion)}
        >
          <strong className="block font-semibold">{suggestion.formattedAddress}</strong>
          <span className="text-muted text-sm">
            {[suggestion.city, suggestion.region, suggestion.country].filter(Boolean).join(" · ")}
          </span>
        </SuggestionOption>
      ))}
    </div>
    {isEmpty && <p className="px-3 pb-2">Aucun lieu trouvé. Essayez seulement le quartier ou la ville.</p>}
    <div className="flex justify-between border-line border-t px-3 py-2 text-muted text-sm">
      <span role="status" className="not-empty:pr-3">
        {isSearching && "Recherche…"}
        {!isSearching && suggestions.length > 0 && <span className="sr-only">{countResults(suggestions.length)}</span>}
      </span>
      <span>
        Powered by{" "}
        <a href="https://www.geoapify.com/" target="_blank" rel="noreferrer" className="underline">
          Geoapify
        </a>{" "}
        · ©{" "}
        <a href="https://www.openstreetmap.org/copyright" target="_blank" rel="noreferrer" className="underline">
          OpenStreetMap contributors
        </a>
      </span>
    </div>
  </SuggestionPopover>
);
