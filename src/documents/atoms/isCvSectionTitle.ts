import { isValidElement, type ReactNode } from "react";
import type { DocumentAtom } from "./documentDefinition";

const titleClasses = [
  "cv-classic-title",
  "cv-moderne-titre-gauche",
  "cv-moderne-titre-droite",
  "cv-elegant-titre-gauche",
  "cv-elegant-titre-droite",
  "cv-ats-section-title",
  "cv-signature-section-title",
  "cv-timeline-title",
  "cv-rubis-title",
  "cv-diagonal-title",
];

/** A title says so by its `kind`, or by the class of its element's single child. */
export const isCvSectionTitle = ({ kind, element }: DocumentAtom): boolean => {
  if (kind === "title") return true;
  const child = isValidElement<{ children?: ReactNode }>(element) ? element.props.children : null;
  const className = isValidElement<{ className?: string }>(child) ? child.props.className : undefined;
  return titleClasses.some((titleClass) => className?.includes(titleClass));
};
