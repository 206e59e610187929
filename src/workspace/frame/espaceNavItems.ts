/*
 * Turns a member's rights into the links of the workspace's own pages. A fixed table pairs each
 * link with a test on the rights; espaceNavItems drops the links whose test fails, then works out
 * the query of those left. Nothing is kept between calls, so changed rights need a new call.
 */
import { CreditCard, History, IdCard, type LucideIcon, MapPin, Package, Users } from "lucide-react";
import { businessReferenceConsumerModules } from "@/core/records/consumerModules";
import type { EspacePermissionKey } from "@/core/records/espacePermissionKeys";
import type { EspaceRights } from "@/core/workspace/createAccessControl";
import { mayReadModule } from "../modules/guards/moduleAccess";

export type EspaceNavItem = {
  key: string;
  label: string;
  href: string;
  /** What the link adds to its address. */
  query?: string;
  icon: LucideIcon;
};

/**
 * One permission of the list is enough. The lookup is taken off the rights object and handed to
 * some as it is, so it has to work without `this`.
 */
const withAny =
  (...permissions: EspacePermissionKey[]) =>
  ({ hasEspacePermission }: EspaceRights) =>
    permissions.some(hasEspacePermission);

/**
 * queryFor runs after the filter, for links that are open, and its result becomes the link's
 * query.
 */
type GuardedItem = EspaceNavItem & {
  isOpenTo: (rights: EspaceRights) => boolean;
  queryFor?: (rights: EspaceRights) => string | undefined;
};

/**
 * The filter keeps the order of the source list, and nameCreatingModule takes the first entry as
 * the pages' default.
 */
const productModules = (rights: EspaceRights) =>
  businessReferenceConsumerModules.filter((module) => mayReadModule(module, rights));

/** The products' pages work for the first module, unless the address names another: one in which the member may create. */
const nameCreatingModule = (rights: EspaceRights) => {
  const modules = productModules(rights);
  const creating = modules.find((module) => rights.hasEspacePermission(`${module}.create`));
  // With comptabilite and facturation readable and facturation.create held, this gives
  // "?module=facturation". If the first module can be created in, or none can, the address stays
  // bare.
  return creating && creating !== modules[0] ? `?module=${creating}` : undefined;
};

/**
 * The order here is the order of the links.
 */
const guardedItems: GuardedItem[] = [
  { key: "profil", label: "Profil", href: "/espace/profil", icon: IdCard, isOpenTo: () => true },
  {
    key: "lieux",
    label: "Sites et emplacements",
    href: "/espace/lieux",
    icon: MapPin,
    isOpenTo: withAny("espace.profile.read"),
  },
  {
    key: "membres",
    label: "Membres",
    href: "/espace/membres",
    icon: Users,
    isOpenTo: withAny(
      "espace.members.read",
      "espace.members.manage",
      "espace.invitations.read",
      "espace.invitations.manage",
      "espace.ownership.transfer",
    ),
  },
  {
    key: "facturation-credits",
    label: "Facturation et crédits",
    href: "/espace/facturation-credits",
    icon: CreditCard,
    isOpenTo: withAny("espace.billing.read", "espace.credits.read"),
  },
  { key: "audit", label: "Audit", href: "/espace/audit", icon: History, isOpenTo: withAny("espace.audit.read") },
  {
    key: "produits",
    label: "Produits",
    href: "/espace/produits",
    icon: Package,
    // Without a readable module the page would have no products to work with.
    isOpenTo: (rights) => productModules(rights).length > 0,
    queryFor: nameCreatingModule,
  },
];

/** The pages with which a member looks after the workspace itself, as far as they are open to them. */
export const espaceNavItems = (rights: EspaceRights): EspaceNavItem[] =>
  guardedItems
    .filter(({ isOpenTo }) => isOpenTo(rights))
    .map(({ queryFor, ...item }) => ({ ...item, query: queryFor?.(rights) }));
