/** Calls back each time the element nears the screen, until the returned function is called. */
export const whenNearScreen = (element: Element, margin: string, onNear: () => void) => {
  const observer = new IntersectionObserver(
    (entries) => {
      if (entries.some(({ isIntersecting }) => isIntersecting)) onNear();
    },
    // `scrollMargin` is for what scrolls in a pane or a dialog, `rootMargin` for what scrolls with the window.
    { rootMargin: margin, scrollMargin: margin },
  );
  observer.observe(element);
  return () => observer.disconnect();
};
