import { useEffect, useRef, useState } from "react";

/** Tells whether the given share of an element is in view at the moment. */
export const useInView = <Watched extends HTMLElement>(share: number) => {
  const ref = useRef<Watched>(null);
  const [isInView, setIsInView] = useState(false);
  useEffect(() => {
    if (!ref.current) return;
    const observer = new IntersectionObserver(
      ([entry]) => setIsInView(entry !== undefined && entry.intersectionRatio >= share),
      { threshold: share },
    );
    observer.observe(ref.current);
    return () => observer.disconnect();
  }, [share]);
  return { ref, isInView };
};
