import { Database, type LucideIcon } from "lucide-react";

type EmptyStateProps = { titre?: string; text?: string; icon?: LucideIcon };

/** Stands where a list or a panel has nothing to show yet. */
export const EmptyState = ({
  titre = "Aucune donnée",
  text = "Les informations apparaîtront ici dès qu'elles seront disponibles.",
  icon: Icon = Database,
}: EmptyStateProps) => (
  <div className="asset-empty flex flex-col items-center gap-1 px-4 py-12 text-center">
    <Icon size={24} strokeWidth={1.75} aria-hidden className="mb-2 text-muted" />
    <strong className="font-semibold">{titre}</strong>
    <p className="ft-infos max-w-sm text-balance text-muted">{text}</p>
  </div>
);
