/*
 * Renders a button that goes back to a given address and says where it leads. The name is looked
 * up among the tabs of the current module first, then in the titles around the page.
 */
import { ChevronLeft } from "lucide-react";
import { espacePath, isPathUnder } from "@/core/navigation/appPaths";
import { withLastQuery } from "@/core/navigation/lastQueries";
import { useWorkspaceRouter } from "@/core/navigation/workspaceNavigation";
import { InfosIcon } from "@/ui/buttons/InfosIcon";
import { useOptionalActiveModuleHeader } from "./ModuleHeaderProvider";
import { usePageTitleHierarchy } from "./PageTitleScope";
import { normalizeTabHref, tabLabelForHref } from "./tabLabelForHref";

/** The page's back button, named after its target. */
export const PageBackButton = ({ href, keepPage }: { href: string; keepPage?: boolean }) => {
  const router = useWorkspaceRouter();
  const moduleHeader = useOptionalActiveModuleHeader();
  const [enclosingTitle] = usePageTitleHierarchy();
  const moduleTabs = [...(moduleHeader?.tabs ?? []), ...(moduleHeader?.configuration ?? [])];
  const page = normalizeTabHref(href);
  // Outside the module, the enclosing title would name the wrong place, so such a target gets the
  // neutral wording unless a tab matches it. Without a module header this is null, and the
  // enclosing title still serves.
  const leavesModule = moduleHeader && !isPathUnder(page, espacePath(moduleHeader.moduleKey));
  const target =
    tabLabelForHref(moduleTabs, page) ??
    (leavesModule ? null : (enclosingTitle ?? moduleHeader?.titre)) ??
    "la page précédente";
  const label = `Retour vers ${target}`;
  return (
    <InfosIcon labelIcon={label}>
      <button
        type="button"
        aria-label={label}
        onClick={() => (keepPage ? router.push(href, { keepPage }) : router.push(withLastQuery(href)))}
        className="page-header-back -ml-2 btn-icone"
      >
        <ChevronLeft size={20} strokeWidth={1.75} aria-hidden />
      </button>
    </InfosIcon>
  );
};
