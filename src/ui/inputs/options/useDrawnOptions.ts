import { type UIEvent, useState } from "react";
import { clamp } from "@/core/values/clamp";

/** A list may hold ten thousand products: this many of them are drawn at a time. */
const mostDrawn = 200;

/** The part of a list that is drawn, which follows its scrolling. A short list is drawn whole. */
export const useDrawnOptions = (count: number, startPlace: number) => {
  const firstAround = (place: number) => clamp(place - mostDrawn / 2, 0, Math.max(0, count - mostDrawn));
  const [first, setFirst] = useState(() => firstAround(startPlace));
  const end = Math.min(count, first + mostDrawn);

  const drawAround = (place: number) => {
    if (place < first || place >= end) setFirst(firstAround(place));
  };
  return {
    first,
    end,
    drawAround,
    follow: ({ currentTarget: list }: UIEvent<HTMLElement>) => {
      const rowHeight = list.querySelector<HTMLElement>("[role=option]")?.offsetHeight;
      if (count <= mostDrawn || !rowHeight) return;
      const top = Math.floor(list.scrollTop / rowHeight);
      const isNearEdge = (top < first + 20 && first > 0) || (top > end - 40 && end < count);
      if (isNearEdge) setFirst(firstAround(top));
    },
  };
};
