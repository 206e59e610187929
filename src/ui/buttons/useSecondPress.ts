import { type MouseEvent, useRef } from "react";

/**
 * For buttons that change places once their action is done. Whether a press is the second half of a double one: another
 * button may stand there by then, or act on what came back.
 */
export const useSecondPress = () => {
  const lastPress = useRef({ x: 0, y: 0, time: 0 });
  return ({ detail, clientX: x, clientY: y, timeStamp: time }: MouseEvent) => {
    const last = lastPress.current;
    lastPress.current = { x, y, time };
    const isByKeyboard = detail === 0;
    return !isByKeyboard && time - last.time < 500 && Math.hypot(x - last.x, y - last.y) < 10;
  };
};
