import type { SyntheticEvent } from "react";

type InputEvent = SyntheticEvent<HTMLInputElement>;

/** For a field whose next text replaces the one that stands there, also if it has the focus already. */
export const selectOnPress = {
  onFocus: ({ currentTarget }: InputEvent) => currentTarget.select(),
  onClick: ({ currentTarget }: InputEvent) => {
    const { value } = currentTarget;
    // Once the browser has placed the caret. A scanner may type by then.
    requestAnimationFrame(() => currentTarget.value === value && currentTarget.select());
  },
};
