import type { MouseEvent } from "react";

type Press = MouseEvent<HTMLButtonElement>;

let last: Pick<Press, "currentTarget" | "clientX" | "clientY" | "timeStamp"> | null = null;

/**
 * The `onClick` of every button: the second half of a double press doesn't reach another button that stands under the
 * finger by then, such as the next row's "Retirer", or what follows "Confirmer".
 */
export const onPress = (press: Press, run?: (press: Press) => void) => {
  const { detail, currentTarget, clientX, clientY, timeStamp } = press;
  const isSecond =
    last !== null &&
    last.currentTarget !== currentTarget &&
    timeStamp - last.timeStamp < 500 &&
    Math.hypot(clientX - last.clientX, clientY - last.clientY) < 10;
  last = { currentTarget, clientX, clientY, timeStamp };
  const isByKeyboard = detail === 0;
  if (isByKeyboard || !isSecond) run?.(press);
};

/** For tests, which press the next page's button at once. */
export const forgetLastPress = () => {
  last = null;
};
