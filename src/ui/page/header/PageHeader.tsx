import type { PropsWithChildren, ReactNode } from "react";
import { useWorkspacePathname } from "@/core/navigation/workspaceNavigation";
import { useAccessControl } from "@/core/workspace/contextAccessControl";
import { isAllowed, type Requirements } from "../guards/isAllowed";
import { ModuleHeaderMenu } from "./ModuleHeaderMenu";
import { useOptionalActiveModuleHeader } from "./ModuleHeaderProvider";
import { PageBackButton } from "./PageBackButton";
import { usePageHeaderDefaults, WithoutPageHeaderDefaults } from "./PageHeaderDefaultsProvider";
import { pageHeaderBackHref } from "./pageHeaderBackHref";
import { useDocumentTitle } from "./useDocumentTitle";

type PageHeaderProps = PropsWithChildren<
  Omit<Requirements, "href"> & {
    titre: string;
    /** `false` for a list that stands inside another page. */
    manageDocumentTitle?: boolean;
    className?: string;
    /** A line that says what the page is for. */
    infos?: string;
    /** Keeps only the menu, and the action that stands after it. */
    masquerHeader?: boolean;
    action?: ReactNode;
    /** Stands with the tabs of the module. */
    navigation?: ReactNode;
    /** Puts the action after the menu instead of before it. */
    actionApresMenu?: boolean;
    /** Where the way back leads, when it isn't to the page above. */
    backHref?: string | null;
  }
>;

/** A page: its header and what it shows, for those who may see it. */
export const PageHeader = ({
  titre,
  manageDocumentTitle = true,
  className,
  infos,
  masquerHeader = false,
  backHref,
  requiredSystemRoles,
  requiredEspacePermission,
  children,
  ...own
}: PageHeaderProps) => {
  const pathname = useWorkspacePathname();
  const access = useAccessControl();
  const moduleHeader = useOptionalActiveModuleHeader();
  const defaults = usePageHeaderDefaults();
  const title = titre.trim();
  if (!title) throw new Error("PageHeader requiert un titre non vide.");
  useDocumentTitle(title, manageDocumentTitle);

  if (!isAllowed({ requiredSystemRoles, requiredEspacePermission, href: pathname }, access)) return null;

  const backTarget = backHref ?? pageHeaderBackHref(pathname, moduleHeader !== null);
  const isActionLast = own.actionApresMenu ?? defaults.actionApresMenu ?? false;
  const action = (own.action || defaults.action) && (
    <div className="page-header-action flex flex-wrap items-center gap-2">
      {defaults.action}
      {own.action}
    </div>
  );
  const moreNavigation = own.navigation ?? defaults.navigation;
  // The tabs begin where the title does, whatever side they would take elsewhere.
  const navigation = (moduleHeader || moreNavigation) && (
    <div className="page-header-navigation flex w-full flex-col gap-2 [&_.menu-header]:-ml-2 [&_.menu-header]:justify-start">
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
        <header className="page-header mb-6 flex flex-col gap-2">
          <div className="page-header-main flex items-center gap-4">
            <div className="page-header-title-row flex min-w-0 flex-1 items-center gap-1">
              {backTarget && <PageBackButton href={backTarget} />}
              <h1 className="wrap-anywhere min-w-0 font-semibold text-xl sm:text-2xl">{title}</h1>
            </div>
            {!isActionLast && action}
          </div>
          {navigation}
          <div className="flex flex-wrap items-center gap-x-6 gap-y-3 empty:hidden">
            {infos?.trim() && <p className="page-header-info flex-1 basis-80 text-muted">{infos}</p>}
            {isActionLast && action}
          </div>
        </header>
      )}
      <WithoutPageHeaderDefaults>{children}</WithoutPageHeaderDefaults>
    </section>
  );
};
