import { type RefObject, useLayoutEffect, useRef, useState } from "react";
import { clamp } from "@/core/values/clamp";
import { pageHeightMm, pageWidthMm } from "@/documents/records/pdfContract";

export type FitMode = "width" | "height";

const cssPixelsPerMm = 96 / 25.4;

/** The zoom at which an A4 page fits in `available` pixels. It never enlarges the page. */
export const fitZoom = (available: number, pixelsPerMm: number, fitMode: FitMode) => {
  const pageSize = (fitMode === "height" ? pageHeightMm : pageWidthMm) * (pixelsPerMm || cssPixelsPerMm);
  return Math.round(clamp(available / pageSize, 0.05, 1) * 1000) / 1000;
};

/**
 * Keeps an A4 page fitted to a container. `mmRef` goes on a `document-measure-reference` element inside it. The zoom is
 * undefined until the first measure, and keeps its last value while the container is hidden.
 */
export const useComputedZoom = (
  containerRef: RefObject<HTMLElement | null>,
  { enabled = true, fitMode = "width" }: { enabled?: boolean; fitMode?: FitMode } = {},
) => {
  const mmRef = useRef<HTMLDivElement>(null);
  const [computedZoom, setComputedZoom] = useState<number>();

  useLayoutEffect(() => {
    const container = containerRef.current;
    const probe = mmRef.current;
    if (!enabled || !container || !probe) return;
    const measure = () => {
      const available = fitMode === "height" ? container.clientHeight : container.clientWidth;
      if (available > 0) setComputedZoom(fitZoom(available, probe.getBoundingClientRect().height, fitMode));
    };
    measure();
    const observer = new ResizeObserver(measure);
    observer.observe(container);
    observer.observe(probe);
    window.addEventListener("resize", measure);
    return () => {
      observer.disconnect();
      window.removeEventListener("resize", measure);
    };
  }, [containerRef, enabled, fitMode]);

  return { computedZoom, mmRef };
};
