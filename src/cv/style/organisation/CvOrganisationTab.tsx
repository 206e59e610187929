/*
 * Shows a CV's sections in one or two sortable lists and turns drags into patches. Drags take two
 * routes: the dnd-kit context, which switches a section's column while it hovers and settles its
 * place on the drop, and a touch drag, which keeps its state in a store and reports a list and an
 * index. The columns read that store to place a gap, and the floating label reads it to follow the
 * finger. Both routes give updateCv a function, so a move is worked out from the latest CV.
 */
import {
  type Active,
  type CollisionDetection,
  closestCenter,
  closestCorners,
  type DragEndEvent,
  type DragOverEvent,
  type Over,
  pointerWithin,
  rectIntersection,
  useDroppable,
} from "@dnd-kit/core";
import { SortableContext, verticalListSortingStrategy } from "@dnd-kit/sortable";
import { useEffect, useEffectEvent, useRef, useState, useSyncExternalStore } from "react";
import { createPortal } from "react-dom";
import { useStore } from "@/core/session/createStore";
import { getSectionTitle } from "@/documents/records/activeSections";
import type { Cv } from "@/documents/records/cv";
import type { ColumnSide } from "@/documents/records/cvLayout";
import { normalizeSectionKey, type SectionKey } from "@/documents/records/sectionKeys";
import type { CvTabProps } from "../cvStylePatch";
import { ResettableTabHeader } from "../ResettableTabHeader";
import { CvSectionItem, DropBox, sectionRowId } from "./CvSectionItem";
import {
  dropSection,
  placeSectionInColumn,
  setSectionSide,
  shownSections,
  sideOf,
  supportsPositions,
} from "./sectionMoves";
import { createSectionTouchDrag, type SectionTouchDrag } from "./sectionTouchDrag";
import { SortingContext } from "./sorting";

type List = { id: string; side: ColumnSide; label: string };

/**
 * The single list still carries a side, since placeOf and the move functions work with one. Stored
 * placements do not count there.
 */
const singleList: List[] = [{ id: "sections-single", side: "leftAtoms", label: "Sections" }];
const columnLists: List[] = [
  { id: "sections-left", side: "leftAtoms", label: "Sections gauche" },
  { id: "sections-right", side: "rightAtoms", label: "Sections droite" },
];

/** The column of a row or of a list, and the section of a row. */
const placeOf = ({ data }: Pick<Active | Over, "data">) => ({
  key: normalizeSectionKey(data.current?.sectionKey) ?? undefined,
  side: data.current?.side === "rightAtoms" ? ("rightAtoms" as const) : ("leftAtoms" as const),
});

/** The row under the pointer, else its list. Outside both lists a section stays in its column. */
const detectCollision: CollisionDetection = (args) => {
  // Without pointer coordinates, as in a keyboard drag, the nearest corners decide among rows and
  // lists alike.
  if (!args.pointerCoordinates) return closestCorners(args);
  const rows = args.droppableContainers.filter((target) => placeOf(target).key);
  // The dragged row is itself among these rows, so a drag far from both lists can settle on it,
  // and `drop` then leaves the order alone.
  const ownColumn = {
    ...args,
    droppableContainers: rows.filter((row) => placeOf(row).side === placeOf(args.active).side),
  };
  // The order matters: a list also contains the pointer when one of its rows does, so rows are
  // tried alone first. The second test can then find just a list, and the third a row of the same
  // column that the dragged box overlaps.
  const found = [
    pointerWithin({ ...args, droppableContainers: rows }),
    pointerWithin(args),
    rectIntersection(ownColumn),
  ];
  return found.find((collisions) => collisions.length > 0) ?? closestCenter(ownColumn);
};

type CvOrganisationTabProps = CvTabProps & {
  collapsed: readonly SectionKey[];
  toggleExpand: (key: SectionKey) => void;
};

export const CvOrganisationTab = (tab: CvOrganisationTabProps) => {
  const { cv, updateCv } = tab;
  const lists = supportsPositions(cv) ? columnLists : singleList;

  const root = useRef<HTMLDivElement>(null);
  // Given as an initialiser, so later renders keep the same drag, and the effect, the columns and
  // the label share one store.
  const [touchDrag] = useState(createSectionTouchDrag);
  // An effect event sees the `lists` and `updateCv` of the latest render, so the effect need not
  // attach the drag again when the CV changes. An id that matches no list on show is ignored.
  const dropByTouch = useEffectEvent((key: SectionKey, listId: string, index: number) => {
    const list = lists.find(({ id }) => id === listId);
    if (list) updateCv((latest) => placeSectionInColumn(latest, key, list.side, index));
  });
  // What `attach` returns becomes the effect's cleanup.
  useEffect(() => (root.current ? touchDrag.attach(root.current, dropByTouch) : undefined), [touchDrag]);

  // Runs during the drag, before any drop. It changes the section's side alone and leaves its
  // place among the rows to `drop`.
  const switchColumn = ({ active, over }: DragOverEvent) => {
    const { key } = placeOf(active);
    if (!key || !over) return;
    const { side } = placeOf(over);
    // Hovering within the section's present column sends no patch.
    if (side !== sideOf(cv, key)) updateCv((latest) => setSectionSide(latest, key, side));
  };
  const drop = ({ active, over }: DragEndEvent) => {
    const { key } = placeOf(active);
    // Over its own row nothing is left to do, as switchColumn has already made any change of
    // column.
    if (!key || !over || over.id === active.id) return;
    const target = placeOf(over);
    // On a list's empty area target.key is undefined, and the section goes to the end of that
    // column.
    updateCv((latest) => dropSection(latest, key, target.side, target.key));
  };

  return (
    <>
      <ResettableTabHeader tab="organisation" updateCv={updateCv} />
      <SortingContext collisionDetection={detectCollision} onDragOver={switchColumn} onDragEnd={drop}>
        <div ref={root} data-section-lists className="grid auto-cols-fr grid-flow-col gap-2 overflow-x-clip">
          {lists.map((list) => (
            <SectionColumn key={list.id} list={list} touchDrag={touchDrag} {...tab} />
          ))}
        </div>
      </SortingContext>
      <FloatingLabel cv={cv} touchDrag={touchDrag} />
    </>
  );
};

type SectionColumnProps = CvOrganisationTabProps & { list: List; touchDrag: SectionTouchDrag };

const SectionColumn = ({ list, touchDrag: { store }, cv, updateCv, collapsed, toggleExpand }: SectionColumnProps) => {
  const { id, side, label } = list;
  // The data has no sectionKey, which is how detectCollision tells a list from a row.
  const { setNodeRef, isOver } = useDroppable({ id, data: { side, label } });
  const keys = shownSections(cv, side);
  // The snapshot is a plain number, so a move of the finger that leaves it unchanged does not
  // render the column again.
  const placeholderIndex = useSyncExternalStore(store.subscribe, () => {
    const { sec, targetType, overIndex } = store.get();
    // It is -1 when nothing is dragged or the dragged section is in the other column, and then no
    // index counts as beside it. For a section at index 1, indexes 1 and 2 hide the placeholder,
    // while 0 and 3 show it.
    const ownIndex = sec ? keys.indexOf(sec) : -1;
    // Beside the dragged section it would push the next one away from the finger.
    const isBeside = ownIndex !== -1 && (overIndex === ownIndex || overIndex === ownIndex + 1);
    return targetType === id && !isBeside ? overIndex : -1;
  });
  const placeholderHeight = useSyncExternalStore(store.subscribe, () => store.get().placeholderHeight);

  const rows = keys.map((key) => (
    <CvSectionItem
      key={key}
      {...{ cv, updateCv, side }}
      sectionKey={key}
      isExpanded={!collapsed.includes(key)}
      onToggle={() => toggleExpand(key)}
    />
  ));
  // Added after the mapping, so SortableContext, whose items come from `keys`, does not count it
  // as a row. It does count in rows.length, so an empty column shows the box in place of its hint.
  if (placeholderIndex !== -1)
    rows.splice(
      placeholderIndex,
      0,
      <li key="placeholder" aria-hidden style={{ height: placeholderHeight }} className="pb-2.5">
        <DropBox />
      </li>,
    );

  return (
    <div className="@container/sections flex flex-col gap-2">
      {supportsPositions(cv) && <ColumnHeading {...list} />}
      <SortableContext items={keys.map(sectionRowId)} strategy={verticalListSortingStrategy}>
        <ol
          ref={setNodeRef}
          aria-label={label}
          data-dnd={id}
          data-over={isOver}
          className="flex-1 rounded-card pb-10 data-[over=true]:bg-accent-soft"
        >
          {rows}
          {rows.length === 0 && (
            <li className="rounded-card border border-field-line border-dashed px-3 py-8 text-center text-muted text-sm">
              {supportsPositions(cv) ? "Glissez une section ici" : "Les sections que vous remplirez apparaîtront ici."}
            </li>
          )}
        </ol>
      </SortableContext>
    </div>
  );
};

/**
 * Draws both columns as small bars and fills the one that the heading belongs to.
 */
const ColumnHeading = ({ side, label }: List) => (
  <h3 className="flex items-center gap-2 pl-1 font-semibold text-muted text-sm">
    <span aria-hidden className="flex gap-0.5">
      {columnLists.map((column) => (
        <span
          key={column.id}
          className={`h-4.5 w-2 rounded-xs ${column.side === side ? "bg-accent" : "border border-field-line border-dashed"}`}
        />
      ))}
    </span>
    {label}
  </h3>
);

/** The title of the section that a finger drags. */
const FloatingLabel = ({ cv, touchDrag }: { cv: Cv; touchDrag: SectionTouchDrag }) => {
  // Subscribing here and not in the tab means that a move of the finger renders this label without
  // rendering the whole tab.
  const { sec, x, y } = useStore(touchDrag.store);
  if (!sec) return null;
  // In the body, no transformed or clipping ancestor can shift or cut the label. Taking off half
  // its own size centres it on the stored point.
  return createPortal(
    <div
      aria-hidden
      style={{ transform: `translate(calc(${x}px - 50%), calc(${y}px - 50%))` }}
      className="cv-dnd-ghost pointer-events-none fixed top-0 left-0 z-9 min-w-35 max-w-90 rounded-control bg-raised p-2 text-center font-semibold opacity-98 shadow-float"
    >
      {getSectionTitle(cv, sec)}
    </div>,
    document.body,
  );
};
