import { useEffect, useRef, useState } from "react";

/** True from the first time that the given share of an element is in view. */
export const useFirstSight = <Watched extends HTMLElement>(share: number) => {
  const ref = useRef<Watched>(null);
  const [isSeen, setIsSeen] = useState(false);
  useEffect(() => {
    const element = ref.current;
    if (!element || isSeen) return;
    // An element much taller than the window would never have that share in view.
    const threshold = Math.min(share, window.innerHeight / 4 / element.offsetHeight);
    const observer = new IntersectionObserver(([entry]) => entry?.isIntersecting && setIsSeen(true), { threshold });
    observer.observe(element);
    return () => observer.disconnect();
  }, [share, isSeen]);
  return { ref, isSeen };
};
