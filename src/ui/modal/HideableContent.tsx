import { createContext, type PropsWithChildren, useContext } from "react";

const HiddenContext = createContext(false);

/** Whether a `HideableContent` above is hidden. For what renders in a portal, out of the `hidden` attribute's reach. */
export const useIsContentHidden = () => useContext(HiddenContext);

/** Hides a page and its open dialog without unmounting them: its queries keep running, and what was typed stays. */
export const HideableContent = ({ hidden, children }: PropsWithChildren<{ hidden: boolean }>) => {
  const isParentHidden = useIsContentHidden();
  return (
    <HiddenContext value={hidden || isParentHidden}>
      <div className="contents" hidden={hidden}>
        {children}
      </div>
    </HiddenContext>
  );
};
