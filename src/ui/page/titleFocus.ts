import { type MouseEvent, type RefObject, useLayoutEffect } from "react";

export const findVisible = (selector: string) =>
  [...document.querySelectorAll<HTMLElement>(selector)].find((element) => element.checkVisibility());

/** In a split view, the active pane’s title: focusing another pane’s would activate that pane. */
export const findTitle = () =>
  findVisible(`${document.querySelector("[data-active-pane]") ? "[data-active-pane]" : "main"} h1`);

export const moveFocusTo = (element: HTMLElement, options?: FocusOptions) => {
  element.tabIndex = -1;
  element.focus(options);
};

/**
 * After an action: gives the focus back to what had it or, if that is gone, to the open dialog or the title. Left on the
 * page's body, a screen reader would start again at the top.
 */
export const restoreFocus = (focused: Element | null) => {
  const isLost = () => document.activeElement === document.body;
  if (!isLost() || focused === document.body) return;
  if (focused instanceof HTMLElement && focused.checkVisibility()) focused.focus({ preventScroll: true });
  const title = isLost() && (findVisible("[aria-modal=true]") ?? findTitle());
  if (title) moveFocusTo(title, { preventScroll: true });
};

/** For a part that a press in it may take away: the focus then goes on as after an action. */
export const useFocusAfterRemoval = (part: RefObject<HTMLElement | null>) => {
  useLayoutEffect(() => {
    const element = part.current;
    return () => {
      const focused = document.activeElement;
      if (element?.contains(focused)) requestAnimationFrame(() => restoreFocus(focused));
    };
  }, [part]);
};

/** Called by the button that removes its row, before it does: the focus goes on in the row beside it. */
export const leaveRow = ({ currentTarget }: MouseEvent) => {
  const row = currentTarget.closest("li");
  const neighbour = row?.nextElementSibling ?? row?.previousElementSibling;
  neighbour?.querySelector("button")?.focus({ preventScroll: true });
};
