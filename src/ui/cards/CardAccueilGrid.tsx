import type { ReactNode } from "react";

/** A few general cards fill their row; the others keep their width and leave the rest of it empty. */
const columns = {
  default: "min-[721px]:grid-cols-[repeat(auto-fit,minmax(min(315px,100%),1fr))]",
  contact: "min-[721px]:grid-cols-[repeat(auto-fill,minmax(min(330px,100%),1fr))]",
  asset: "min-[721px]:grid-cols-[repeat(auto-fill,minmax(min(360px,100%),1fr))]",
};

type CardAccueilGridProps = { variant?: keyof typeof columns; children: ReactNode };

export const CardAccueilGrid = ({ variant = "default", children }: CardAccueilGridProps) => (
  <section className={`grid grid-cols-1 gap-4 ${columns[variant]}`}>{children}</section>
);
