import { Children, type ReactNode } from "react";
import { useIncrementalRows } from "../table/useIncrementalRows";

/**
 * Some general cards fill their row; one alone and the others keep their width and leave the rest of it empty. The widths
 * grow with the text.
 */
const columns = {
  default: "min-[721px]:grid-cols-[repeat(auto-fit,minmax(min(19.6875rem,100%),1fr))] min-[721px]:*:only:max-w-xl",
  contact: "min-[721px]:grid-cols-[repeat(auto-fill,minmax(min(20.625rem,100%),1fr))]",
  asset: "min-[721px]:grid-cols-[repeat(auto-fill,minmax(min(22.5rem,100%),1fr))]",
  document: "min-[580px]:grid-cols-[repeat(auto-fill,minmax(min(16.25rem,100%),1fr))]",
  thumbnail: "min-[340px]:grid-cols-[repeat(auto-fill,minmax(clamp(150px,22%,200px),1fr))]",
};

type CardAccueilGridProps = {
  variant?: keyof typeof columns;
  /** One element a card, as from `rows.map(…)`: each is rendered when it nears the screen. */
  children: ReactNode;
};

/** Lays out cards; they turn compact where only one fits in a row. */
export const CardAccueilGrid = ({ variant = "default", children }: CardAccueilGridProps) => {
  const { renderedRows, sentinel } = useIncrementalRows(Children.toArray(children));
  return (
    <section className="@container/list w-full">
      <div className={`grid grid-cols-1 gap-4 compact:gap-2 ${columns[variant]}`}>{renderedRows}</div>
      {sentinel}
    </section>
  );
};
