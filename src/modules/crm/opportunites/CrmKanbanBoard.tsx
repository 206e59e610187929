import {
  type Announcements,
  DndContext,
  type DragEndEvent,
  DragOverlay,
  KeyboardSensor,
  PointerSensor,
  type UniqueIdentifier,
  useDraggable,
  useDroppable,
  useSensor,
  useSensors,
} from "@dnd-kit/core";
import { GripVertical } from "lucide-react";
import { type ReactNode, type RefObject, useEffect, useMemo, useRef, useState } from "react";
import { createPortal } from "react-dom";
import { findColumn, jumpToColumn } from "./columnTargeting";

type KanbanItem = { id: number; title: string };
type KanbanColumn<Item> = { id: number; title: string; items: Item[] };

type CrmKanbanBoardProps<Item> = {
  columns: KanbanColumn<Item>[];
  /** The columns hold one page of a longer list: how many cards they show would be taken for how many there are. */
  isPartial: boolean;
  canDrag: boolean;
  /** Called for a drop on another column than the card’s own. */
  onMove: (item: Item, columnId: number) => void;
  /** The handle is null while cards can’t be dragged. */
  renderItem: (item: Item, dragHandle: ReactNode) => ReactNode;
};

const pointerOptions = { activationConstraint: { distance: 8 } };
const keyboardOptions = { coordinateGetter: jumpToColumn, scrollBehavior: "instant" as const };
// Slower than the default, which crosses a phone’s whole board before the finger can react.
const autoScroll = { acceleration: 4, threshold: { x: 0.15, y: 0.1 } };
const screenReaderInstructions = {
  draggable:
    "Espace pour saisir la carte, flèches gauche et droite pour choisir l’étape, Espace pour la déposer, Échap pour annuler.",
};

/** A phone would otherwise open on empty columns when the only deals are far along. */
const showFirstCard = (board: HTMLElement | null) => {
  const column = board?.querySelector<HTMLElement>("section:has([data-dragging])");
  if (board && column && column.offsetLeft + column.offsetWidth > board.clientWidth)
    board.scrollLeft = column.offsetLeft - 32;
};

/** Columns side by side, between which cards are dragged by mouse, finger or keyboard. */
export const CrmKanbanBoard = <Item extends KanbanItem>({
  columns,
  isPartial,
  canDrag,
  onMove,
  renderItem,
}: CrmKanbanBoardProps<Item>) => {
  const sensors = useSensors(useSensor(PointerSensor, pointerOptions), useSensor(KeyboardSensor, keyboardOptions));
  const [draggedId, setDraggedId] = useState<UniqueIdentifier | null>(null);
  const movedByKeyboard = useRef<number>(null);
  const findItem = (id: UniqueIdentifier | null) =>
    columns.flatMap(({ items }) => items).find((item) => item.id === id);
  const columnOf = (over: { id: UniqueIdentifier } | null) => columns.find(({ id }) => id === over?.id);
  const dragged = findItem(draggedId);

  /** Null for a card that is dropped on its own column, or beside the board. */
  const findMove = ({ active, over }: Pick<DragEndEvent, "active" | "over">) => {
    const [item, target] = [findItem(active.id), columnOf(over)];
    return item && target && !target.items.includes(item) ? { item, target } : null;
  };
  const drop = (event: DragEndEvent) => {
    setDraggedId(null);
    const move = findMove(event);
    if (!move) return;
    movedByKeyboard.current = event.activatorEvent instanceof KeyboardEvent ? move.item.id : null;
    onMove(move.item, move.target.id);
  };
  const announcements: Announcements = {
    onDragStart: ({ active }) => `Carte saisie : ${findItem(active.id)?.title}.`,
    onDragOver: ({ over }) => (over ? `Étape ${columnOf(over)?.title}.` : "Hors du tableau."),
    // A move is announced by the caller, once it is saved.
    onDragEnd: (event) => (findMove(event) ? undefined : "Déplacement annulé."),
    onDragCancel: () => "Déplacement annulé.",
  };

  return (
    <DndContext
      sensors={sensors}
      collisionDetection={findColumn}
      autoScroll={autoScroll}
      accessibility={{ announcements, screenReaderInstructions, restoreFocus: false }}
      onDragStart={({ active }) => setDraggedId(active.id)}
      onDragEnd={drop}
      onDragCancel={() => setDraggedId(null)}
    >
      <section
        ref={showFirstCard}
        aria-label="Étapes du pipeline"
        // biome-ignore lint/a11y/noNoninteractiveTabindex: the keyboard must be able to scroll it
        tabIndex={0}
        className="relative max-h-[max(24rem,100dvh-18rem)] overflow-auto rounded-card"
      >
        <div className="flex w-max min-w-full gap-2">
          {columns.map(({ id, title, items }) => (
            <CrmKanbanColumn key={id} {...{ id, title, isPartial }} count={items.length} disabled={!canDrag}>
              {items.map((item) => (
                <CrmKanbanCard key={item.id} {...{ item, canDrag, renderItem, movedByKeyboard }} />
              ))}
            </CrmKanbanColumn>
          ))}
        </div>
      </section>
      {/* A copy follows the pointer: the card itself would be clipped by the board, and would widen it. */}
      {createPortal(
        <DragOverlay
          dropAnimation={null}
          className="cursor-grabbing will-change-transform motion-reduce:transition-none!"
        >
          {dragged && (
            // Outside its pane the card takes the window’s taller layout, so the copy is cut to the card’s own size.
            <div inert className="h-full overflow-hidden rounded-card opacity-72 shadow-float ring-2 ring-accent">
              {renderItem(dragged, null)}
            </div>
          )}
        </DragOverlay>,
        document.body,
      )}
    </DndContext>
  );
};

type CrmKanbanColumnProps = {
  id: number;
  title: string;
  count: number;
  isPartial: boolean;
  disabled: boolean;
  children: ReactNode;
};

/** An empty one is narrow, so that more of the pipeline is in view. On a phone the next one just shows. */
const CrmKanbanColumn = ({ id, title, count, isPartial, disabled, children }: CrmKanbanColumnProps) => {
  const { setNodeRef, isOver } = useDroppable({ id, disabled });
  return (
    <section
      ref={setNodeRef}
      aria-label={title}
      data-over={isOver}
      className={`max-w-96 grow rounded-card border border-line bg-canvas data-[over=true]:border-accent data-[over=true]:bg-accent-soft ${count > 0 ? "w-68 max-sm:w-[calc(100cqw-3.875rem)]" : "w-34"}`}
    >
      <h2 className="wrap-anywhere sticky top-0 z-1 rounded-t-card bg-inherit px-3 py-2 font-semibold">
        {title} {!isPartial && <span className="font-normal text-muted tabular-nums">{count}</span>}
      </h2>
      <div className="flex min-h-16 flex-col gap-2 px-1.5 pb-1.5">{children}</div>
    </section>
  );
};

type CrmKanbanCardProps<Item> = Pick<CrmKanbanBoardProps<Item>, "canDrag" | "renderItem"> & {
  item: Item;
  movedByKeyboard: RefObject<number | null>;
};

const CrmKanbanCard = <Item extends KanbanItem>({
  item,
  canDrag,
  renderItem,
  movedByKeyboard,
}: CrmKanbanCardProps<Item>) => {
  const { attributes, listeners, isDragging, setNodeRef, setActivatorNodeRef, node } = useDraggable({
    id: item.id,
    disabled: !canDrag,
    attributes: { roleDescription: "carte déplaçable" },
  });

  // A moved card is mounted anew in its column, and would leave the keyboard at the top of the page.
  useEffect(() => {
    if (!canDrag || movedByKeyboard.current !== item.id) return;
    movedByKeyboard.current = null;
    if (document.activeElement === document.body) node.current?.querySelector<HTMLElement>("[data-handle]")?.focus();
  }, [canDrag, item.id, movedByKeyboard, node]);

  // Memoized: the kit renders every card each time that a drag enters another column.
  const content = useMemo(() => {
    const handle = canDrag && (
      <button
        {...attributes}
        {...listeners}
        ref={setActivatorNodeRef}
        type="button"
        data-handle
        aria-label={`Déplacer ${item.title}`}
        title="Glisser vers une autre étape"
        className="btn-icone cursor-grab touch-none"
      >
        <GripVertical size={20} strokeWidth={1.75} aria-hidden />
      </button>
    );
    return renderItem(item, handle || null);
  }, [item, canDrag, renderItem, attributes, listeners, setActivatorNodeRef]);

  return (
    <div ref={setNodeRef} data-dragging={isDragging} className="data-[dragging=true]:opacity-30">
      {content}
    </div>
  );
};
