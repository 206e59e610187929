import { keepPreviousData, useQuery } from "@tanstack/react-query";
import { useSettled } from "../data/useSettled";
import { locationsApi } from "./locationsApi";

const shortestText = 3;

/** The places that the text may mean, asked for when the typing pauses. The answer to an older text is never shown. */
export const useAddressSuggestions = (text: string, isWanted: boolean) => {
  const trimmed = text.trim();
  const settled = useSettled(trimmed, 250);
  const isLongEnough = isWanted && trimmed.length >= shortestText;
  const isSettled = settled === trimmed;
  const { data, error, isFetching } = useQuery({
    queryKey: ["locations", settled],
    queryFn: () => locationsApi.autocomplete(settled, "fr"),
    enabled: isLongEnough && isSettled,
    placeholderData: keepPreviousData,
    staleTime: Number.POSITIVE_INFINITY,
    retry: false,
    networkMode: "always",
  });
  return {
    isListed: isLongEnough,
    isSearching: isLongEnough && isFetching,
    suggestions: data ?? [],
    isEmpty: isSettled && data?.length === 0,
    error: isLongEnough && isSettled ? error : null,
  };
};
