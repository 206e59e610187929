/*
 * Renders one section as a sortable row with a handle, a toggle for its items, a title that can be
 * edited and a menu of actions. A drag reaches the surrounding context through the data registered
 * with the row, while renames and moves from the menu go to updateCv as functions of the latest
 * CV. Title field and menu work as a pair: a menu entry opens the field, and Enter or Escape sends
 * the focus back to the menu's button, which blurs the field and so ends the edit.
 */
import { useSortable } from "@dnd-kit/sortable";
import { ChevronDown, ChevronUp } from "lucide-react";
import { type KeyboardEvent, useRef, useState } from "react";
import { getSectionTitle } from "@/documents/records/activeSections";
import type { ColumnSide } from "@/documents/records/cvLayout";
import { isCustomSectionKey, type SectionKey } from "@/documents/records/sectionKeys";
import { BoutonIcon } from "@/ui/buttons/BoutonIcon";
import { MenuModal, type MenuModalItem } from "@/ui/menu/MenuModal";
import type { CvTabProps } from "../cvStylePatch";
import { SectionItemList } from "./SectionItemList";
import { renameSection, setSectionSide, supportsPositions } from "./sectionMoves";
import { DragHandle, sortableRowProps } from "./sorting";

/**
 * The column passes these ids to SortableContext and the row registers under the same one. The two
 * must match for dnd-kit to find the row's index.
 */
export const sectionRowId = (key: SectionKey) => `sec-${key}`;

const positions = [
  { key: "position-left", side: "leftAtoms", label: "Gauche" },
  { key: "position-right", side: "rightAtoms", label: "Droite" },
] as const;

type CvSectionItemProps = CvTabProps & {
  sectionKey: SectionKey;
  side: ColumnSide;
  isExpanded: boolean;
  onToggle: () => void;
};

/** A section's row. In a narrow column its title has a line of its own, above the buttons. */
export const CvSectionItem = ({ cv, updateCv, sectionKey, side, isExpanded, onToggle }: CvSectionItemProps) => {
  const title = getSectionTitle(cv, sectionKey);
  // The tab's placeOf reads `sectionKey` and `side` from this data, for the dragged row as well as
  // for the row under it.
  const sortable = useSortable({ id: sectionRowId(sectionKey), data: { sectionKey, side, label: title } });
  const [isEditing, setIsEditing] = useState(false);
  const menu = useRef<HTMLSpanElement>(null);

  const rename = (text: string) => updateCv((latest) => renameSection(latest, sectionKey, text));
  // An unchanged text sends nothing, so opening and leaving the field does not turn a default
  // title into one of the person's own.
  const endEdit = (text: string | null) => {
    setIsEditing(false);
    if (text !== null && text !== title) rename(text);
  };
  const moveTo = (column: ColumnSide) => {
    // Looked up before the update, because `menu` no longer points into the page once this row has
    // left its column. The wrapper around the lists outlives the move.
    const lists = menu.current?.closest("[data-section-lists]");
    updateCv((latest) => setSectionSide(latest, sectionKey, column));
    // The row is mounted anew in its other column, and the focus follows it there.
    const trigger = `[data-section-key="${CSS.escape(sectionKey)}"] [aria-haspopup]`;
    // Waits a frame, so that the row has been rendered in its new column before it is searched
    // for.
    requestAnimationFrame(() => lists?.querySelector<HTMLElement>(trigger)?.focus());
  };
  const actions: MenuModalItem[] = [
    { key: "edit-title", label: "Modifier le titre", onClick: () => setIsEditing(true) },
  ];
  // A custom section takes its title from the person, so it gets no entry for a default one.
  if (!isCustomSectionKey(sectionKey))
    actions.push({ key: "reset-title", label: "Rétablir le titre par défaut", onClick: () => rename("") });
  // Without two columns there is no side to choose. The tick marks the present one.
  if (supportsPositions(cv))
    actions.push(
      ...positions.map((position) => ({
        key: position.key,
        label: position.side === side ? `✓ ${position.label}` : position.label,
        onClick: () => moveTo(position.side),
      })),
    );

  const { isOver, isDragging, activeIndex, index, active } = sortable;
  // A row dragged up lands before the row it is over, and one dragged down lands after it. Over
  // index 1, a row from index 3 gives "before" and a row from index 0 gives "after".
  const dropPosition = isOver && !isDragging ? (activeIndex > index ? "before" : "after") : undefined;

  // The gap between rows is padding: a drop in a margin would miss both rows and go to the end of the column.
  return (
    <li
      {...sortableRowProps(sortable)}
      data-dnd-role="section-item"
      data-section-key={sectionKey}
      data-drop-position={dropPosition}
      className="group/section relative select-none pb-2.5"
    >
      <div className="rounded-card border border-line bg-surface group-data-[dragging=true]/section:shadow-float group-data-held/section:border-accent group-data-held/section:bg-accent-soft">
        <div className="flex flex-wrap items-center px-1">
          <DragHandle sortable={sortable} label={`la section ${title}`} className="size-10 pointer-coarse:size-11" />
          <BoutonIcon
            icon={isExpanded ? ChevronUp : ChevronDown}
            aria-label={`Éléments de ${title}`}
            aria-expanded={isExpanded}
            onClick={onToggle}
          />
          <div className="@max-xs/sections:order-first min-w-0 @xs/sections:flex-1 @max-xs/sections:basis-full px-2 @max-xs/sections:pt-2.5">
            {isEditing ? (
              <TitleField title={title} onEnd={endEdit} leave={() => menu.current?.querySelector("button")?.focus()} />
            ) : (
              <span className="wrap-anywhere block font-semibold @max-xs/sections:text-sm">{title}</span>
            )}
          </div>
          <span ref={menu} className="ml-auto flex">
            <MenuModal items={actions} placement="bottom-right" ariaLabel={`Actions pour ${title}`} />
          </span>
        </div>
        {isExpanded && <SectionItemList cv={cv} updateCv={updateCv} sectionKey={sectionKey} />}
      </div>
      {dropPosition && (
        <div
          aria-hidden
          style={{ height: active?.rect.current.initial?.height }}
          className={`pointer-events-none absolute inset-x-0 pb-2.5 ${dropPosition === "before" ? "bottom-full" : "top-full"}`}
        >
          <DropBox />
        </div>
      )}
    </li>
  );
};

/**
 * Fills its parent, so whoever places it must set the height: the dragged row's initial height
 * here, the store's placeholderHeight in a touch drag.
 */
export const DropBox = () => <div className="h-full rounded-card border-2 border-accent border-dashed" />;

type TitleFieldProps = {
  title: string;
  /** Receives null when the edit is cancelled. */
  onEnd: (text: string | null) => void;
  /** Moves the focus out of the field, which ends the edit. */
  leave: () => void;
};

/**
 * Kept outside the component so that its identity is stable. React would call an inline ref again
 * on each render, and the field would take the focus back.
 */
const focusOnMount = (field: HTMLInputElement | null) => field?.focus();

/**
 * The blur is the one place where the edit ends. Enter and a click elsewhere both hand over the
 * text, and Escape hands over null.
 */
const TitleField = ({ title, onEnd, leave }: TitleFieldProps) => {
  // A ref and not state, because the blur fires while `leave` is still running and must read the
  // new value at once.
  const isCancelled = useRef(false);
  const onKeyDown = (event: KeyboardEvent) => {
    if (event.key !== "Enter" && event.key !== "Escape") return;
    // The focus moves to a button during this key press, and without this line Enter could go on
    // to press that button.
    event.preventDefault();
    // Must be set before `leave`, whose blur reads it.
    isCancelled.current = event.key === "Escape";
    leave();
  };
  return (
    <input
      ref={focusOnMount}
      aria-label="Titre de la section"
      defaultValue={title}
      onKeyDown={onKeyDown}
      onBlur={({ target }) => onEnd(isCancelled.current ? null : target.value)}
      className="-outline-offset-1 h-9 w-full select-text rounded-control border border-field-line px-2"
    />
  );
};
