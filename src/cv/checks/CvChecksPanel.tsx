/*
 * Computes the checks of a CV and lists them in a carousel whose cards are buttons. A click passes
 * the check's section and entry to the parent, which does the opening.
 */
import { useMemo } from "react";
import type { Cv } from "@/documents/records/cv";
import type { KnownSectionKey } from "@/documents/records/sectionKeys";
import { buildCvChecks } from "./buildCvChecks";
import { CvChecksCarousel } from "./CvChecksCarousel";

type CvChecksPanelProps = { cv: Cv; onOpen: (section: KnownSectionKey, focusIndex?: number) => void };

/** The checks beside the preview: a card opens the section to complete. */
export const CvChecksPanel = ({ cv, onOpen }: CvChecksPanelProps) => {
  // Recomputed only for a new `cv` object: a CV changed in place would keep its old checks.
  const checks = useMemo(() => buildCvChecks(cv), [cv]);
  return (
    <div className="card flex flex-col gap-3">
      <p className="text-muted text-sm">
        Contrôles calculés à partir des informations de votre CV, sans IA générative. Ils signalent des éléments à
        vérifier ou à compléter.
      </p>
      <CvChecksCarousel checks={checks} onSelect={({ section, focusIndex }) => onOpen(section, focusIndex)} />
    </div>
  );
};
