import { isPlainObject } from "@/core/values/isPlainObject";
import { isRecord, isSameValue } from "@/core/values/isSameValue";
import { findFormerPlaces } from "./findFormerPlaces";

export type MergeOptions = {
  /** What `own` has removed stays removed, also where it was changed in `now`. */
  staysRemoved?: boolean;
  /** Whether an item has become another one under its key. It then merges as a whole, or its fields would be mixed. */
  isReplaced?: (before: Record<string, unknown>, after: Record<string, unknown>) => boolean;
};

export type Merged<Values> = {
  values: Values;
  /** What others wrote in a value that was changed here too, by its path. The value typed here stays. */
  conflicts: Record<string, unknown>;
};

/**
 * What was typed here since `before`, together with what others saved since then. Objects merge field by field, lists item
 * by item: an object is known by its `uid` or `id`, a text by its place in `before`, also once it was rewritten there, and
 * a number by itself.
 */
export const mergeChanges = <Values extends object>(
  before: object,
  own: Values,
  now: object,
  options: MergeOptions = {},
): Merged<Values> => {
  const conflicts: Record<string, unknown> = {};

  const choose = (before: unknown, own: unknown, now: unknown, path: string) => {
    if (isSameValue(before, now) || isSameValue(own, now)) return own;
    if (isSameValue(own, before)) return now;
    // Two items share a place when the first stays removed.
    conflicts[path] ??= now;
    // An item that was removed here and changed by somebody else comes back.
    return own === undefined && !options.staysRemoved ? now : own;
  };

  /** A field that both have changed is told with the whole item, by which a person knows it. */
  const mergeItem = (before: unknown, own: unknown, now: unknown, path: string) => {
    if (!isRecord(before) || !isRecord(own) || !isRecord(now)) return choose(before, own, now, path);
    if ([own, now].some((after) => options.isReplaced?.(before, after))) return choose(before, own, now, path);
    const merged = mergeChanges(before, own, now, options);
    if (Object.keys(merged.conflicts).length > 0) conflicts[path] = now;
    return merged.values;
  };

  const mergeFields = (before: object, own: object, now: object, path: string) => {
    const [fieldsBefore, ownFields, fieldsNow] = [before, own, now].map((fields) => new Map(Object.entries(fields)));
    const names = new Set([...Object.keys(own), ...Object.keys(now)]);
    return Object.fromEntries(
      [...names].map((name) => [
        name,
        merge(fieldsBefore?.get(name), ownFields?.get(name), fieldsNow?.get(name), path + name),
      ]),
    );
  };

  const merge = (before: unknown, own: unknown, now: unknown, path: string): unknown => {
    if (isRecord(own) && isRecord(now)) return mergeFields(isRecord(before) ? before : {}, own, now, `${path}.`);
    const [itemsBefore, ownItems, itemsNow] = [before ?? [], own, now].map((list) => keyItems(list, before));
    if (!itemsBefore || !ownItems || !itemsNow) return choose(before, own, now, path);
    const [first, last] = isOnlyReorderedIn(itemsNow, itemsBefore, ownItems)
      ? [itemsNow, ownItems]
      : [ownItems, itemsNow];
    const items: unknown[] = [];
    for (const key of insertKeys([...first.keys()], [...last.keys()])) {
      const item = mergeItem(itemsBefore.get(key), ownItems.get(key), itemsNow.get(key), `${path}.${items.length}`);
      if (item !== undefined) items.push(item);
    }
    return items;
  };

  return { values: mergeFields(before, own, now, "") as Values, conflicts };
};

type Items = Map<unknown, unknown>;

/** Lists keep the order of this page, unless only the others moved their items. */
const isOnlyReorderedIn = (now: Items, before: Items, own: Items) => {
  const orderOf = (items: Items) =>
    [...items.keys()].filter((key) => now.has(key) && before.has(key) && own.has(key)).join();
  return orderOf(now) !== orderOf(before) && orderOf(own) === orderOf(before);
};

/** Each key that `keys` doesn't have yet comes before the one that it precedes in `others`. */
const insertKeys = (keys: unknown[], others: unknown[]) => {
  let place = keys.length;
  for (const key of others.toReversed()) {
    if (!keys.includes(key)) keys.splice(place, 0, key);
    place = keys.indexOf(key);
  }
  return keys;
};

/** The items of a list by their key; null when two have the same one, or for what is no list. */
const keyItems = (list: unknown, before: unknown) => {
  if (!Array.isArray(list)) return null;
  const places = list.some(isText) ? findFormerPlaces(list, Array.isArray(before) ? before : []) : [];
  const keyOf = (item: unknown, index: number) => {
    if (isPlainObject(item)) return item.uid ?? item.id;
    if (!isText(item)) return item;
    const twins = list.slice(0, index).filter((other) => other === item);
    return places[index] === undefined ? `new ${twins.length} ${item}` : `at ${places[index]}`;
  };
  const items: Items = new Map(list.map((item, index) => [keyOf(item, index), item]));
  return items.size === list.length && !items.has(undefined) ? items : null;
};

const isText = (item: unknown) => typeof item === "string";
