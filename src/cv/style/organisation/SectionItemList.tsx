/*
 * Lists one section's items as sortable rows in a drag context of their own, apart from the one
 * that moves whole sections. A drop turns both row ids back into indexes and sends the move to
 * updateCv.
 */
import { closestCenter, type DragEndEvent } from "@dnd-kit/core";
import { SortableContext, useSortable, verticalListSortingStrategy } from "@dnd-kit/sortable";
import { useRef } from "react";
import type { SectionKey } from "@/documents/records/sectionKeys";
import type { CvTabProps } from "../cvStylePatch";
import { getChildrenForSection, reorderSectionItems } from "./sectionItems";
import { DragHandle, SortingContext, sortableRowProps } from "./sorting";

/** The items of one section, which are reordered among themselves. */
export const SectionItemList = ({ cv, updateCv, sectionKey }: CvTabProps & { sectionKey: SectionKey }) => {
  // The ids name places and not items: the second row of langues is child-langues-1 whatever it
  // shows. The index counts shown items, which is what reorderSectionItems expects.
  const items = getChildrenForSection(cv, sectionKey).map(({ label }, index) => ({
    id: `child-${sectionKey}-${index}`,
    label,
  }));
  // `drop` finds the row to focus by counting buttons, so each row must hold exactly one.
  const list = useRef<HTMLOListElement>(null);
  const drop = ({ active, over }: DragEndEvent) => {
    const from = items.findIndex(({ id }) => id === active.id);
    const to = items.findIndex(({ id }) => id === over?.id);
    // When the drop is over nothing, over?.id is undefined, matches no row and leaves `to` at -1.
    if (to === -1 || to === from) return;
    updateCv((latest) => reorderSectionItems(latest, sectionKey, from, to));
    // The rows stay, and show other items.
    requestAnimationFrame(() => list.current?.querySelectorAll("button")[to]?.focus());
  };
  return (
    <SortingContext collisionDetection={closestCenter} onDragEnd={drop}>
      <SortableContext items={items} strategy={verticalListSortingStrategy}>
        <ol ref={list} className="border-line border-t py-1 pr-2 pl-1 @xs/sections:pl-6">
          {items.map((item) => (
            <CvSectionChildItem key={item.id} {...item} isAlone={items.length === 1} />
          ))}
        </ol>
      </SortableContext>
    </SortingContext>
  );
};

const CvSectionChildItem = ({ id, label, isAlone }: { id: string; label: string; isAlone: boolean }) => {
  // A lone item has nothing to change places with, so its dragging is disabled.
  const sortable = useSortable({ id, data: { label }, disabled: isAlone });
  return (
    <li
      {...sortableRowProps(sortable)}
      data-dnd-role="child-item"
      className="relative flex items-center rounded-control text-sm data-[dragging=true]:bg-raised data-[dragging=true]:shadow-float"
    >
      <DragHandle sortable={sortable} label={label} className="size-8 pointer-coarse:h-10" />
      <span className="wrap-anywhere line-clamp-2 leading-4">{label}</span>
    </li>
  );
};
