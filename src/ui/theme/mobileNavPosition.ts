import { readPreference, writePreference } from "@/core/shell/preferences";

export type MobileNavPosition = "bottom" | "top";

const storageKey = "brevantil-mobile-nav-position";
const positionChangedEvent = "brevantil:mobile-nav-position";

/** The edge of a phone's screen at which the person wants the dock. */
export const readMobileNavPosition = (): MobileNavPosition => (readPreference(storageKey) === "top" ? "top" : "bottom");

export const writeMobileNavPosition = (position: MobileNavPosition) => {
  writePreference(storageKey, position);
  window.dispatchEvent(new Event(positionChangedEvent));
};

/** The position changes on this page, or in another tab. */
export const subscribeMobileNavPosition = (onChange: () => void) => {
  window.addEventListener(positionChangedEvent, onChange);
  window.addEventListener("storage", onChange);
  return () => {
    window.removeEventListener(positionChangedEvent, onChange);
    window.removeEventListener("storage", onChange);
  };
};
