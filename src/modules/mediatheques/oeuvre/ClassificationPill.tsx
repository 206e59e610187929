import type { ReactNode } from "react";
import { WorkspaceLink } from "@/core/navigation/WorkspaceLink";

type ClassificationPillProps = {
  path: "genres" | "pays" | "companies" | "plateformes";
  value: string;
  children: ReactNode;
};

/** Leads to the works that share a genre, a country or a company. */
export const ClassificationPill = ({ path, value, children }: ClassificationPillProps) => (
  <WorkspaceLink
    href={`/espace/mediatheques/${path}/${encodeURIComponent(value)}`}
    className="wrap-anywhere inline-flex items-center gap-2 rounded-full border border-line bg-surface px-3 py-1 transition-colors hover:bg-accent-soft pointer-coarse:py-2"
  >
    {children}
  </WorkspaceLink>
);
