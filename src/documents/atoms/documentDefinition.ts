import type { CSSProperties, ReactNode } from "react";

/** A style map that may also set CSS variables. */
export type DocumentStyle = CSSProperties & Record<`--${string}`, string | number>;

/** One block of a paginated document: it moves from page to page whole, or is cut between two lines. */
export type DocumentAtom = {
  /** Unique in the document. A piece cut from the atom is keyed `{key}-fragment-{n}`. */
  key: string;
  /** Consecutive atoms of one section are drawn in one section element. */
  section?: string;
  /** Position of the item in its section, handed back when the item is clicked. */
  subIndex?: number;
  /** A title is never cut and stays on the page of the block that follows it. */
  kind?: "title" | "content";
  /**
   * "none": never cut. "lines": may always be cut. Absent: may be cut unless it holds a picture or
   * `data-document-keep-together="true"`. The pieces of a cut atom keep only classes and the elements
   * b, br, div, em, i, li, ol, p, span, strong, u and ul.
   */
  fragmentation?: "lines" | "none";
  /** Takes the block before it along to the next page. */
  staysWithPrevious?: boolean;
  element: ReactNode;
};

/** In millimetres. */
export type DocumentMargins = { top: number; right: number; bottom: number; left: number };

/**
 * What the A4 paginator lays out. Every new value starts a layout, so build it with `useMemo`.
 * Pages after the first are all measured as page 1: their decorations must take the same room.
 */
export type DocumentDefinition = {
  /** The layout family: while a definition of the same key is laid out again, the previous pages stay on screen. */
  key: string;
  columns: DocumentAtom[][];
  margins: DocumentMargins;
  /** Set on the preview's root: font and CSS variables. */
  appearanceStyle: DocumentStyle;
  /** Merged last into the style of every page. */
  pageStyle: DocumentStyle;
  /** Class of an element that wraps the columns of each page. */
  containerClass: string | null;
  columnClasses: (string | null)[];
  sectionClass: (section: string) => string;
  pageClass: (pageIndex: number) => string;
  renderBackground: (pageIndex: number) => ReactNode;
  renderColumnHeader: (pageIndex: number, columnIndex: number) => ReactNode;
  columnStyle: (pageIndex: number, columnIndex: number) => DocumentStyle | null;
  isSectionTitle: (atom: DocumentAtom) => boolean;
};
