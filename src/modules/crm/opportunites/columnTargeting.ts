import {
  type CollisionDetection,
  closestCenter,
  type KeyboardCoordinateGetter,
  pointerWithin,
  rectIntersection,
} from "@dnd-kit/core";

/** The column under the pointer, else under the card, else the nearest. None above or below the board. */
export const findColumn: CollisionDetection = (drag) => {
  const underPointer = pointerWithin(drag);
  if (underPointer.length > 0) return underPointer;
  const underCard = rectIntersection(drag);
  if (underCard.length > 0) return underCard;
  const card = drag.collisionRect;
  const isLevel = [...drag.droppableRects.values()].some(({ top, bottom }) => card.bottom > top && card.top < bottom);
  return isLevel ? closestCenter(drag) : [];
};

const steps: Record<string, number> = { ArrowLeft: -1, ArrowRight: 1 };

/** The left and right arrows carry the card a whole column further. */
export const jumpToColumn: KeyboardCoordinateGetter = (event, { context, currentCoordinates }) => {
  if (event.code.startsWith("Arrow")) event.preventDefault();
  const { droppableRects, over, collisionRect } = context;
  const step = steps[event.code];
  if (!step || !over || !collisionRect) return undefined;
  const columns = [...droppableRects].sort(([, one], [, other]) => one.left - other.left);
  const target = columns[columns.findIndex(([id]) => id === over.id) + step]?.[1];
  return target && { x: target.left + (target.width - collisionRect.width) / 2, y: currentCoordinates.y };
};
