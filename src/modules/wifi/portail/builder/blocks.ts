import type { Component } from "grapesjs";
import { slotType } from "../../records/portalDesign";

/** The texts that stand directly in a block, without the blanks between its elements. */
export const textNodesOf = (block: Component) => {
  const children = block.components().models;
  return children.filter(
    (child) => child.is("textnode") && (children.length === 1 || !/^\s+$/.test(child.get("content") ?? "")),
  );
};

export const holdsSlot = (block: Component) => block.findType(slotType).length > 0;

/** Without its slots a portal has no login form: neither they nor what holds them can be deleted. */
export const isFixed = (block: Component) => block.get("removable") === false || holdsSlot(block);
