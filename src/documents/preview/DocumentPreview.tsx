/*
 * Turns a document definition into visible A4 pages. The atoms of each column are grouped by
 * section and drawn once in a hidden host, which `useDocumentLayout` receives through `hostRef`.
 * The hook gives back the atoms per column and page; these are turned into pages of columns and
 * drawn with `DocumentPage`. With `previewOnlyOnePage` there is no host and all groups go on one
 * page.
 */
import { useEffect, useMemo } from "react";
import type { DocumentDefinition, DocumentStyle } from "../atoms/documentDefinition";
import { fontFaceVariables } from "../fonts/pdfFontFaces";
import { groupAtomsBySection, normalizeDocumentAtoms } from "./atomGroups";
import { DocumentPage, type ElementClickHandler } from "./DocumentPage";
import { useDocumentLayout } from "./useDocumentLayout";
import "../fonts/documentFonts.css";
import "./documentPreview.css";

type Props = {
  id?: string | number;
  /** Every new value is laid out again: build it with `useMemo`. */
  definition: DocumentDefinition;
  /** Scale of the visible pages; measuring is always done at scale 1. */
  zoom?: number;
  onPagesCount?: (count: number) => void;
  /** One unmeasured page that holds every atom, for thumbnails. */
  previewOnlyOnePage?: boolean;
  /**
   * Limits the drawn pages only; `onPagesCount` still gets the full number.
   */
  renderPageLimit?: number;
  onElementClick?: ElementClickHandler;
};

/** A document laid out on A4 pages. Its classes and attributes are what the PDF snapshot reads. */
export const DocumentPreview = ({
  id,
  definition,
  zoom = 1,
  onPagesCount,
  previewOnlyOnePage = false,
  renderPageLimit = Number.POSITIVE_INFINITY,
  onElementClick,
}: Props) => {
  const groupsPerColumn = useMemo(
    () =>
      definition.columns.map((atoms) => groupAtomsBySection(normalizeDocumentAtoms(atoms, definition.isSectionTitle))),
    [definition],
  );
  const layout = useDocumentLayout(definition.key, groupsPerColumn, !previewOnlyOnePage);
  const { hostRef, pagesPerColumn } = layout;
  const isReady = previewOnlyOnePage || layout.isCurrent;

  // Swaps column-then-page into page-then-column. Columns of 3 and 1 pages give 3 pages, the
  // second column being empty on the last two. Before the first layout there is one page with
  // empty columns.
  const pages = useMemo(() => {
    if (previewOnlyOnePage) return [groupsPerColumn];
    const count = Math.max(1, ...(pagesPerColumn ?? []).map((columnPages) => columnPages.length));
    return Array.from({ length: count }, (_, pageIndex) =>
      groupsPerColumn.map((_, column) => groupAtomsBySection(pagesPerColumn?.[column]?.[pageIndex] ?? [])),
    );
  }, [previewOnlyOnePage, groupsPerColumn, pagesPerColumn]);

  useEffect(() => {
    if (isReady) onPagesCount?.(pages.length);
  }, [isReady, pages.length, onPagesCount]);

  // Memoized so that a new zoom or page limit leaves the measured DOM untouched. There is one
  // template per page kind, and the source page uses index 1, so it is styled as a continuation
  // page.
  const measuringPages = useMemo(() => {
    const emptyColumns = groupsPerColumn.map(() => []);
    return (
      <>
        <DocumentPage use="source" definition={definition} pageIndex={1} groupsPerColumn={groupsPerColumn} />
        <DocumentPage use="template" definition={definition} pageIndex={0} groupsPerColumn={emptyColumns} />
        <DocumentPage use="template" definition={definition} pageIndex={1} groupsPerColumn={emptyColumns} />
      </>
    );
  }, [definition, groupsPerColumn]);

  // A limit of 0 still draws one page, and 2.7 draws two. `isLast` below refers to this shortened
  // list, so no page break follows the last drawn page.
  const drawnPages = pages.slice(0, Math.max(1, Math.floor(renderPageLimit)));
  const hostStyle: DocumentStyle = { "--document-zoom": zoom };

  return (
    <div
      id={id?.toString()}
      className="document-preview"
      style={{ ...fontFaceVariables(definition.appearanceStyle.fontFamily ?? ""), ...definition.appearanceStyle }}
      data-document-layout-ready={isReady}
      data-document-has-rendered-layout={previewOnlyOnePage || pagesPerColumn !== null}
      data-document-layout-error={layout.error}
    >
      {!previewOnlyOnePage && (
        <div
          ref={hostRef}
          className="document-pagination-measure-host"
          style={hostStyle}
          data-document-show-initial-layout="true"
          aria-hidden="true"
        >
          {measuringPages}
        </div>
      )}
      <div className="document-preview-pages" style={{ zoom }}>
        {drawnPages.map((columns, pageIndex) => (
          <DocumentPage
            key={pageIndex}
            use="visible"
            definition={definition}
            pageIndex={pageIndex}
            groupsPerColumn={columns}
            isLast={pageIndex === drawnPages.length - 1}
            onElementClick={onElementClick}
          />
        ))}
      </div>
    </div>
  );
};
