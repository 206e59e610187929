import { History } from "lucide-react";
import { QueryView } from "@/ui/data/QueryView";
import { useEspaceQuery } from "@/ui/data/useEspaceQuery";
import { AuditEntry } from "@/ui/feedback/AuditEntry";
import { EmptyState } from "@/ui/feedback/EmptyState";
import { SkeletonBar } from "@/ui/feedback/ListSkeleton";
import { formatModifiedAgo } from "@/ui/format";
import { inventaireApi } from "../inventaireApi";
import type { AuditItem } from "../records/stock";

type InventoryAuditPanelProps = { entityType: string; entityId: number; title: string };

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
              <AuditEntry key={item.auditId ?? `audit-${position}`} {...toEntry(item)} />
            ))}
          </ol>
        )}
      </QueryView>
    </aside>
  );
};

const trimmed = (value: unknown) => (typeof value === "string" ? value.trim() : "");

const toEntry = (item: AuditItem) => {
  const { utilisateurId, actionLabel, actionTone, actionMessage, metadata, createdAt } = item;
  const photo = trimmed(item.actorAvatarUrl) || trimmed(item.photoProfil);
  return {
    actor: { name: trimmed(item.actorDisplayName) || "Système", photo, utilisateurId },
    action: { label: actionLabel, tone: actionTone, message: actionMessage },
    details: trimmed(metadata?.details),
    time: <time dateTime={createdAt}>{formatModifiedAgo(createdAt)}</time>,
  };
};
