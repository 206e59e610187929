import { getStroke } from "perfect-freehand";
import { escapeHtml } from "@/documents/model/escapeHtml";
import type { SignatureDrawing, SignatureStroke } from "./signatureDrawing";

const linear = (progress: number) => progress;
const roundedEnd = { cap: true, taper: 0, easing: linear };

const format = (...numbers: number[]) => numbers.map((number) => number.toFixed(2)).join(" ");

/** The closed outline of a stroke as SVG path data, which the canvas fills too; empty without an outline. */
export const strokePath = ({ points, size }: SignatureStroke) => {
  const [first, ...rest] = getStroke(
    points.map(({ x, y, pressure }) => [x, y, pressure]),
    {
      size: size * 2.4,
      thinning: 0.72,
      smoothing: 0.62,
      streamline: 0.58,
      easing: linear,
      simulatePressure: points.every(({ pointerType }) => pointerType !== "pen"),
      start: roundedEnd,
      end: roundedEnd,
      // Or the smoothing would stop the line short of the pointer.
      last: true,
    },
  );
  if (!first) return "";
  const curves = rest.map(([x, y], index) => {
    const [nextX, nextY] = rest[index + 1] ?? first;
    return `Q ${format(x, y, (x + nextX) / 2, (y + nextY) / 2)}`;
  });
  return [`M ${format(...first)}`, ...curves, "Z"].join(" ");
};

export const drawingToSvg = ({ width, height, strokes }: SignatureDrawing) => {
  const paths = strokes.map((stroke) => {
    const path = strokePath(stroke);
    return path && `<path d="${path}" fill="${escapeHtml(stroke.color)}"/>`;
  });
  return `<svg xmlns="http://www.w3.org/2000/svg" width="${width}" height="${height}" viewBox="0 0 ${width} ${height}">${paths.join("")}</svg>`;
};
