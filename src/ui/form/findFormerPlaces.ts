/**
 * For each item of a list, its place in a former version of it; undefined for a new one. An item that isn't found as it was
 * may have been rewritten: its text is then still much the same.
 */
export const findFormerPlaces = <Item>(
  items: readonly Item[],
  former: readonly Item[],
  isSame: (one: Item, other: Item) => boolean = Object.is,
  textOf: (item: Item) => string = String,
) => {
  const left = new Map(former.entries());
  const take = (place: number | undefined) => {
    if (place !== undefined) left.delete(place);
    return place;
  };
  const found = items.map((item) => take([...left].find(([, candidate]) => isSame(candidate, item))?.[0]));
  return found.map((place, index) => {
    const item = items[index];
    if (place !== undefined || item === undefined) return place;
    const likenesses = [...left].map(([formerPlace, candidate]) => ({
      formerPlace,
      likeness: likenessOf(textOf(candidate), textOf(item)),
    }));
    const [best] = likenesses
      .filter(({ likeness }) => likeness > 0)
      .sort((one, other) => other.likeness - one.likeness);
    return take(best?.formerPlace);
  });
};

/** How many letters two texts share at their ends; 0 when that is less than two thirds of the shorter one. */
const likenessOf = (one: string, other: string) => {
  const shorter = Math.min(one.length, other.length);
  let start = 0;
  while (start < shorter && one[start] === other[start]) start++;
  let end = 0;
  while (end < shorter - start && one.at(-1 - end) === other.at(-1 - end)) end++;
  return (start + end) * 3 >= shorter * 2 ? start + end : 0;
};
