/*
 * Puts a header above any content in a section whose accessible name is the visible title unless
 * an aria-label replaces it.
 */
import type { ReactNode } from "react";
import { SectionHeader } from "@/ui/page/SectionHeader";

type WorkSectionProps = { titre: string; infos?: string; "aria-label"?: string; children: ReactNode };

export const WorkSection = ({ titre, infos = "", "aria-label": name = titre, children }: WorkSectionProps) => (
  <section aria-label={name} className="flex min-w-0 flex-col gap-3">
    <SectionHeader titre={titre} infos={infos} />
    {children}
  </section>
);
