import type { MouseEvent } from "react";

type Press = MouseEvent<HTMLButtonElement>;

let last: { button: Element | null; x: number; y: number; time: number } = { button: null, x: 0, y: 0, time: 0 };

/**
 * The `onClick` of every button: the further presses of a double or triple one don't reach another button that stands
 * under the finger by then, such as the next row's "Retirer", or what follows "Confirmer".
 */
export const onPress = (press: Press, run?: (press: Press) => void) => {
  const { detail, currentTarget: button, clientX: x, clientY: y, timeStamp: time, nativeEvent } = press;
  // The browser counts the clicks of a mouse, but no taps.
  const isTap = nativeEvent instanceof PointerEvent && nativeEvent.pointerType === "touch";
  const isDouble = isTap ? time - last.time < 500 && Math.hypot(x - last.x, y - last.y) < 10 : detail > 1;
  const isFurther = isDouble && button !== last.button;
  last = { button: isFurther ? last.button : button, x, y, time };
  if (!isFurther) run?.(press);
};
