import { useLayoutEffect, useRef } from "react";

/** Asked before a late answer moves on: it must not pull back somebody who has left the page meanwhile. */
export const useIsMounted = () => {
  const isMounted = useRef(false);
  useLayoutEffect(() => {
    isMounted.current = true;
    return () => {
      isMounted.current = false;
    };
  }, []);
  return () => isMounted.current;
};
