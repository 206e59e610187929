type FitTabs = {
  tabs: readonly { width: number; alwaysVisible: boolean }[];
  room: number;
  /** Between two tabs. */
  tabGap: number;
  menuButton: number;
  /** Between the tabs and the "Menu" button. */
  menuGap: number;
};

export const widthInRow = (widths: readonly number[], gap: number) =>
  widths.reduce((total, width) => total + width + gap, 0) - (widths.length > 0 ? gap : 0);

/**
 * The indexes of the tabs that stay in the row: all, only the `alwaysVisible` ones, or none. The others go into
 * the "Menu" button.
 */
export const fitTabs = ({ tabs, room, tabGap, menuButton, menuGap }: FitTabs) => {
  const places = tabs.map((_, place) => place);
  const widthOf = (shown: typeof tabs) =>
    widthInRow(
      shown.map(({ width }) => width),
      tabGap,
    );
  if (widthOf(tabs) <= room) return places;

  const pinned = tabs.filter(({ alwaysVisible }) => alwaysVisible);
  const needed = widthOf(pinned) + (pinned.length < tabs.length ? menuGap + menuButton : 0);
  return needed <= room ? places.filter((place) => tabs[place]?.alwaysVisible) : [];
};
