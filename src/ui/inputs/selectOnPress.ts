import type { SyntheticEvent } from "react";

const select = ({ currentTarget }: SyntheticEvent<HTMLInputElement>) =>
  // Once the browser has placed the caret.
  requestAnimationFrame(() => currentTarget.select());

/** For a field whose next text replaces the one that stands there, also if it has the focus already. */
export const selectOnPress = { onFocus: select, onClick: select };
