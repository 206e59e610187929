import type { ReactNode } from "react";

type WorkGridProps = {
  /** For rows with a small picture. */
  inline?: boolean;
  /** Cards of works. */
  children: ReactNode;
};

/** Two posters side by side on a phone, and as many as fit elsewhere. */
export const WorkGrid = ({ inline = false, children }: WorkGridProps) => (
  <div
    className={`grid gap-3 ${inline ? "grid-cols-[repeat(auto-fill,minmax(min(320px,100%),1fr))]" : "grid-cols-[repeat(auto-fill,minmax(min(160px,calc(50%-6px)),1fr))]"}`}
  >
    {children}
  </div>
);
