import type { ReactNode } from "react";
import { expect } from "vitest";
import type { DocumentAtom, DocumentDefinition } from "@/documents/atoms/documentDefinition";
import { isCvSectionTitle } from "@/documents/atoms/isCvSectionTitle";

export const atom = (key: string, element: ReactNode, more?: Partial<DocumentAtom>): DocumentAtom => ({
  key,
  element,
  ...more,
});

/** A bare one-column document, whose page has room for 48 lines of 20 px and a half. */
export const plainDefinition = (atoms: DocumentAtom[], more?: Partial<DocumentDefinition>): DocumentDefinition => ({
  key: "plain",
  columns: [atoms],
  margins: { top: 20, right: 20, bottom: 20, left: 20 },
  appearanceStyle: { fontFamily: "Lato", fontSize: "14px", lineHeight: "20px" },
  pageStyle: {},
  containerClass: null,
  columnClasses: [null],
  sectionClass: () => "",
  pageClass: () => "",
  renderBackground: () => null,
  renderColumnHeader: () => null,
  columnStyle: () => null,
  isSectionTitle: isCvSectionTitle,
  ...more,
});

/** The visible pages under `root`, once they are laid out. */
export const laidOutPages = async (root: Element) => {
  await expect.poll(() => root.querySelector("[data-document-layout-ready=true]")).not.toBeNull();
  return [...root.querySelectorAll("[data-document-visible-page]")];
};
