import { Plus } from "lucide-react";
import type { PropsWithChildren } from "react";
import { WorkspaceLink } from "@/core/navigation/WorkspaceLink";
import { RefreshButton } from "@/ui/data/RefreshButton";
import { LoadingBubble } from "@/ui/feedback/LoadingBubble";
import { SmartInput } from "@/ui/inputs/SmartInput";

type MarketingPageLayoutProps = PropsWithChildren<{
  search: string;
  onSearchChange: (text: string) => void;
  /** What "Actualiser" reloads, and the loading bubble follows. */
  queries: readonly { isFetching: boolean; refetch: () => unknown }[];
}>;

/** The frame of the module’s lists: their search field, and what reloads them. */
export const MarketingPageLayout = ({ search, onSearchChange, queries, children }: MarketingPageLayoutProps) => (
  <div className="@container">
    <div className="@3xl:mb-6 mb-3 flex flex-col gap-3 @3xl:rounded-card border-line @3xl:border @3xl:bg-surface @3xl:p-4">
      <div className="flex items-center gap-2">
        <div className="mr-2 @max-3xl:hidden flex-[1.5]">
          <h2 className="font-semibold text-lg">Marketing</h2>
          <p className="text-muted text-sm">Campagnes, audiences, modèles, automatisations et suivi des emails.</p>
        </div>
        <div className="min-w-0 flex-1">
          <SmartInput placeholder="Rechercher dans le marketing" value={search} onSearchChange={onSearchChange} />
        </div>
        <RefreshButton queries={queries} />
        <WorkspaceLink href="/espace/marketing/templates/new" className="btn-blanc @max-md:hidden">
          <Plus size={20} strokeWidth={1.75} aria-hidden />
          Modèle
        </WorkspaceLink>
      </div>
    </div>
    {queries.some(({ isFetching }) => isFetching) && <LoadingBubble label="Chargement du marketing" />}
    {children}
  </div>
);
