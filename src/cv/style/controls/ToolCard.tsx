import { type PropsWithChildren, useId } from "react";

/** A titled group of controls in a tools panel. */
export const ToolCard = ({ title, children }: PropsWithChildren<{ title: string }>) => {
  const titleId = useId();
  return (
    <section aria-labelledby={titleId} className="card flex flex-col gap-3">
      <h2 id={titleId} className="font-semibold">
        {title}
      </h2>
      {children}
    </section>
  );
};
