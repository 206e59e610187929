/*
 * A combobox for an address: the typed text is searched for, the places found open in a popover,
 * and a choice reaches the form through onChange. The form owns the chosen place; the field itself
 * keeps the typed text, whether it is open and which option is active. Typing takes the place away
 * from the form, which lets the search run; choosing clears the typed text, so that the field
 * shows the address of the place again.
 */
import { Popover } from "radix-ui";
import { type FocusEvent, type KeyboardEvent, useEffect, useEffectEvent, useId, useState } from "react";
import { Input } from "@/ui/inputs/Input";
import { useAction } from "../data/useAction";
import { useFieldText } from "../form/texts/useFieldText";
import { AddressSuggestionList, optionIdOf } from "./AddressSuggestionList";
import { type LocationSuggestion, locationsApi } from "./locationsApi";
import { useAddressSuggestions } from "./useAddressSuggestions";

type LocationAddressFieldProps = {
  label: string;
  labelInfo?: string;
  /** The chosen place, kept by the form; always with its time zone. */
  value: LocationSuggestion | null;
  /** An address that is known as plain text only. */
  initialQuery?: string;
  required?: boolean;
  disabled?: boolean;
  onChange: (place: LocationSuggestion | null) => void;
  onError?: (message: string) => void;
};

const chooseAddress = "Choisissez une adresse proposée, par exemple le quartier ou la ville, ou effacez ce texte.";

/**
 * Only the time zone is taken from the details, and ?? sends no request when the suggestion
 * already has one.
 */
const withTimezone = async (suggestion: LocationSuggestion): Promise<LocationSuggestion> => ({
  ...suggestion,
  timezone: suggestion.timezone ?? (await locationsApi.details(suggestion.placeId, "fr")).timezone,
});

export const LocationAddressField = ({
  label,
  labelInfo,
  value,
  initialQuery = "",
  required,
  disabled,
  onChange,
  onError,
}: LocationAddressFieldProps) => {
  const listId = useId();
  /** What was typed since the last choice. */
  const { typed, type: setTyped, leave } = useFieldText({ value: value?.placeId, disabled });
  const [isOpen, setOpen] = useState(false);
  // A placeId and not an index, so the mark follows its place when the list changes and is gone
  // when the place is.
  const [activeId, setActiveId] = useState<string>();
  // Typed text comes first even when it is empty, as "" doesn't fall through ??.
  const text = typed?.text ?? value?.formattedAddress ?? initialQuery;
  const search = useAddressSuggestions(text, isOpen && !value);
  // Empty during a search, so the arrows and Enter find nothing to act on, while the popover still
  // shows the older suggestions.
  const offered = search.isSearching ? [] : search.suggestions;
  const activeIndex = offered.findIndex(({ placeId }) => placeId === activeId);
  const active = offered[activeIndex];

  const choice = useAction(withTimezone, {
    inlineError: true,
    onSuccess: (place) => {
      setTyped(null);
      setOpen(false);
      onChange(place);
    },
  });
  const error = choice.error ?? search.error?.message;
  // Calls the latest onError without being a dependency of the effect, so a new handler at each
  // render doesn't report the same error again.
  const reportError = useEffectEvent((message: string) => onError?.(message));
  useEffect(() => {
    if (error) reportError(error);
  }, [error]);

  const type = (next: string) => {
    // Text equal to initialQuery counts as untouched. Any other text that isn't blank, such as
    // "Antsi", carries a problem until a place is chosen.
    setTyped(
      next === initialQuery ? null : { text: next, value: null, problem: next.trim() ? chooseAddress : undefined },
    );
    setOpen(true);
    setActiveId(undefined);
    choice.clearError();
    // The form never keeps a place that the text no longer names.
    if (value || initialQuery) onChange(null);
  };

  const handleKey = (event: KeyboardEvent) => {
    // Past the last option the index finds nothing and the first is taken. With none active the
    // index is -1, so the first press takes option 0.
    if (event.key === "ArrowDown") setActiveId((offered[activeIndex + 1] ?? offered[0])?.placeId);
    else if (event.key === "ArrowUp") setActiveId((offered[activeIndex - 1] ?? offered.at(-1))?.placeId);
    else if (event.key === "Enter" && active) choice.run(active);
    else return;
    // Reached only by a key that was handled; Enter without an active option keeps its usual
    // effect.
    event.preventDefault();
  };

  const openWhileInside = {
    onFocus: () => setOpen(true),
    onBlur: ({ currentTarget, relatedTarget }: FocusEvent) => {
      // relatedTarget is null when nothing else takes the focus, and contains(null) is false, so
      // the list closes then too.
      const isInside = currentTarget.contains(relatedTarget);
      setOpen(isInside);
      // An emptied field shows again the address that the form still has.
      if (!isInside) leave();
    },
  };

  return (
    <Popover.Root open={search.isListed}>
      <Popover.Anchor {...openWhileInside}>
        <Input
          mode="label"
          label={label}
          labelInfo={labelInfo}
          value={text}
          onChange={(event) => type(event.target.value)}
          onKeyDown={search.isListed ? handleKey : undefined}
          placeholder="Rechercher une adresse ou un lieu"
          error={error ?? (typed?.isTold ? typed.problem : undefined)}
          required={required}
          disabled={disabled}
          // Not disabled: the field would lose the focus.
          readOnly={choice.isPending}
          autoComplete="off"
          role="combobox"
          aria-autocomplete="list"
          aria-expanded={search.isListed}
          aria-controls={search.isListed ? listId : undefined}
          aria-activedescendant={active ? optionIdOf(listId, activeIndex) : undefined}
        />
      </Popover.Anchor>
      <AddressSuggestionList
        {...search}
        id={listId}
        activeIndex={activeIndex}
        onEscape={() => setOpen(false)}
        onChoose={choice.run}
      />
    </Popover.Root>
  );
};
