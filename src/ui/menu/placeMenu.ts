export type MenuPosition = {
  side: "top" | "bottom";
  align: "start" | "center" | "end";
  /** The distance from the trigger, in pixels. */
  offset?: number;
};

type Size = { width: number; height: number };
type Box = Size & { top: number; left: number };

const viewportMargin = 12;
const alignShares = { start: 0, center: 0.5, end: 1 };

/** Where a menu goes: on the side asked for unless only the other has room, and shifted to stay inside the viewport. */
export const placeMenu = (trigger: Box, menu: Size, viewport: Size, { side, align, offset = 6 }: MenuPosition) => {
  const below = trigger.top + trigger.height + offset;
  const room = { top: trigger.top - offset - viewportMargin, bottom: viewport.height - below - viewportMargin };
  const otherSide = side === "top" ? "bottom" : "top";
  const chosenSide = menu.height > room[side] && room[otherSide] > room[side] ? otherSide : side;
  const maxHeight = room[chosenSide];
  const alignedLeft = trigger.left + (trigger.width - menu.width) * alignShares[align];
  return {
    top: chosenSide === "bottom" ? below : trigger.top - offset - Math.min(menu.height, maxHeight),
    left: Math.max(viewportMargin, Math.min(alignedLeft, viewport.width - menu.width - viewportMargin)),
    maxHeight,
  };
};
