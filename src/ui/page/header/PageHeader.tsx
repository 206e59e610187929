import type { PropsWithChildren, ReactNode } from "react";
import { useReturnHref } from "@/core/navigation/useReturnHref";
import { useWorkspacePathname } from "@/core/navigation/workspaceNavigation";
import { keepSignsWithWords } from "@/core/values/keepSignsWithWords";
import { useAccessControl } from "@/core/workspace/contextAccessControl";
import { Menu } from "@/ui/menu/Menu";
import { isAllowed, type Requirements } from "../guards/isAllowed";
import type { ModuleHeader } from "./ModuleHeaderProvider";
import { useOptionalActiveModuleHeader } from "./ModuleHeaderProvider";
import { PageBackButton } from "./PageBackButton";
import { usePageHeaderDefaults, WithoutPageHeaderDefaults } from "./PageHeaderDefaultsProvider";
import { pageHeaderBackHref } from "./routeManifest";
import { useDocumentTitle } from "./useDocumentTitle";

type PageHeaderProps = PropsWithChildren<
  Omit<Requirements, "href"> & {
    titre: string;
    /** The record that the page shows: the name of the window begins with it. */
    recordName?: string;
    /** `false` for a list that stands inside another page. */
    manageDocumentTitle?: boolean;
    className?: string;
    /** A line that says what the page is for. */
    infos?: string;
    /** The member’s role doesn’t allow what `infos` speaks of: it also says whom to ask. */
    isReadOnly?: boolean;
    /** Keeps only the menu, and the action with `actionApresMenu`. */
    masquerHeader?: boolean;
    action?: ReactNode;
    /** Shown with the module's tabs. */
    navigation?: ReactNode;
    /** Without the header, keeps the action after the menu. */
    actionApresMenu?: boolean;
    /**
     * The target of the back button, when it is neither the page that `returnTo` names in the URL nor the parent page;
     * `false` where the parent only redirects here.
     */
    backHref?: string | null | false;
    /** In a split pane, the target takes this page's place: for two pages that edit the same record. */
    backKeepsPage?: boolean;
  }
>;

/** A page: its header and what it shows, for those who may see it. */
export const PageHeader = ({
  titre,
  recordName,
  manageDocumentTitle = true,
  className,
  infos,
  isReadOnly = false,
  masquerHeader = false,
  backHref,
  backKeepsPage,
  requiredSystemRoles,
  requiredEspacePermission,
  children,
  ...own
}: PageHeaderProps) => {
  const pathname = useWorkspacePathname();
  const returnHref = useReturnHref();
  const access = useAccessControl();
  const moduleHeader = useOptionalActiveModuleHeader();
  const defaults = usePageHeaderDefaults();
  const title = titre.trim();
  if (!title) throw new Error("PageHeader requiert un titre non vide.");
  useDocumentTitle(recordName ? `${recordName} · ${title}` : title, manageDocumentTitle);

  if (!isAllowed({ requiredSystemRoles, requiredEspacePermission, href: pathname }, access)) return null;

  const backTarget = backHref ?? returnHref ?? pageHeaderBackHref(pathname, moduleHeader !== null);
  const isActionLast = own.actionApresMenu ?? defaults.actionApresMenu ?? false;
  const action = (own.action || defaults.action) && (
    <div
      className={`page-header-action flex flex-wrap items-center gap-2 max-sm:*:gap-1.5 max-sm:*:[button,a]:px-3 ${masquerHeader ? "" : "-order-1"}`}
    >
      {defaults.action}
      {own.action}
    </div>
  );
  const moreNavigation = own.navigation ?? defaults.navigation;
  // The tabs are aligned with the title, whatever their own `position`.
  const navigation = (moduleHeader || moreNavigation) && (
    <div
      className={`page-header-navigation flex min-w-0 flex-col gap-2 [&_.menu-header]:-ml-2 [&_.menu-header]:justify-start ${masquerHeader ? "flex-1" : "basis-full"}`}
    >
      {moduleHeader && <ModuleHeaderMenu header={moduleHeader} />}
      {moreNavigation}
    </div>
  );

  return (
    <section data-page-header className={className}>
      {masquerHeader ? (
        <div className="page-header-actions mb-4 flex flex-wrap gap-2 empty:hidden">
          {navigation}
          {isActionLast && action}
        </div>
      ) : (
        <header
          className={`page-header flex flex-wrap items-center gap-x-3 max-sm:-mt-2 sm:mb-5 sm:gap-y-1 ${navigation ? "mb-2" : "mb-3"}`}
        >
          {/* First for the keyboard, which starts at the title: the tabs would stand between it and the page. */}
          {navigation}
          <div
            className={`page-header-title-row -order-2 flex min-h-11 max-w-full flex-1 items-center gap-1 ${moreNavigation ? "" : "sm:in-[body:has(.header-center--module)]:basis-auto"}`}
          >
            {backTarget && <PageBackButton href={backTarget} keepPage={backKeepsPage} />}
            <h1 className="wrap-break-word min-w-0 font-semibold text-xl leading-tight sm:text-2xl">{title}</h1>
          </div>
          {action}
          {infos?.trim() && (
            <p
              className={`page-header-info wrap-anywhere basis-full text-muted max-sm:text-sm/4.5 ${action && !navigation ? "max-sm:mt-1" : ""}`}
            >
              {keepSignsWithWords(infos)}{" "}
              {isReadOnly && "Pour y changer quelque chose, demandez à un responsable de cet espace."}
            </p>
          )}
        </header>
      )}
      <WithoutPageHeaderDefaults>{children}</WithoutPageHeaderDefaults>
    </section>
  );
};

/** A module's tabs in the page header; hidden when the application's header already shows them. */
const ModuleHeaderMenu = ({ header: { moduleKey, ...menu } }: { header: ModuleHeader }) => (
  <div className="in-[body:has(.header-center--module)]:hidden">
    <Menu {...menu} position="droite" embedded />
  </div>
);
