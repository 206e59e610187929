import { useEffect, useRef } from "react";

/** In a split pane, a step replaces the page rather than mount another: the questionnaire keeps its answers. */
export const samePage = { keepPage: true };

/** Asked before a move: a slow save must not pull back somebody who has left the page meanwhile. */
export const useIsMounted = () => {
  const isMounted = useRef(false);
  useEffect(() => {
    isMounted.current = true;
    return () => {
      isMounted.current = false;
    };
  }, []);
  return () => isMounted.current;
};
