import type { MouseEvent } from "react";

let lastPress = { x: 0, y: 0, time: 0 };

/**
 * Whether a press is the second half of a double one, for buttons that change places once their action is done: another
 * button may stand there by then, act on what came back, or remove the next row.
 */
export const isSecondPress = ({ detail, clientX: x, clientY: y, timeStamp: time }: MouseEvent) => {
  const last = lastPress;
  lastPress = { x, y, time };
  const isByKeyboard = detail === 0;
  return !isByKeyboard && time - last.time < 500 && Math.hypot(x - last.x, y - last.y) < 10;
};
