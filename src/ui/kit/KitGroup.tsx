import type { ReactNode } from "react";

type KitGroupProps = {
  title: string;
  /** What to import, or the classes to write. */
  names: string;
  children: ReactNode;
};

/** A part of the kit's page: components that belong together, under the names by which the code knows them. */
export const KitGroup = ({ title, names, children }: KitGroupProps) => (
  <section className="grid gap-4">
    <header className="flex flex-wrap items-baseline gap-x-3 border-line border-b pb-2">
      <h2 className="font-semibold text-lg">{title}</h2>
      <p className="text-muted text-sm">{names}</p>
    </header>
    {children}
  </section>
);
