import { Database, type LucideIcon, SearchX } from "lucide-react";
import type { ReactNode } from "react";
import { askManager } from "@/core/values/askManager";
import { keepSignsWithWords } from "@/core/values/keepSignsWithWords";
import { useAnnouncedResults } from "./useAnnouncedResults";

export type EmptyStateProps = {
  titre?: string;
  text?: string;
  icon?: LucideIcon;
  /** The button that adds the first record. */
  action?: ReactNode;
  /** `h1` where nothing else stands on the page: see `EmptyPage`. */
  titleAs?: "strong" | "h1";
  /** Whether the member’s role allows what the text speaks of. Otherwise it also says whom to ask. */
  isAllowed?: boolean;
  /** Whether a search or a filter hides the records: there may be some, so that nothing offers to add the first one. */
  isSearch?: boolean;
};

const noResult: EmptyStateProps = {
  titre: "Aucun résultat",
  text: "Essayez un autre mot, ou enlevez un filtre.",
  icon: SearchX,
};

/** Shown in place of a list or a panel that has no data. */
export const EmptyState = ({ isSearch = false, ...props }: EmptyStateProps) => {
  const {
    titre = "Aucune donnée",
    text = "Les informations apparaîtront ici dès qu’elles seront disponibles.",
    icon: Icon = Database,
    action,
    titleAs: Title = "strong",
    isAllowed = true,
  } = isSearch ? noResult : props;
  useAnnouncedResults(titre);
  return (
    <div className="asset-empty flex in-card:flex-row flex-col items-center gap-3 in-card:p-0 px-4 py-12 in-card:text-left text-center">
      <span className="grid size-12 shrink-0 place-items-center rounded-full bg-line/60 text-muted">
        <Icon size={24} strokeWidth={1.75} aria-hidden />
      </span>
      <div className="flex flex-col in-card:items-start items-center gap-1">
        <Title className="font-semibold">{titre}</Title>
        <p className="ft-infos max-w-sm text-balance text-muted">
          {keepSignsWithWords(text)} {!isAllowed && askManager}
        </p>
        {action && <div className="mt-3 flex flex-wrap justify-center gap-2">{action}</div>}
      </div>
    </div>
  );
};
