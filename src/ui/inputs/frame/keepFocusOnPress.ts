import type { MouseEvent } from "react";

/** For what stands beside a field and is pressed while somebody types: the focus stays in the field. */
export const keepFocusOnPress = { onMouseDown: (event: MouseEvent) => event.preventDefault() };
