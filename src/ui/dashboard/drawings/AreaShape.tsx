import { smoothLine } from "./smoothLine";

type AreaShapeProps = {
  /** How far each point stands below the top, and the line of 0, in percent of the height. */
  depths: number[];
  zero: number;
  /** Where the first point stands, and how far the next one is, in percent of the width. */
  start: number;
  step: number;
  color: string | undefined;
  lineWidth: number;
  /** Draws no line along 0, where it would cover that of another series. */
  hidesZeros?: boolean;
};

/** A smooth line over its tinted area, stretched to the box around it. */
export const AreaShape = ({ depths, zero, start, step, color, lineWidth, hidesZeros }: AreaShapeProps) => {
  const line = smoothLine(depths, start, step);
  const isHidden = (index: number) => hidesZeros && depths[index] === zero && depths[index - 1] === zero;
  const shownLine = line
    .split(/(?=C)/)
    .map((curve, index) => (isHidden(index) ? `M${start + index * step} ${zero}` : curve))
    .join("");
  return (
    <svg aria-hidden viewBox="0 0 100 100" preserveAspectRatio="none" className="size-full overflow-visible">
      <path d={`${line}V${zero}H${start}Z`} fill={color} fillOpacity={0.12} />
      <path d={shownLine} fill="none" stroke={color} strokeWidth={lineWidth} vectorEffect="non-scaling-stroke" />
    </svg>
  );
};
