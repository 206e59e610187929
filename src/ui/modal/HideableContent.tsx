import { createContext, type PropsWithChildren, useContext, useLayoutEffect, useRef } from "react";
import { restoreFocus } from "../page/titleFocus";

const HiddenContext = createContext(false);

/** Whether a `HideableContent` above is hidden. For what renders in a portal, out of the `hidden` attribute's reach. */
export const useIsContentHidden = () => useContext(HiddenContext);

/**
 * Hides a page and its open dialog without unmounting them: its queries keep running, what was typed stays, and the focus
 * comes back.
 */
export const HideableContent = ({ hidden, children }: PropsWithChildren<{ hidden: boolean }>) => {
  const isParentHidden = useIsContentHidden();
  const content = useRef<HTMLDivElement>(null);
  useLayoutEffect(() => {
    const focused = document.activeElement;
    if (hidden && content.current?.contains(focused)) return () => restoreFocus(focused);
  }, [hidden]);
  return (
    <HiddenContext value={hidden || isParentHidden}>
      <div ref={content} className="contents" hidden={hidden}>
        {children}
      </div>
    </HiddenContext>
  );
};
