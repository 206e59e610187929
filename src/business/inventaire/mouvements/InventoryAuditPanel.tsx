import { History } from "lucide-react";
import { QueryView } from "@/ui/data/QueryView";
import { useEspaceQuery } from "@/ui/data/useEspaceQuery";
import { EmptyState } from "@/ui/feedback/EmptyState";
import { SkeletonBar } from "@/ui/feedback/ListSkeleton";
import { StatusBadge } from "@/ui/feedback/StatusBadge";
import { formatModifiedAgo } from "@/ui/format";
import { AvatarWithStatus } from "@/ui/presence/AvatarWithStatus";
import { inventaireApi } from "../inventaireApi";
import type { AuditItem } from "../records/stock";

type InventoryAuditPanelProps = { entityType: string; entityId: number; title: string };

const badgeTones = { success: "good", warning: "warning", danger: "bad", neutral: "neutral" } as const;

export const InventoryAuditPanel = ({ entityType, entityId, title }: InventoryAuditPanelProps) => {
  const audit = useEspaceQuery(["inventaire", "audit", entityType, entityId], () =>
    inventaireApi.entityAudit(entityType, entityId),
  );

  return (
    <aside aria-label={title} className="card">
      <h2 className="mb-3 font-semibold text-lg">{title}</h2>
      <QueryView
        query={audit}
        loading="Chargement de l’audit"
        skeleton={<SkeletonBar className="my-7 w-3/5" />}
        failure="Chargement de l’audit impossible."
        empty={<EmptyState icon={History} titre="Aucun audit" text="Aucune action auditée pour cet élément." />}
      >
        {(items) => (
          <ol className="flex flex-col gap-4">
            {items.map((item, position) => (
              <AuditEntry key={item.auditId ?? `audit-${position}`} item={item} />
            ))}
          </ol>
        )}
      </QueryView>
    </aside>
  );
};

const trimmed = (value: unknown) => (typeof value === "string" ? value.trim() : "");

const AuditEntry = ({ item }: { item: AuditItem }) => {
  const actor = trimmed(item.actorDisplayName) || "Système";
  const details = trimmed(item.metadata?.details);
  return (
    <li className="flex items-start gap-3">
      <AvatarWithStatus
        badge
        size={42}
        name={actor}
        photoProfil={trimmed(item.actorAvatarUrl) || trimmed(item.photoProfil)}
        utilisateurId={item.utilisateurId}
      />
      <div className="wrap-anywhere min-w-0">
        <div className="flex flex-wrap items-center gap-x-2">
          <strong className="font-semibold">{actor}</strong>
          <StatusBadge tone={badgeTones[item.actionTone]}>{item.actionLabel}</StatusBadge>
        </div>
        <p>{item.actionMessage}</p>
        {details && <p className="text-muted text-sm">{details}</p>}
        <time dateTime={item.createdAt} className="text-muted text-sm">
          {formatModifiedAgo(item.createdAt)}
        </time>
      </div>
    </li>
  );
};
