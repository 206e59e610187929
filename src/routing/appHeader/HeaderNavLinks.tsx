import { useWorkspacePathname } from "@/core/navigation/workspaceNavigation";
import { CrossHostLink } from "@/ui/buttons/CrossHostLink";
import { ApplicationsMenu } from "./applications/ApplicationsMenu";
import { headerLinkLook } from "./headerLinkLook";
import { useHeaderNavItems } from "./useHeaderNavItems";

/** The ways out of any page, where there is room for their words, however large the browser writes them. */
export const HeaderNavLinks = () => {
  const pathname = useWorkspacePathname();
  const items = useHeaderNavItems();
  return (
    <nav aria-label="Navigation principale" className="header-navlinks hidden gap-1 min-[64.0625rem]:flex">
      <ApplicationsMenu />
      {items.map(({ label, href }) => (
        <CrossHostLink key={href} href={href} className={headerLinkLook(pathname.startsWith(href))}>
          {label}
        </CrossHostLink>
      ))}
    </nav>
  );
};
