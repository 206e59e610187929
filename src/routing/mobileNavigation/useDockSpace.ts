import { useLayoutEffect } from "react";
import type { MobileNavPosition } from "@/ui/theme/mobileNavPosition";

/** Marks for what floats near the dock, and the room that the page leaves it. */
const bodyClasses: Record<MobileNavPosition, string[]> = {
  bottom: ["has-mobile-bottom-nav", "pb-[calc(76px+env(safe-area-inset-bottom))]"],
  top: ["has-mobile-top-nav", "pt-[calc(76px+env(safe-area-inset-top))]"],
};

/** Keeps what gets the focus from being scrolled under the dock. */
const documentClasses: Record<MobileNavPosition, string> = { bottom: "scroll-pb-20", top: "scroll-pt-20" };

/** Keeps the page clear of the dock as long as it shows. */
export const useDockSpace = (position: MobileNavPosition) =>
  useLayoutEffect(() => {
    document.documentElement.classList.add("has-mobile-navigation", documentClasses[position]);
    document.body.classList.add(...bodyClasses[position]);
    return () => {
      document.documentElement.classList.remove("has-mobile-navigation", documentClasses[position]);
      document.body.classList.remove(...bodyClasses[position]);
    };
  }, [position]);
