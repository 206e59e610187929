import { Database, type LucideIcon } from "lucide-react";
import type { ReactNode } from "react";
import { useAnnouncedResults } from "./useAnnouncedResults";

export type EmptyStateProps = {
  titre?: string;
  text?: string;
  icon?: LucideIcon;
  /** The button that adds the first record. */
  action?: ReactNode;
  /** `h1` where nothing else stands on the page: see `EmptyPage`. */
  titleAs?: "strong" | "h1";
};

/** Shown in place of a list or a panel that has no data. */
export const EmptyState = ({
  titre = "Aucune donnée",
  text = "Les informations apparaîtront ici dès qu’elles seront disponibles.",
  icon: Icon = Database,
  action,
  titleAs: Title = "strong",
}: EmptyStateProps) => {
  useAnnouncedResults(titre);
  return (
    <div className="asset-empty flex flex-col items-center gap-1 px-4 py-12 text-center">
      <span className="mb-2 grid size-12 place-items-center rounded-full bg-line/60 text-muted">
        <Icon size={24} strokeWidth={1.75} aria-hidden />
      </span>
      <Title className="font-semibold">{titre}</Title>
      <p className="ft-infos max-w-sm text-balance text-muted">{text}</p>
      {action && <div className="mt-3 flex flex-wrap justify-center gap-2">{action}</div>}
    </div>
  );
};
