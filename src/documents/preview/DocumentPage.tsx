/*
 * Draws one A4 page: the page box with its margins, the background, and one slot per column that
 * holds the groups of atoms. The same markup serves three uses, and `use` decides which data
 * attributes mark the page. On the source page the column, group and atom indexes are written out
 * too, so that an element can be traced back to its atom. A click or key press travels from `Item`
 * to `onElementClick` with the section and an entry index.
 */
import type { HTMLAttributes, SyntheticEvent } from "react";
import type { DocumentAtom, DocumentDefinition, DocumentStyle } from "../atoms/documentDefinition";
import { pageHeightMm, pageWidthMm } from "../records/pdfContract";
import { type AtomGroup, defaultSection, hasContent, isTitle } from "./atomGroups";

/**
 * `subIndex` is null when neither the clicked entry nor its atom has an index.
 */
export type ElementClickHandler = (section: string, subIndex: number | null) => void;

type Props = {
  definition: DocumentDefinition;
  pageIndex: number;
  /**
   * The outer index is the column, the same one that picks from `definition.columnClasses`. An
   * empty inner array still draws the column with an empty slot.
   */
  groupsPerColumn: AtomGroup[][];
  /** "source" holds every atom, for the paginator to copy; "template" is the empty page that it fills. */
  use: "source" | "template" | "visible";
  /**
   * When it is left out, the page ends with a forced page break.
   */
  isLast?: boolean;
  onElementClick?: ElementClickHandler;
};

/** One A4 page. The measured pages and the visible ones share this markup, so they look the same. */
export const DocumentPage = ({ definition, pageIndex, groupsPerColumn, use, isLast, onElementClick }: Props) => {
  const kind = pageIndex === 0 ? "first" : "continuation";
  const isSource = use === "source";

  const columns = groupsPerColumn.map((groups, columnIndex) => (
    <div
      key={columnIndex}
      className={classes("document-pagination-column", definition.columnClasses[columnIndex])}
      style={{
        height: "100%",
        minHeight: 0,
        boxSizing: "border-box",
        ...definition.columnStyle(pageIndex, columnIndex),
      }}
    >
      {definition.renderColumnHeader(pageIndex, columnIndex)}
      <div className="document-pagination-slot" data-document-column-index={columnIndex}>
        {groups.map((group, groupIndex) => {
          // Atoms that name no section have nothing to report, so their group stays inert.
          // `groupIndex` is the position in `groups`, and a group skipped by `hasContent` still
          // uses up its number.
          const onClick = group.section === defaultSection ? undefined : onElementClick;
          return (
            hasContent(group) && (
              <div
                key={group.items[0]?.key}
                className={classes(definition.sectionClass(group.section), onClick && "document-section-clickable")}
                data-document-column-index={isSource ? columnIndex : undefined}
                data-document-group-index={isSource ? groupIndex : undefined}
              >
                {group.items.map((atom, atomIndex) => (
                  <Item
                    key={atom.key}
                    atom={atom}
                    section={group.section}
                    sourceIndex={isSource ? atomIndex : undefined}
                    onClick={onClick}
                  />
                ))}
              </div>
            )
          );
        })}
      </div>
    </div>
  ));

  // `|| undefined` makes React leave the attribute out. A plain `false` would be written as the
  // text "false", and a selector that tests for the attribute would still match.
  return (
    <div
      className={classes("document-page", definition.pageClass(pageIndex))}
      style={buildA4PageStyle(definition, isLast)}
      data-document-page-kind={kind}
      data-document-page-index={pageIndex}
      data-document-source-page={isSource || undefined}
      data-document-template-page={use === "template" ? kind : undefined}
      data-document-visible-page={use === "visible" ? pageIndex : undefined}
    >
      {definition.renderBackground(pageIndex)}
      {definition.containerClass ? <div className={definition.containerClass}>{columns}</div> : columns}
    </div>
  );
};

type ItemProps = { atom: DocumentAtom; section: string; sourceIndex?: number; onClick?: ElementClickHandler };

const Item = ({ atom, section, sourceIndex, onClick }: ItemProps) => {
  // A missing or fractional index becomes undefined, which drops both attributes below; 0 is kept.
  const subIndex = Number.isInteger(atom.subIndex) ? atom.subIndex : undefined;

  const activate = (event: SyntheticEvent) => {
    event.stopPropagation();
    // An atom can hold several entries, each with its own index.
    const entry = event.target instanceof Element ? event.target.closest("[data-document-sub-index]") : null;
    // The search starts at the event's target and can end on the item's own div, which carries
    // `subIndex`. With an atom of index 1 that holds a span of index 4, a click on the span gives
    // 4 and a click beside it gives 1. Without an attribute, `parseInt("")` gives NaN and the
    // atom's index is used.
    const entryIndex = Number.parseInt(entry?.getAttribute("data-document-sub-index") ?? "", 10);
    onClick?.(section, Number.isNaN(entryIndex) ? (subIndex ?? null) : entryIndex);
  };
  // Spread on the item only when there is a handler, so an inert item gets no role and no tab
  // stop.
  const button: HTMLAttributes<HTMLElement> = {
    role: "button",
    tabIndex: 0,
    onClick: activate,
    onKeyDown: (event) => {
      if (event.key !== "Enter" && event.key !== " ") return;
      // Without this, the space bar would also scroll the view.
      event.preventDefault();
      activate(event);
    },
  };

  return (
    <div
      className={classes(
        isTitle(atom) ? "document-section-title" : "document-section-item",
        onClick && "document-element-clickable",
      )}
      data-section={section === defaultSection ? undefined : section}
      data-document-atom-key={atom.key}
      data-sub-index={subIndex}
      data-document-sub-index={subIndex}
      data-document-atom-index={sourceIndex}
      data-document-atom-kind={sourceIndex === undefined ? undefined : atom.kind}
      {...(onClick && button)}
    >
      {atom.element}
    </div>
  );
};

/**
 * The size is fixed three times so that content cannot stretch the page: too much of it then shows
 * as a `scrollHeight` above `clientHeight`, which is what `TrialPage.fits` compares. With
 * `border-box` the margins lie inside the sheet, so a left of 15 and a right of 10 leave an inner
 * width of `pageWidthMm - 25`. `pageStyle` comes last and overrides what stands before it.
 */
const buildA4PageStyle = ({ margins, pageStyle }: DocumentDefinition, isLast = false): DocumentStyle => {
  const { top, right, bottom, left } = margins;
  const width = `${pageWidthMm}mm`;
  const height = `${pageHeightMm}mm`;
  return {
    width,
    minWidth: width,
    maxWidth: width,
    height,
    minHeight: height,
    maxHeight: height,
    margin: 0,
    padding: `${top}mm ${right}mm ${bottom}mm ${left}mm`,
    boxSizing: "border-box",
    display: "flex",
    flexDirection: "column",
    justifyContent: "flex-start",
    overflow: "hidden",
    breakAfter: isLast ? "auto" : "page",
    background: "white",
    position: "relative",
    transform: "none",
    "--document-page-margin-top": `${top}mm`,
    "--document-page-margin-right": `${right}mm`,
    "--document-page-margin-bottom": `${bottom}mm`,
    "--document-page-margin-left": `${left}mm`,
    "--document-page-inner-width": `${pageWidthMm - left - right}mm`,
    "--document-page-inner-height": `${pageHeightMm - top - bottom}mm`,
    ...pageStyle,
  };
};

/**
 * Skips null, undefined and empty names, which would otherwise leave stray words or spaces in the
 * attribute.
 */
const classes = (...names: (string | null | undefined)[]) => names.filter(Boolean).join(" ");
