import {
  Bot,
  BriefcaseBusiness,
  Library,
  type LucideIcon,
  Network,
  ShieldCheck,
  SlidersHorizontal,
  UserCog,
} from "lucide-react";
import type { ModuleKey } from "@/core/records/moduleKeys";
import type { MenuTab } from "@/ui/menu/menuTabs";
import type { Requirements } from "@/ui/page/guards/isAllowed";

export type AccountNavMenu = Omit<Requirements, "href"> & { tabs: readonly MenuTab[] };

export type AccountNavItem = {
  key: string;
  label: string;
  href: string;
  icon: LucideIcon;
  /** Where the page lives: on the platform's own host, or on the host of a workspace. */
  host: "canonical" | "tenant";
  /** The entry is there while the platform offers this module. */
  moduleKey?: ModuleKey;
  menu?: AccountNavMenu;
};

export const accountNavMenus = {
  wireguard: {
    requiredEspacePermission: "wifi.read",
    tabs: [{ key: "wireguard", label: "WireGuard", href: "/comptes/wireguard" }],
  },
} satisfies Record<string, AccountNavMenu>;

/** Every entry of the account's menu; `useAccountNavItems` gives those that a person sees. */
export const accountNavItems: readonly AccountNavItem[] = [
  { key: "securite", label: "Sécurité", href: "/comptes/securite", icon: ShieldCheck, host: "canonical" },
  { key: "assistants-mcp", label: "Assistants connectés", href: "/comptes/mcp", icon: Bot, host: "canonical" },
  {
    key: "preferences",
    label: "Préférences",
    href: "/comptes/preferences",
    icon: SlidersHorizontal,
    host: "canonical",
  },
  { key: "gestion", label: "Gestion du compte", href: "/comptes/gestion-compte", icon: UserCog, host: "canonical" },
  {
    key: "mediatheques",
    label: "Médiathèques",
    href: "/comptes/mediatheques",
    icon: Library,
    host: "canonical",
    moduleKey: "mediatheques",
  },
  {
    key: "emplois",
    label: "Offres d’emploi",
    href: "/emplois",
    icon: BriefcaseBusiness,
    host: "canonical",
    moduleKey: "rh",
  },
  {
    key: "wireguard",
    label: "Wireguard",
    href: "/comptes/wireguard",
    icon: Network,
    host: "tenant",
    moduleKey: "wifi",
    menu: accountNavMenus.wireguard,
  },
];
