import { isPlainObject } from "@/core/values/isPlainObject";
import type { CvContent } from "@/documents/records/cv";
import { parseListValue } from "@/documents/records/sectionContent";
import { itemListSections } from "@/documents/records/sectionKeys";

const listKeys: readonly string[] = [...itemListSections, "langues"];

type NewId = (number: number) => string;

/** An id of its own for each item that has none, or the same one as an item above it. */
const identifyItems = (list: unknown[], newId: NewId) => {
  const usedIds = new Set(list.map((item) => isPlainObject(item) && item.id));
  const idsAbove = new Set<unknown>();
  return list.map((item, position) => {
    if (!isPlainObject(item)) return item;
    const isIdentified = item.id && !idsAbove.has(item.id);
    idsAbove.add(item.id);
    if (isIdentified) return item;
    let id = newId(position);
    for (let number = position + 1; usedIds.has(id); number++) id = newId(number);
    usedIds.add(id);
    return { ...item, id };
  });
};

/**
 * Two people may change one list at once: the items that have an id are merged one by one, and a list without ids only
 * as a whole.
 */
export const withItemIds = <Content extends Partial<CvContent>>(content: Content, newId: NewId): Content => {
  const lists = listKeys.flatMap((key) => {
    const list = parseListValue(content[key]);
    return list.length > 0 ? [[key, identifyItems(list, newId)]] : [];
  });
  return { ...content, ...Object.fromEntries(lists) };
};
