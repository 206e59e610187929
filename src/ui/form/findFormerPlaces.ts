/**
 * For each item of a list, its place in a former version of it; undefined for a new one. An item that isn't found as it was
 * has taken the place of the one that has gone after its predecessor.
 */
export const findFormerPlaces = <Item>(
  items: readonly Item[],
  former: readonly Item[],
  isSame: (one: Item, other: Item) => boolean = Object.is,
) => {
  const left = new Map(former.entries());
  const found = items.map((item) => {
    const [place] = [...left].find(([, candidate]) => isSame(candidate, item)) ?? [];
    if (place !== undefined) left.delete(place);
    return place;
  });
  let previous = -1;
  return found.map((same) => {
    const place = same ?? (left.has(previous + 1) ? previous + 1 : undefined);
    if (place === undefined) return undefined;
    left.delete(place);
    previous = place;
    return place;
  });
};
