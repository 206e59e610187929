/** The part of the page that scrolls around an element; null where the window does. */
export const scrollingAreaOf = (element: HTMLElement | null): HTMLElement | null => {
  if (!element || element === document.body) return null;
  const scrolls =
    element.scrollHeight > element.clientHeight && /auto|scroll/.test(getComputedStyle(element).overflowY);
  return scrolls ? element : scrollingAreaOf(element.parentElement);
};
