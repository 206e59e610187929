import { createContext, useContext, useEffect } from "react";
import { countOf } from "@/core/values/countOf";

/** Screen readers follow a live region only if it is there before its text. */
const findRegion = () => {
  const existing = document.querySelector("[data-search-results]");
  if (existing) return existing;
  const region = document.createElement("p");
  region.className = "sr-only";
  region.ariaLive = "polite";
  region.dataset.searchResults = "";
  return document.body.appendChild(region);
};

/** Longer than the pause between two keys, and than a list takes to follow them. */
const settleMs = 700;

/** A text is typed, a filter is pressed. */
const searchEvents = ["input", "click"];

export const countResults = (count: number) => countOf(count, "résultat");

/** False around a list that changes by itself, and that the page’s search leaves as it is. */
export const SearchedListContext = createContext(true);

const isSearching = () => Boolean(document.activeElement?.closest("[type=search], [data-search-filters]"));

/**
 * Tells who listens what a search has found, while they are still in its field or its filters, or wherever it has led
 * them once submitted. Null tells nothing.
 */
export const useAnnouncedResults = (text: string | null, isSubmitted = false) => {
  const isSearchedList = useContext(SearchedListContext);
  useEffect(() => {
    if (!isSearchedList) return;
    const region = findRegion();
    let timer = 0;
    const tellSoon = () => {
      clearTimeout(timer);
      timer = window.setTimeout(() => {
        if (text && (isSubmitted || isSearching())) region.textContent = text;
      }, settleMs);
    };
    tellSoon();
    // Another search that finds as many changes no text, and is to be heard all the same. One that is yet to be submitted
    // has found nothing.
    const tellAgain = () => {
      if (isSubmitted || region.textContent !== text) return;
      region.textContent = "";
      tellSoon();
    };
    for (const event of searchEvents) window.addEventListener(event, tellAgain);
    return () => {
      clearTimeout(timer);
      for (const event of searchEvents) window.removeEventListener(event, tellAgain);
      // Who reads on would find it at the end of the next page.
      if (region.textContent === text) region.textContent = "";
    };
  }, [text, isSubmitted, isSearchedList]);
};
