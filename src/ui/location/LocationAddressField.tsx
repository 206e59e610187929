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
  const [activeIndex, setActiveIndex] = useState(-1);
  const text = typed?.text ?? value?.formattedAddress ?? initialQuery;
  const search = useAddressSuggestions(text, isOpen && !value);

  const choice = useAction(withTimezone, {
    inlineError: true,
    onSuccess: (place) => {
      setTyped(null);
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
    setTyped(
      next === initialQuery ? null : { text: next, value: null, problem: next.trim() ? chooseAddress : undefined },
    );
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
    onBlur: ({ currentTarget, relatedTarget }: FocusEvent) => {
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
