import { createContext, type PropsWithChildren, useContext, useEffect, useMemo, useState } from "react";

type UIState = {
  /** The window is as narrow as a phone. */
  isMobile: boolean;
  setIsMobile(isMobile: boolean): void;
  /** The tools panel is shown, on the pages that have one. */
  showTools: boolean;
  setShowTools(showTools: boolean): void;
  /** The window has been measured: until then a page counts as wide and outside any frame. */
  hydrated: boolean;
  /** The application runs inside a frame of another page. */
  isEmbed: boolean;
};

const isInsideFrame = () => {
  try {
    return window.self !== window.top;
  } catch {
    return true;
  }
};

const UIContext = createContext<UIState | null>(null);

export const UIProvider = ({ children }: PropsWithChildren) => {
  const [isMobile, setIsMobile] = useState(false);
  const [showTools, setShowTools] = useState(false);
  const [hydrated, setHydrated] = useState(false);
  const [isEmbed, setIsEmbed] = useState(false);

  useEffect(() => {
    // Not `innerWidth`, which a phone that was just turned still reports as wide.
    const phoneWidth = window.matchMedia("(max-width: 768px)");
    // A choice holds until the window crosses that width.
    const measure = () => {
      setIsMobile(phoneWidth.matches);
      setShowTools(phoneWidth.matches);
    };
    const firstFrame = requestAnimationFrame(() => {
      measure();
      setIsEmbed(isInsideFrame());
      setHydrated(true);
    });
    phoneWidth.addEventListener("change", measure);
    return () => {
      cancelAnimationFrame(firstFrame);
      phoneWidth.removeEventListener("change", measure);
    };
  }, []);

  const value = useMemo(
    () => ({ isMobile, setIsMobile, showTools, setShowTools, hydrated, isEmbed }),
    [isMobile, showTools, hydrated, isEmbed],
  );
  return <UIContext value={value}>{children}</UIContext>;
};

export const useUI = () => {
  const value = useContext(UIContext);
  if (!value) throw new Error("useUI must be used within UIProvider");
  return value;
};
