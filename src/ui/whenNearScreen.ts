/** Calls back each time the element nears the screen, until the returned function is called. */
export const whenNearScreen = (element: Element, margin: string, onNear: () => void) => {
  const observer = new IntersectionObserver(
    (entries) => {
      if (entries.some(({ isIntersecting }) => isIntersecting)) onNear();
    },
    // It holds in a pane, in a dialog and in the window; with `rootMargin` beside it, the window's would count twice.
    { scrollMargin: margin },
  );
  observer.observe(element);
  return () => observer.disconnect();
};
