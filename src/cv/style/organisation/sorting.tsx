/*
 * Sets up drag-and-drop lists whose rows move by a handle, with French messages for screen
 * readers. A row calls `useSortable` inside `SortingContext` and shares that one result between
 * `sortableRowProps`, which positions the row, and `DragHandle`, which starts the drag. Reordering
 * the data is left to the handlers passed as props.
 */
import {
  type Active,
  type Announcements,
  DndContext,
  type DndContextProps,
  KeyboardSensor,
  MeasuringStrategy,
  type Over,
  PointerSensor,
  useSensor,
  useSensors,
} from "@dnd-kit/core";
import { sortableKeyboardCoordinates, type useSortable } from "@dnd-kit/sortable";
import { CSS } from "@dnd-kit/utilities";
import { GripVertical } from "lucide-react";

const keyboardOptions = { coordinateGetter: sortableKeyboardCoordinates };
/**
 * Lists are measured outside drags too, so positions stay right when rows appear or change size.
 */
const measuring = { droppable: { strategy: MeasuringStrategy.Always } };

/** Every row and list carries its `label` in its data. */
const labelOf = ({ data }: Active | Over) => `« ${data.current?.label} »`;

const announcements: Announcements = {
  onDragStart: ({ active }) => `Déplacement de ${labelOf(active)}.`,
  // Over nothing, or over the dragged row itself, this returns undefined and nothing new is
  // announced.
  onDragOver: ({ active, over }) => (over && over.id !== active.id ? `Sur ${labelOf(over)}.` : undefined),
  onDragEnd: () => "Déplacement terminé.",
  onDragCancel: () => "Déplacement annulé.",
};
const accessibility = {
  announcements,
  screenReaderInstructions: {
    draggable: "Espace pour saisir, les flèches pour déplacer, Espace pour déposer, Échap pour annuler.",
  },
};

/** Rows that are dragged by their handle, with a pointer or the keyboard. */
export const SortingContext = (props: DndContextProps) => {
  const sensors = useSensors(useSensor(PointerSensor), useSensor(KeyboardSensor, keyboardOptions));
  // `props` comes last, so a caller that passes its own `sensors`, `measuring` or `accessibility`
  // replaces the whole object given here.
  return <DndContext sensors={sensors} measuring={measuring} accessibility={accessibility} {...props} />;
};

type Sortable = ReturnType<typeof useSortable>;

/** A row follows the pointer without being scaled, and lands without a transition. */
export const sortableRowProps = ({ setNodeRef, transform, transition, isSorting, isDragging }: Sortable) => ({
  ref: setNodeRef,
  "data-dragging": isDragging,
  style: {
    transform: CSS.Translate.toString(transform),
    transition: isSorting ? transition : undefined,
    ...(isDragging && { zIndex: 1000, opacity: 0.86 }),
  },
});

type DragHandleProps = { sortable: Sortable; label: string; className: string };

/**
 * The listeners sit on the button, so the rest of the row stays clickable. `touch-none` keeps the
 * browser from scrolling instead of dragging, and the role description must follow the spread
 * attributes to replace dnd-kit's own.
 */
export const DragHandle = ({ sortable, label, className }: DragHandleProps) => (
  <button
    type="button"
    ref={sortable.setActivatorNodeRef}
    {...sortable.attributes}
    {...sortable.listeners}
    aria-roledescription="déplaçable"
    aria-label={`Déplacer ${label}`}
    title="Glisser pour réordonner"
    disabled={sortable.attributes["aria-disabled"]}
    className={`grid shrink-0 touch-none place-items-center rounded-control text-muted not-disabled:cursor-grab! disabled:opacity-35 ${className}`}
  >
    <GripVertical size={18} strokeWidth={1.75} aria-hidden />
  </button>
);
