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
};

/** A smooth line over its tinted area, stretched to the box around it. */
export const AreaShape = ({ depths, zero, start, step, color, lineWidth }: AreaShapeProps) => {
  const line = smoothLine(depths, start, step);
  return (
    <svg aria-hidden viewBox="0 0 100 100" preserveAspectRatio="none" className="size-full overflow-visible">
      <path d={`${line}V${zero}H${start}Z`} fill={color} fillOpacity={0.12} />
      <path d={line} fill="none" stroke={color} strokeWidth={lineWidth} vectorEffect="non-scaling-stroke" />
    </svg>
  );
};
