import { useLiveQuery } from "../data/useLiveQuery";
import { useSettled } from "../data/useSettled";
import { locationsApi } from "./locationsApi";

const shortestText = 3;

/** Debounced address suggestions. The answer to an older text is never shown. */
export const useAddressSuggestions = (text: string, isWanted: boolean) => {
  const trimmed = text.trim();
  const isLongEnough = isWanted && trimmed.length >= shortestText;
  const settled = useSettled(isLongEnough ? trimmed : "", 250);
  const isSettled = settled === trimmed;
  const load = isLongEnough && settled ? () => locationsApi.autocomplete(settled, "fr") : null;
  const { data, error, isFetching } = useLiveQuery(["locations", settled], load, { keepPrevious: true });
  return {
    isListed: isLongEnough,
    isSearching: isFetching,
    suggestions: data ?? [],
    isEmpty: isSettled && data?.length === 0,
    error: isSettled ? error : null,
  };
};
