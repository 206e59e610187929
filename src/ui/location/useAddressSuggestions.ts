/*
 * Waits for the text of an address field to settle, asks for its places and works out whether to
 * list them, wait or say that there are none.
 */
import { useLiveQuery } from "../data/useLiveQuery";
import { useSettled } from "../data/useSettled";
import { locationsApi } from "./locationsApi";

const shortestText = 3;

/** Debounced address suggestions. While it is searching, they are those of an earlier text. */
export const useAddressSuggestions = (text: string, isWanted: boolean) => {
  const trimmed = text.trim();
  const isLongEnough = isWanted && trimmed.length >= shortestText;
  const settled = useSettled(isLongEnough ? trimmed : "", 250);
  const load = isLongEnough && settled ? () => locationsApi.autocomplete(settled, "fr") : null;
  const { data = [], error, isFetching } = useLiveQuery(["locations", settled], load, { keepPrevious: true });
  // Also true before the request goes out: with "Antsi" typed and "Ant" still settled, the data at
  // hand belongs to "Ant".
  const isSearching = isFetching || settled !== trimmed;
  return {
    isListed: isLongEnough,
    isSearching,
    suggestions: data,
    isEmpty: !isSearching && !error && data.length === 0,
    error: isSearching ? null : error,
  };
};
