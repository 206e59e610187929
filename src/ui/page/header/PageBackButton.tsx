import { ChevronLeft } from "lucide-react";
import { useWorkspaceRouter } from "@/core/navigation/workspaceNavigation";
import { InfosIcon } from "@/ui/buttons/InfosIcon";
import { useOptionalActiveModuleHeader } from "./ModuleHeaderProvider";
import { usePageTitleHierarchy } from "./PageTitleScope";
import { normalizeTabHref, tabLabelForHref } from "./tabLabelForHref";

/** The page's own way back, which says where it leads. */
export const PageBackButton = ({ href }: { href: string }) => {
  const router = useWorkspaceRouter();
  const moduleHeader = useOptionalActiveModuleHeader();
  const [enclosingTitle] = usePageTitleHierarchy();
  const moduleTabs = [...(moduleHeader?.tabs ?? []), ...(moduleHeader?.configuration ?? [])];
  const target =
    tabLabelForHref(moduleTabs, normalizeTabHref(href)) ??
    enclosingTitle ??
    moduleHeader?.titre ??
    "la page précédente";
  const label = `Retour vers ${target}`;
  return (
    <InfosIcon labelIcon={label}>
      <button
        type="button"
        aria-label={label}
        onClick={() => router.push(href)}
        className="page-header-back -ml-2 grid size-10 shrink-0 place-items-center rounded-control text-muted hover:bg-accent-soft hover:text-ink pointer-coarse:size-11"
      >
        <ChevronLeft size={20} strokeWidth={1.75} aria-hidden />
      </button>
    </InfosIcon>
  );
};
