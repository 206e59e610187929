import { Popover } from "radix-ui";
import { keepFocusOnPress } from "@/ui/inputs/frame/keepFocusOnPress";
import { popupLayer } from "../modal/popupLayer";
import type { LocationSuggestion } from "./locationsApi";

type AddressSuggestionListProps = {
  id: string;
  suggestions: LocationSuggestion[];
  activeIndex: number;
  isSearching: boolean;
  isEmpty: boolean;
  onChoose: (suggestion: LocationSuggestion) => void;
};

export const optionIdOf = (listId: string, index: number) => `${listId}-${index}`;

const keepFocusInField = (event: Event) => event.preventDefault();
const scrollIntoList = (option: HTMLElement | null) => option?.scrollIntoView({ block: "nearest" });

/** The places that the typed address may mean, under its field or above it, wherever there is room. */
export const AddressSuggestionList = ({
  id,
  suggestions,
  activeIndex,
  isSearching,
  isEmpty,
  onChoose,
}: AddressSuggestionListProps) => (
  <Popover.Portal>
    <Popover.Content
      role="none"
      align="start"
      sideOffset={4}
      collisionPadding={8}
      onOpenAutoFocus={keepFocusInField}
      onCloseAutoFocus={keepFocusInField}
      className={`${popupLayer} flex max-h-[min(24rem,var(--radix-popover-content-available-height))] w-(--radix-popover-trigger-width) flex-col rounded-control border border-line bg-raised text-ink shadow-float`}
      {...keepFocusOnPress}
    >
      <div id={id} role="listbox" aria-label="Lieux proposés" className="min-h-0 overflow-y-auto p-1">
        {suggestions.map((suggestion, index) => (
          <button
            key={suggestion.placeId}
            ref={index === activeIndex ? scrollIntoList : undefined}
            id={optionIdOf(id, index)}
            type="button"
            role="option"
            aria-selected={index === activeIndex}
            tabIndex={-1}
            onClick={() => onChoose(suggestion)}
            className="block min-h-11 w-full rounded-control px-2 py-1.5 text-left hover:bg-accent-soft aria-selected:bg-accent-soft"
          >
            <strong className="block font-semibold">{suggestion.formattedAddress}</strong>
            <span className="text-muted text-sm">
              {[suggestion.city, suggestion.region, suggestion.country].filter(Boolean).join(" · ")}
            </span>
          </button>
        ))}
      </div>
      {isEmpty && <p className="px-3 pb-2">Aucun lieu trouvé.</p>}
      <div className="flex justify-between border-line border-t px-3 py-2 text-muted text-sm">
        <span role="status" className="not-empty:pr-3">
          {isSearching && "Recherche…"}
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
    </Popover.Content>
  </Popover.Portal>
);
