import { RefreshCw } from "lucide-react";
import { memo } from "react";
import { BoutonIcon } from "@/ui/buttons/BoutonIcon";
import { useEspaceQuery } from "@/ui/data/useEspaceQuery";
import { InlineAlert } from "@/ui/feedback/InlineAlert";
import { LoadingBubble } from "@/ui/feedback/LoadingBubble";
import { StatusBadge } from "@/ui/feedback/StatusBadge";
import { AvatarWithStatus } from "@/ui/presence/AvatarWithStatus";
import { facturationApi } from "../facturationApi";
import { type AuditItem, auditEntityTypes } from "../records/audit";
import type { CommercialModule } from "../records/workflow";
import { ventesApi } from "../ventesApi";
import { auditActionLabel, auditActionTone, formatAuditTime, summarizeAuditMetadata } from "./auditTexts";

type AuditPanelProps = { moduleSource: CommercialModule; documentId: number; documentLabel: string };

/** The last 20 things done to a document. Every write of the module reloads it. */
export const CommercialDocumentAuditPanel = memo(({ moduleSource, documentId, documentLabel }: AuditPanelProps) => {
  const api = moduleSource === "ventes" ? ventesApi : facturationApi;
  const { data, error, isFetching, refetch } = useEspaceQuery([moduleSource, "audit", documentId], () =>
    api.audit({ entityType: auditEntityTypes[moduleSource], entityId: documentId, limit: 20 }),
  );

  return (
    <aside aria-label="Audit du formulaire" className="card flex flex-col gap-3">
      <header className="flex items-start justify-between gap-3">
        <div>
          <p className="font-semibold text-accent text-sm">Journal audit</p>
          <h3 className="font-semibold text-lg">{`${documentLabel} #${documentId}`}</h3>
          <p className="text-muted text-sm">Qui a fait quoi, sur quoi et quand.</p>
        </div>
        <BoutonIcon icon={RefreshCw} aria-label="Actualiser l’audit" disabled={isFetching} onClick={() => refetch()} />
      </header>
      <InlineAlert error={error} />
      {isFetching && <LoadingBubble label="Chargement du document commercial" />}
      {!isFetching && data?.length === 0 && (
        <p className="text-muted">Aucune action tracée dans audit_logs pour ce document.</p>
      )}
      <ol className="divide-y divide-line empty:hidden">
        {data?.map((item) => (
          <AuditEntry key={item.auditId} item={item} />
        ))}
      </ol>
    </aside>
  );
});

const badgeTones = { success: "good", warning: "warning", danger: "bad", neutral: "neutral" } as const;
const isTone = (tone: string): tone is keyof typeof badgeTones => Object.hasOwn(badgeTones, tone);

const AuditEntry = ({ item }: { item: AuditItem }) => {
  const { action, actionTone, actorEmail, actorAvatarUrl, utilisateurId } = item;
  const details = summarizeAuditMetadata(item.metadata);
  return (
    <li className="flex gap-3 py-3">
      <AvatarWithStatus
        photoProfil={actorAvatarUrl}
        name={actorEmail || "Système"}
        utilisateurId={utilisateurId}
        size={42}
        showStatus={utilisateurId !== null}
        badge
        allowImage={Boolean(actorAvatarUrl)}
      />
      <div className="wrap-anywhere min-w-0 flex-1">
        <div className="mb-1 flex flex-wrap items-center justify-between gap-x-3">
          <StatusBadge tone={badgeTones[isTone(actionTone) ? actionTone : auditActionTone(action)]}>
            {item.actionLabel}
          </StatusBadge>
          <span className="text-muted text-sm tabular-nums">{formatAuditTime(item.createdAt)}</span>
        </div>
        <p>{item.actionMessage?.trim() || auditActionLabel(action)}</p>
        <p className="text-muted text-sm">{actorEmail}</p>
        {details && <p className="text-muted text-sm">{details}</p>}
      </div>
    </li>
  );
};
