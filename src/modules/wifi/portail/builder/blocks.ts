import type { Component } from "grapesjs";
import { groupBy } from "@/core/values/groupBy";
import { slotAttribute, slotType } from "../../records/portalDesign";

/** The texts that stand directly in a block, without the blanks between its elements. */
export const textNodesOf = (block: Component) => {
  const children = block.components().models;
  return children.filter(
    (child) => child.is("textnode") && (children.length === 1 || !/^\s+$/.test(child.get("content") ?? "")),
  );
};

/** The slots of a block, itself included, by the kind of content that each holds. */
const slotsIn = (block: Component) => {
  const slots = [block, ...block.findType(slotType)].filter((found) => found.is(slotType));
  return groupBy(slots, (slot) => slot.getAttributes()[slotAttribute]);
};

/** Without its slots a portal has no login form: the last one of a kind can’t be deleted, nor what holds it. */
export const holdsLastSlot = (block: Component) => {
  const slotsOfPage = slotsIn(block.parents().at(-1) ?? block);
  return [...slotsIn(block)].some(([kind, slots]) => slots.length === slotsOfPage.get(kind)?.length);
};

export const isFixed = (block: Component) => block.get("removable") === false || holdsLastSlot(block);
