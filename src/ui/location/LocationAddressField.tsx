import { Popover } from "radix-ui";
import { type FocusEvent, type KeyboardEvent, useEffect, useEffectEvent, useId, useState } from "react";
import { Input } from "@/ui/inputs/Input";
import { useAction } from "../data/useAction";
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
  /** Only a suggestion changes the address: on leaving, the field shows `initialQuery` again. */
  revertsOnLeave?: boolean;
  required?: boolean;
  disabled?: boolean;
  onChange: (place: LocationSuggestion | null) => void;
  onError?: (message: string) => void;
};

const withTimezone = async (suggestion: LocationSuggestion): Promise<LocationSuggestion> => ({
  ...suggestion,
  timezone: suggestion.timezone ?? (await locationsApi.details(suggestion.placeId, "fr")).timezone,
});

export const LocationAddressField = ({
  label,
  labelInfo,
  value,
  initialQuery = "",
  revertsOnLeave = false,
  required,
  disabled,
  onChange,
  onError,
}: LocationAddressFieldProps) => {
  const listId = useId();
  const [typed, setTyped] = useState(initialQuery);
  const [isOpen, setOpen] = useState(false);
  const [activeIndex, setActiveIndex] = useState(-1);
  const text = value?.formattedAddress ?? typed;
  const search = useAddressSuggestions(text, isOpen && !value);

  const choice = useAction(withTimezone, {
    inlineError: true,
    onSuccess: (place) => {
      setTyped(place.formattedAddress);
      setOpen(false);
      onChange(place);
    },
  });
  const error = choice.error ?? search.error?.message;
  const reportError = useEffectEvent((message: string) => onError?.(message));
  useEffect(() => {
    if (error) reportError(error);
  }, [error]);

  const type = (next: string) => {
    setTyped(next);
    setOpen(true);
    setActiveIndex(-1);
    choice.clearError();
    // The form never keeps a place that the text no longer names.
    if (value || initialQuery) onChange(null);
  };

  const moveActive = (step: 1 | -1) => {
    const { length } = search.suggestions;
    const first = step === 1 ? 0 : length - 1;
    setActiveIndex(activeIndex + step in search.suggestions ? activeIndex + step : first);
  };

  const handleKey = (event: KeyboardEvent) => {
    const active = search.suggestions[activeIndex];
    if (event.key === "ArrowDown") moveActive(1);
    else if (event.key === "ArrowUp") moveActive(-1);
    else if (event.key === "Enter" && active) choice.run(active);
    else return;
    event.preventDefault();
  };

  const openWhileInside = {
    onFocus: () => setOpen(true),
    onBlur: ({ currentTarget, target, relatedTarget }: FocusEvent) => {
      const isInside = currentTarget.contains(relatedTarget);
      setOpen(isInside);
      // Somebody who looks something up in another window comes back to what they typed.
      const isWindowLeft = document.activeElement === target;
      if (!revertsOnLeave || isInside || isWindowLeft) return;
      setTyped(initialQuery);
      choice.clearError();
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
          error={error}
          required={required}
          disabled={disabled}
          // Not disabled: the field would lose the focus.
          readOnly={choice.isPending}
          autoComplete="off"
          role="combobox"
          aria-autocomplete="list"
          aria-expanded={search.isListed}
          aria-controls={search.isListed ? listId : undefined}
          aria-activedescendant={activeIndex in search.suggestions ? optionIdOf(listId, activeIndex) : undefined}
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
