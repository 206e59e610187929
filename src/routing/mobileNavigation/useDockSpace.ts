import { useLayoutEffect } from "react";
import type { MobileNavPosition } from "@/ui/theme/mobileNavPosition";

/** Marks for what floats near the dock, and the room that the page leaves it. */
const bodyClasses: Record<MobileNavPosition, string[]> = {
  bottom: ["has-mobile-bottom-nav", "pb-[calc(76px+env(safe-area-inset-bottom))]"],
  top: ["has-mobile-top-nav", "pt-[calc(76px+env(safe-area-inset-top))]"],
};

/** Keeps the page clear of the dock as long as it shows. */
export const useDockSpace = (position: MobileNavPosition) =>
  useLayoutEffect(() => {
    document.documentElement.classList.add("has-mobile-navigation");
    document.body.classList.add(...bodyClasses[position]);
    return () => {
      document.documentElement.classList.remove("has-mobile-navigation");
      document.body.classList.remove(...bodyClasses[position]);
    };
  }, [position]);
