import { createContext, type PropsWithChildren, useContext } from "react";
import { createPortal } from "react-dom";

export const HeaderActionSlotContext = createContext<HTMLElement | null>(null);

/** A form's own buttons: in the section's header inside the full form, in place anywhere else. */
export const CompleteFormHeaderActions = ({ children }: PropsWithChildren) => {
  const slot = useContext(HeaderActionSlotContext);
  return slot ? createPortal(children, slot) : children;
};
