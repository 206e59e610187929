import type { MouseEvent } from "react";

let last: { button: HTMLButtonElement | null; x: number; y: number; time: number } = {
  button: null,
  x: 0,
  y: 0,
  time: 0,
};

/**
 * The `onClick` of every button: the second half of a double press doesn't reach another button that stands under the
 * finger by then, such as the next row's "Retirer", or what follows "Confirmer".
 */
export const onPress = (press: MouseEvent<HTMLButtonElement>, run?: (press: MouseEvent<HTMLButtonElement>) => void) => {
  const { detail, currentTarget: button, clientX: x, clientY: y, timeStamp: time } = press;
  const isSecond = button !== last.button && time - last.time < 500 && Math.hypot(x - last.x, y - last.y) < 10;
  last = { button, x, y, time };
  const isByKeyboard = detail === 0;
  if (isByKeyboard || !isSecond) run?.(press);
};
