import { Bot, BriefcaseBusiness, type LucideIcon, Mail, Tag } from "lucide-react";
import type { ModuleKey } from "@/core/records/moduleKeys";
import { useModules } from "@/core/workspace/contextModules";

type HeaderNavItem = {
  label: string;
  href: string;
  icon: LucideIcon;
  /** The entry is there while the platform offers this module. */
  moduleKey?: ModuleKey;
};

const headerNavItems: HeaderNavItem[] = [
  { label: "Assistants IA", href: "/mcp", icon: Bot },
  { label: "Tarification", href: "/tarification", icon: Tag },
  { label: "Offres d’emploi", href: "/emplois", icon: BriefcaseBusiness, moduleKey: "rh" },
  { label: "Nous contacter", href: "/contact", icon: Mail },
];

/** The pages that the header leads to beside the applications. */
export const useHeaderNavItems = () => {
  const { getModule } = useModules();
  return headerNavItems.filter(({ moduleKey }) => !moduleKey || getModule(moduleKey));
};
