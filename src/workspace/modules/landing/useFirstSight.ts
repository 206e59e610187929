import { useEffect, useRef, useState } from "react";

/** Tells from when on the given share of an element has been in view. */
export const useFirstSight = <Watched extends HTMLElement>(share: number) => {
  const ref = useRef<Watched>(null);
  const [isSeen, setIsSeen] = useState(false);
  useEffect(() => {
    const element = ref.current;
    if (!element || isSeen) return;
    // Of what is much higher than the window, that share would never be in view.
    const threshold = Math.min(share, window.innerHeight / 4 / element.offsetHeight);
    const observer = new IntersectionObserver(([entry]) => entry?.isIntersecting && setIsSeen(true), { threshold });
    observer.observe(element);
    return () => observer.disconnect();
  }, [share, isSeen]);
  return { ref, isSeen };
};
