/*
 * Lays modules out as a responsive grid of cards, keyed by `codeModule`, which must be unique
 * within the list.
 */
import type { PublicModuleRecord } from "@/core/records/publicModules";
import { HomeModuleCard } from "./HomeModuleCard";

export const HomeModuleGrid = ({ modules }: { modules: PublicModuleRecord[] }) => (
  <ul className="grid gap-4 min-[521px]:grid-cols-2 min-[801px]:grid-cols-4">
    {modules.map((module) => (
      <HomeModuleCard key={module.codeModule} module={module} />
    ))}
  </ul>
);
