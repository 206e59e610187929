import { useEffect, useEffectEvent, useLayoutEffect, useRef, useState } from "react";
import { fitTabs, widthInRow } from "./fitTabs";
import type { MenuTab } from "./menuTabs";

const widthOf = (element: Element | null) => Math.ceil(element?.getBoundingClientRect().width ?? 0);
const gapOf = (element: Element) => Number.parseFloat(getComputedStyle(element).columnGap) || 0;

/**
 * Sets the menu's ideal width, then reads the width that it really got. The tabs are measured on an invisible copy, so that
 * the answer doesn't depend on which of them the row shows now.
 */
const findFittingTabs = (menu: HTMLElement, strip: HTMLElement, tabs: readonly MenuTab[]) => {
  const menuGap = gapOf(menu);
  const tabGap = gapOf(strip);
  const widths = [...strip.children].map(widthOf);
  const menuButton = widthOf(menu.querySelector(".menu-header-trigger-measure"));
  const besideTabs = [...menu.querySelectorAll(".home-btn, .menu-header-configuration")]
    .map(widthOf)
    // A hidden one takes no gap either.
    .reduce((total, width) => total + (width && width + menuGap), 0);
  menu.style.maxWidth = `${besideTabs + Math.max(widthInRow(widths, tabGap), menuButton)}px`;

  return fitTabs({
    tabs: tabs.map(({ alwaysVisible = false }, place) => ({ alwaysVisible, width: widths[place] ?? 0 })),
    room: menu.clientWidth - besideTabs,
    tabGap,
    menuButton,
    menuGap,
  });
};

/** The indexes of the tabs that fit in the row. `strip` holds the invisible copy of all of them. */
export const useFittingTabs = (tabs: readonly MenuTab[]) => {
  const menu = useRef<HTMLDivElement>(null);
  const strip = useRef<HTMLDivElement>(null);
  const [places, setPlaces] = useState<readonly number[]>([]);

  const fit = () => {
    if (!menu.current || !strip.current) return;
    const fitting = findFittingTabs(menu.current, strip.current, tabs);
    setPlaces((shown) => (String(shown) === String(fitting) ? shown : fitting));
  };
  useLayoutEffect(fit);

  const fitAgain = useEffectEvent(fit);
  useEffect(() => {
    const observer = new ResizeObserver(() => fitAgain());
    for (const { current } of [menu, strip]) if (current) observer.observe(current);
    return () => observer.disconnect();
  }, []);

  return { menu, strip, places };
};
