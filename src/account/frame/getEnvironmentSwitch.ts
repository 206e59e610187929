import { Building2, CircleUserRound } from "lucide-react";
import { canonicalOrigin } from "@/core/navigation/hosts/tenantDomain";

/** The way between a person's own pages and their workspaces, from the host where they are. */
export const getEnvironmentSwitch = (tenantSubdomain: string | null) =>
  tenantSubdomain === null
    ? { href: "/comptes/espaces", label: "Mes espaces", icon: Building2 }
    : { href: new URL("/comptes/profil", canonicalOrigin()).href, label: "Mon compte", icon: CircleUserRound };
